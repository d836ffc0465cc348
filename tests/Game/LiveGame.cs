using System.Diagnostics;
using Quellin.Controls;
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
    const double Frame = 0.05; // seconds

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    readonly string path = Directory.CreateTempSubdirectory("quellin-").FullName;
    readonly LiveGame? host;
    QuellinContext game = null!;
    DataFolder folder = null!;

    LiveGame(LocalServer server, Clock clock, LiveGame? host)
    {
        (Server, Clock, this.host) = (server, clock, host);
        Begin();
    }

    public LocalServer Server { get; }
    public Clock Clock { get; }
    public Stage Stage { get; private set; } = null!;
    public List<string> Complaints { get; } = [];

    /// <summary>Set by tests of faults.</summary>
    public bool MayComplain { get; set; }

    public string Scene => Get<KeltraDirector>().TopScene;

    public static async Task<LiveGame> Open(Func<ServerOptions, ServerOptions>? with = null)
    {
        var clock = new Clock();
        string home = Directory.CreateTempSubdirectory("quellin-server-").FullName;
        var options = new ServerOptions { DataFolder = home, Speed = 0, Seed = 1, IsDevelopment = true, Time = clock };
        return new(await LocalServer.Start(with?.Invoke(options) ?? options), clock, host: null);
    }

    /// <summary>Another player's machine at the same server. Time runs for all while one of them waits; only that one has frames.</summary>
    public LiveGame Join() => new(Server, Clock, host ?? this);

    public T Get<T>() where T : notnull => game.Get<T>();

    /// <summary>The player closes the game and starts it again.</summary>
    public void Restart()
    {
        End();
        Begin();
    }

    /// <summary>Presses and releases the button with these words, if the player can reach it.</summary>
    public void Press(string words)
    {
        var button = Find<Button>(button => button.Text == words);
        Assert.NotNull(button);
        Assert.Same(button, Stage.At(button.Middle));
        Stage.Press(button.Middle);
        Stage.Release(button.Middle);
    }

    /// <summary>A label or a button with these words is on the screen.</summary>
    public bool Shows(string words) => Find<Label>(label => label.Text == words) != null || Find<Button>(button => button.Text == words) != null;

    public T? Find<T>(Func<T, bool>? fits = null) where T : Node => Below(Stage.Root).OfType<T>().FirstOrDefault(fits ?? (_ => true));

    /// <summary>Lets the game go on until this is true.</summary>
    public async Task Until(Func<bool> condition)
    {
        for (var start = Stopwatch.StartNew(); !condition(); await Pass())
            Assert.True(start.Elapsed < Patience, $"It didn't come true. The scene is {Scene}.");
    }

    public async Task Run(double seconds)
    {
        for (double end = Stage.Time + seconds; Stage.Time < end;) await Pass();
    }

    public async ValueTask DisposeAsync()
    {
        End();
        Directory.Delete(path, recursive: true);
        if (host == null) await Server.DisposeAsync();
        if (!MayComplain) Assert.Empty(Complaints);
    }

    static IEnumerable<Node> Below(Node node) => node.Children.Where(child => child.Awake).SelectMany(child => Below(child).Prepend(child));

    // Other threads work in real time: while they have something to do, the invented one runs slower.
    async Task Pass()
    {
        bool isBusy = !Get<Errands>().None || !Server.Idle;
        double seconds = isBusy ? Frame / 5 : Frame;
        Clock.Pass(seconds);
        Stage.Step((float)seconds);
        await Task.Delay(1);
    }

    void Begin()
    {
        Assert.True(DataFolder.TryOpen(path, out var opened));
        folder = opened;
        Stage = new() { Clock = Clock };
        game = new(Stage, folder, new(new ServerAddress(new(Server.HttpBase), Server.SigningKey)));
        Get<IKeltraLogger>().LogListener += line =>
        {
            if (line.Contains(" | E | ")) Complaints.Add(line);
        };
    }

    void End()
    {
        game.Dispose();
        folder.Dispose();
    }
}
