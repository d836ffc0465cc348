using System.Collections.Concurrent;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Server;

namespace Quellin.Rig;

/// <summary>
/// A player's computer with the real game, but without a window. He can only read what is visible and click what can be reached.
/// </summary>
public sealed partial class Client
{
    const int KeptLines = 200;
    const double WaitLimit = 120; // seconds of game time

    readonly World world;
    readonly bool hasFacebook;
    readonly string path = Directory.CreateTempSubdirectory("quellin-").FullName;
    readonly ConcurrentQueue<string> errors = [], lastLines = [];
    Predicate<string> isAllowed = _ => false;
    QuellinContext game = null!;
    DataFolder folder = null!;

    /// <param name="number">Determines the device's id. The server deals the same cards to the same device.</param>
    internal Client(World world, int number, bool hasFacebook, bool isNew)
    {
        this.world = world;
        this.hasFacebook = hasFacebook;
        Device = $"{new Guid(number, 0, 0, new byte[8])}";
        File.WriteAllText(Path.Combine(path, "device-id"), Device);
        if (!isNew) File.WriteAllText(Path.Combine(path, "preferences.json"), $$"""{ "{{QuellinConstants.TutorialGroupId}}": 1 }""");
        Start();
    }

    public string Device { get; }

    /// <summary>The player's id for test commands; 0 before he has signed in.</summary>
    public long UserId => Get<UserModel>().user.longUID;

    public LocalServer Server => world.Server;
    public Clock Clock => world.Clock;
    public Stage Stage { get; private set; } = null!;
    public FrameRunner Frames { get; set; } = new();

    /// <summary>The running time of the game in seconds, including restarts.</summary>
    public double Time { get; private set; }

    public string Scene => Get<KeltraDirector>().TopScene;

    /// <summary>The errors in the game's log that make the test fail. They may arrive late, because another thread writes the log.</summary>
    public IReadOnlyCollection<string> Errors => [.. errors.Where(line => !isAllowed(line))];

    /// <summary>The last lines of the log.</summary>
    public IEnumerable<string> LastLines => lastLines;

    /// <summary>The bytes that were sent and received over the current connection.</summary>
    internal (long Sent, long Received) Traffic =>
        Get<ISocket>() is TCPSocket { state: SocketState.Connected or SocketState.SlowConnection } socket ? socket.Traffic : default;

    /// <summary>How much work other threads are doing for the game.</summary>
    internal int Work => Get<PendingWork>().Count + (Get<INetworkService>().connectionState == SocketState.Connecting ? 1 : 0);

    /// <summary>A service, model or signal of the game.</summary>
    public T Get<T>() where T : notnull
    {
        game.Get<HalvexRuntime>().MakeCurrent();
        return game.Get<T>();
    }

    /// <summary>For tests that cause errors in the log.</summary>
    /// <param name="which">Which lines are allowed; by default all.</param>
    public void AllowErrors(Predicate<string>? which = null) => isAllowed = which ?? (_ => true);

    /// <summary>For tests that break the connection. The released game also tries to report that.</summary>
    public void AllowLostConnection() => AllowErrors(line => line.Contains("OnConnectionError") || line.Contains("sending the request"));

    /// <summary>Removes the errors so far, so that they don't make the test fail.</summary>
    public void ForgetErrors() => errors.Clear();

    /// <summary>Lets time pass until the condition is true.</summary>
    /// <param name="seconds">The limit in game time.</param>
    /// <exception cref="TimeoutException">The time is over. The message contains the visible texts.</exception>
    public async Task Until(Func<bool> condition, double seconds = WaitLimit)
    {
        if (await world.Until(condition, seconds)) return;
        string log = string.Concat(Errors.Select(error => $"\n{error}"));
        throw new TimeoutException($"It didn't come true within {seconds} s in {Scene}: {string.Join(" | ", Texts)}{log}");
    }

    /// <summary>Waits for something that may not happen.</summary>
    internal Task<bool> Comes(Func<bool> condition, double seconds = 8) => world.Until(condition, seconds);

    /// <summary>Lets this many seconds pass.</summary>
    public Task Run(double seconds) => world.Run(seconds);

    /// <summary>The player closes the game and starts it again.</summary>
    /// <param name="saves">False simulates a power cut: only files that were saved before still exist.</param>
    public void Restart(bool saves = true)
    {
        if (!saves) ((IDisposable)Get<IHttpClient>()).Dispose(); // otherwise the calls that still wait would be sent
        using (saves ? null : new SavedFiles(path)) Stop();
        Start();
    }

    /// <summary>Runs one frame.</summary>
    internal void Step(float seconds)
    {
        if (!Stage.Paused) Time += seconds;
        Frames.Step(Stage, seconds);
    }

    /// <summary>Runs posted work between two frames, without letting time pass.</summary>
    internal void CatchUp() => Frames.Act(() => Stage.Step(0));

    internal void Dispose()
    {
        Stop();
        Directory.Delete(path, recursive: true);
    }

    void Start()
    {
        if (!DataFolder.TryOpen(path, out var opened)) throw new IOException($"{path} is in use.");
        folder = opened;
        Stage = new(Width) { Clock = world.Clock };
        var address = new ServerAddress(new(world.Server.HttpBase), world.Server.SigningKey);
        game = new(Stage, folder, new(address) { HasFacebook = hasFacebook }, TrackRecorder.Bind);
        Get<IKeltraLogger>().LogListener += line =>
        {
            if (line.Contains(" | E | ")) errors.Enqueue(line);
            lastLines.Enqueue(line);
            if (lastLines.Count > KeptLines) lastLines.TryDequeue(out _);
        };
    }

    void Stop()
    {
        Frames.Stop();
        game.Dispose();
        folder.Dispose();
    }
}
