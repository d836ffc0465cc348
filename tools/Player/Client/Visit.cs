using Quellin.Framework;
using Quellin.Game;
using Quellin.Server;

namespace Quellin.Player;

/// <summary>One player's way to the lobby, with what he read on it.</summary>
sealed class Visit : IAsyncDisposable
{
    readonly World world;
    readonly string name;
    readonly string? pictures;

    Visit(World world, string name, string? pictures) => (this.world, this.name, this.pictures, Machine) = (world, name, pictures, world.Join());

    public Machine Machine { get; }
    public LocalServer Server => world.Server;
    public List<string> Popups { get; } = [];

    public static async Task<Visit> Begin(string name, int seed, string? pictures = null) =>
        new(await World.Open(options => options with { Seed = seed }), name, pictures);

    public async Task EnterAsGuest()
    {
        await Machine.Click("Play as guest");
        await Arrive();
    }

    /// <summary>In the lobby, signed in, with nothing in the way.</summary>
    public async Task Arrive()
    {
        await Machine.Until(() => IsIn);
        if (Popups.Count == 0) Save();
    }

    public bool IsIn => Machine.Scene == QuellinScenes.LobbyScene && Machine.Popup == ""
        && Machine.Get<UserModel>().IsUserLoggedIn && Machine.Get<INetworkService>().IsConnected;

    /// <summary>Comes a second time while something is wrong, reads why it fails, and goes on by these buttons.</summary>
    public async Task Fail(string fault, params string[] wayOut)
    {
        await EnterAsGuest();
        Server.Do(fault);
        Machine.Restart();
        await Answer(wayOut[0]);
        foreach (string button in wayOut[1..]) await Machine.Click(button);
        await Arrive();
    }

    /// <summary>Reads the next popup and presses its button.</summary>
    public async Task Answer(string button)
    {
        await Machine.Until(() => Machine.Offers(button));
        await Wait(1); // it opens
        if (Machine.Popup is { Length: > 0 } popup) Popups.Add(popup.Replace('\n', ' '));
        Save();
        await Machine.Click(button);
    }

    public async Task SignInAtFacebook()
    {
        await Machine.Until(() => Machine.Fill("E-mail address", "robin@example.org"));
        await Machine.Until(() => Machine.Fill("Password", "secret"));
        await Machine.Click("Log in");
    }

    public Task Wait(double seconds) => world.Run(seconds);

    /// <summary>Gets back in, by whatever button there is. Returns what the player had to read on the way.</summary>
    /// <exception cref="TimeoutException">Nothing happens, and nothing can be pressed.</exception>
    public async Task<string> Return()
    {
        string[] buttons = ["OKAY", "Reconnect", "Play as guest"];
        while (true)
        {
            await Machine.Until(() => IsIn || buttons.Any(Machine.Offers));
            if (IsIn) return string.Join("  →  ", [.. Popups.Distinct(), "lobby"]);
            await Answer(buttons.First(Machine.Offers));
            await Wait(5);
        }
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    void Save()
    {
        if (pictures != null) Machine.Save(Path.Combine(pictures, $"{name.Replace(' ', '-')}-{Popups.Count}.png"));
    }
}
