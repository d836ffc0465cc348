using Quellin.Server;

namespace Quellin.Rig;

/// <summary>One player's way to the lobby, with what he read on it.</summary>
public sealed class Visit : IAsyncDisposable
{
    readonly World world;
    readonly string name;
    readonly string? pictures;

    Visit(World world, string name, string? pictures)
    {
        this.world = world;
        this.name = name;
        this.pictures = pictures;
        Client = world.Join(hasFacebook: true);
        Client.AllowErrors();
    }

    public Client Client { get; }
    public LocalServer Server => world.Server;
    public List<string> Popups { get; } = [];

    /// <summary>Where the player is at last.</summary>
    public string End { get; set; } = "lobby";

    public static async Task<Visit> Begin(string name, int seed, string? pictures = null) =>
        new(await World.Open(options => options with { Seed = seed }), name, pictures);

    public async Task EnterAsGuest()
    {
        await Client.Click("Play as guest");
        await Arrive();
    }

    /// <summary>In the lobby, signed in, with nothing in the way.</summary>
    public async Task Arrive()
    {
        await Client.Until(Client.ReachesLobby);
        if (Popups.Count == 0) Save();
    }

    /// <summary>Comes a second time while something is wrong, and reads why it fails.</summary>
    public async Task Fail(string fault, string button)
    {
        await EnterAsGuest();
        Server.Do(fault);
        Client.Restart();
        await Answer(button);
    }

    /// <summary>Reads the next popup and presses its button.</summary>
    public async Task Answer(string button)
    {
        await Client.Until(() => Client.Offers(button));
        await Read();
        await Client.Click(button);
    }

    public async Task SignInAtFacebook()
    {
        await Client.Fill("Name", "Robin");
        await Client.Click("Log in");
    }

    public Task Wait(double seconds) => world.Run(seconds);

    /// <summary>Gets back in, by whatever button there is.</summary>
    /// <exception cref="TimeoutException">Nothing happens, and nothing can be pressed.</exception>
    public async Task Return()
    {
        string[] buttons = ["OKAY", "Reconnect", "Play as guest"];
        while (true)
        {
            await Client.Until(() => Client.ReachesLobby() || buttons.Any(Client.Offers));
            if (Client.IsInLobby) return;
            await Read();
            buttons.FirstOrDefault(Client.TryPress); // none when the popup went by itself
            await Wait(5);
        }
    }

    public override string ToString() => string.Join("  →  ", [.. Popups.Distinct(), End]);

    public ValueTask DisposeAsync() => world.DisposeAsync();

    async Task Read()
    {
        await Wait(1); // a popup opens
        if (Client.Popup is { Length: > 0 } popup) Popups.Add(popup.Replace('\n', ' '));
        Save();
    }

    void Save()
    {
        if (pictures != null) Client.Save(Path.Combine(pictures, $"{name.Replace(' ', '-')}-{Popups.Count}.png"));
    }
}
