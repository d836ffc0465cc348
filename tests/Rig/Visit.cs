using Quellin.Server;

namespace Quellin.Rig;

/// <summary>A player's way to the lobby, and the texts that he has read.</summary>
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

    /// <summary>The final place of the player.</summary>
    public string End { get; set; } = "lobby";

    public static async Task<Visit> Begin(string name, int seed, string? pictures = null) =>
        new(await World.Open(options => options with { Seed = seed }), name, pictures);

    public async Task EnterAsGuest()
    {
        await Client.Click("Play as guest");
        await Arrive();
    }

    /// <summary>Waits until the player is signed in and in the lobby, and nothing covers it.</summary>
    public async Task Arrive()
    {
        await Client.Until(Client.ReachesLobby);
        if (Popups.Count == 0) Save();
    }

    /// <summary>Signs in again while the server has this fault, and reads the error.</summary>
    public async Task Fail(string fault, string button)
    {
        await EnterAsGuest();
        Server.Do(fault);
        Client.Restart();
        await Answer(button);
    }

    /// <summary>Reads the next popup and clicks this button.</summary>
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

    /// <summary>Signs in again with whatever button is available.</summary>
    /// <exception cref="TimeoutException">Nothing happens, and no button can be clicked.</exception>
    public async Task Return()
    {
        string[] buttons = ["OKAY", "Reconnect", "Play as guest"];
        while (true)
        {
            await Client.Until(() => Client.ReachesLobby() || buttons.Any(Client.Offers));
            if (Client.IsInLobby) return;
            await Read();
            buttons.FirstOrDefault(Client.TryPress); // there may be none if the popup has closed by itself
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
