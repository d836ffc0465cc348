using System.Collections.Concurrent;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Server;

namespace Quellin.Rig;

/// <summary>
/// A player's computer with the real game on it, but without a window. He knows what can be read there, and presses what can be reached.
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

    /// <param name="number">Stands in the device's id: the server deals the same cards to the same device.</param>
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

    /// <summary>The player's id, as test commands want it. 0 before he signs in.</summary>
    public long UserId => Get<UserModel>().user.longUID;

    public LocalServer Server => world.Server;
    public Clock Clock => world.Clock;
    public Stage Stage { get; private set; } = null!;
    public FrameRunner Frames { get; set; } = new();

    /// <summary>Seconds for which the game has been running, however often it was started.</summary>
    public double Time { get; private set; }

    public string Scene => Get<KeltraDirector>().TopScene;

    /// <summary>The errors in the game's log that fail the test. They may be late: the log has a thread of its own.</summary>
    public IReadOnlyCollection<string> Errors => errors;

    /// <summary>The end of that log.</summary>
    public IEnumerable<string> LastLines => lastLines;

    /// <summary>Bytes over the socket that stands.</summary>
    internal (long Sent, long Received) Traffic =>
        Get<ISocket>() is TCPSocket { state: SocketState.Connected or SocketState.SlowConnection } socket ? socket.Traffic : default;

    /// <summary>Other threads work for the game.</summary>
    internal bool IsBusy => !Get<PendingWork>().IsEmpty || Get<INetworkService>().connectionState == SocketState.Connecting;

    /// <summary>One of the game's own services, models or signals.</summary>
    public T Get<T>() where T : notnull
    {
        game.Get<HalvexRuntime>().MakeCurrent();
        return game.Get<T>();
    }

    /// <summary>The test causes errors in the log itself.</summary>
    /// <param name="which">By the line in the log. Without it: any.</param>
    public void AllowErrors(Predicate<string>? which = null)
    {
        isAllowed = which ?? (_ => true);
        string[] others = [.. errors.Where(line => !isAllowed(line))];
        errors.Clear();
        foreach (string error in others) errors.Enqueue(error);
    }

    /// <summary>They have been dealt with, and won't fail the test any more.</summary>
    public void ForgetErrors() => errors.Clear();

    /// <summary>Lets the game go on until this is true.</summary>
    /// <param name="seconds">Of game time.</param>
    /// <exception cref="TimeoutException">It didn't come true. The message has what can be read.</exception>
    public async Task Until(Func<bool> condition, double seconds = WaitLimit)
    {
        if (await world.Until(condition, seconds)) return;
        string log = string.Concat(Errors.Select(error => $"\n{error}"));
        throw new TimeoutException($"It didn't come true within {seconds} s in {Scene}: {string.Join(" | ", Texts)}{log}");
    }

    /// <summary>Lets the game go on for so long.</summary>
    public Task Run(double seconds) => world.Run(seconds);

    /// <summary>The player closes the game and starts it again.</summary>
    /// <param name="saves">False: it ended as by a power cut, and finds what it had saved before.</param>
    public void Restart(bool saves = true)
    {
        using (saves ? null : new SavedFiles(path)) Stop();
        Start();
    }

    /// <summary>One frame.</summary>
    internal void Step(float seconds)
    {
        if (!Stage.Paused) Time += seconds;
        Frames.Step(Stage, seconds);
    }

    /// <summary>Work between two frames, in which no time passes. It counts for the next one.</summary>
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
        game = new(Stage, folder, new(new ServerAddress(new(world.Server.HttpBase), world.Server.SigningKey))
            { HasFacebook = hasFacebook }, TrackRecorder.Bind);
        Get<IKeltraLogger>().LogListener += line =>
        {
            if (line.Contains(" | E | ") && !isAllowed(line)) errors.Enqueue(line);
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
