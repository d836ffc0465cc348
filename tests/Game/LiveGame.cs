using Quellin.Player;
using Quellin.Server;
using Quellin.Server.Tests;

[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)] // all drawing shares its brushes

namespace Quellin.Game.Tests;

/// <summary>
/// The whole game without a window, played by its buttons against a real server. Time is invented: it runs while the test waits.
/// What the game's log complains of fails the test, unless the test takes it out.
/// </summary>
sealed class LiveGame : IAsyncDisposable
{
    readonly World world;
    readonly Machine machine;
    readonly bool isHost;

    LiveGame(World world, bool isHost) => (this.world, this.isHost, machine) = (world, isHost, world.Join());

    public LocalServer Server => world.Server;
    public Clock Clock => world.Clock;
    public Stage Stage => machine.Stage;
    public List<string> Complaints => machine.Complaints;

    /// <summary>Set by tests of faults.</summary>
    public bool MayComplain { get; set; }

    public string Scene => machine.Scene;

    public static async Task<LiveGame> Open(Func<ServerOptions, ServerOptions>? with = null) => new(await World.Open(with), isHost: true);

    /// <summary>Another player's machine at the same server, for as long as that is there. Time runs for all while one of them waits.</summary>
    public LiveGame Join() => new(world, isHost: false);

    public T Get<T>() where T : notnull => machine.Get<T>();

    /// <summary>The player closes the game and starts it again.</summary>
    public void Restart() => machine.Restart();

    /// <summary>Presses and releases the button with these words, which the player must be able to reach.</summary>
    public void Press(string words) => Assert.True(machine.Press(words), $"Nobody can press {words}: {string.Join(" | ", machine.Texts)}");

    /// <summary>The same, as soon as the player can reach it.</summary>
    public Task Click(string words) => machine.Click(words);

    /// <summary>Types into the field with this hint.</summary>
    public Task Fill(string hint, string text) => Until(() => machine.Fill(hint, text));

    /// <summary>A label or a button with these words is on the screen.</summary>
    public bool Shows(string words) => machine.Shows(words);

    /// <summary>All that can be read now.</summary>
    public IEnumerable<string> Texts => machine.Texts;

    public T? Find<T>(Func<T, bool>? fits = null) where T : Node => machine.Find(fits);

    /// <summary>Lets the game go on until this is true.</summary>
    public Task Until(Func<bool> condition) => machine.Until(condition);

    public Task Run(double seconds) => world.Run(seconds);

    public async ValueTask DisposeAsync()
    {
        if (!isHost) return;
        await world.DisposeAsync();
        if (!MayComplain) Assert.Empty(Complaints);
    }
}
