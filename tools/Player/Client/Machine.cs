using System.Collections.Concurrent;
using System.Diagnostics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using SkiaSharp;

namespace Quellin.Player;

/// <summary>
/// A computer with the real game on it, but without a window. Whoever plays there knows what can be read and presses what can be reached.
/// </summary>
sealed class Machine : IDisposable
{
    const int KeptLines = 200;

    // Real time: what other threads still do may take a while on a busy computer.
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    static readonly string[] Answers = ["COLLECT", "Sit Again", "Okay", "OKAY", "Reconnect", "Not now", "Continue"];

    readonly World world;
    readonly FrameMeter frames = new();
    readonly string path = Directory.CreateTempSubdirectory("quellin-").FullName;
    readonly ConcurrentQueue<string> lastLines = [];
    QuellinContext game = null!;
    DataFolder folder = null!;
    Display? display;
    double answered; // the last popup

    /// <param name="number">Stands in the device's id: the server deals the same cards to the same device.</param>
    public Machine(World world, int number)
    {
        (this.world, Device) = (world, $"{new Guid(number, 0, 0, new byte[8])}");
        File.WriteAllText(Path.Combine(path, "device-id"), Device);
        Begin();
    }

    public string Device { get; }
    public Stage Stage { get; private set; } = null!;

    /// <summary>What the game's log complains of. It may be late: the log has a thread of its own.</summary>
    public List<string> Complaints { get; } = [];

    /// <summary>Which of its lines are no complaints, as the run itself causes them.</summary>
    public Predicate<string> Excuses { get; set; } = _ => false;

    /// <summary>The end of that log.</summary>
    public IEnumerable<string> LastLines => lastLines;

    public string Scene => Get<KeltraDirector>().TopScene;

    public FrameMeter Frames => display?.Frames ?? frames;

    /// <summary>The same pictures by bare calls, if there is a window.</summary>
    public FrameMeter? BareFrames => display?.BareFrames;

    /// <summary>Seconds for which the game has been running, however often it was started.</summary>
    public double Time { get; private set; }

    /// <summary>What can be read now, popups last.</summary>
    public IEnumerable<string> Texts => Below(Stage.Root).SelectMany(Read).Where(text => text != "");

    /// <summary>What can be read on the popup that is open.</summary>
    public string Popup => Find<Popup>() is { } popup ? string.Join(" | ", Below(popup).Prepend(popup).SelectMany(Read).Where(text => text != "")) : "";

    /// <summary>Bytes over the socket that stands.</summary>
    internal (long Sent, long Received) Traffic =>
        Get<ISocket>() is TCPSocket { state: SocketState.Connected or SocketState.SlowConnection } socket ? socket.Traffic : default;

    /// <summary>Other threads work for the game.</summary>
    internal bool IsBusy => !Get<PendingWork>().IsEmpty || Get<INetworkService>().connectionState == SocketState.Connecting;

    public T Get<T>() where T : notnull => game.Get<T>();

    /// <summary>The first node on the screen that fits.</summary>
    public T? Find<T>(Func<T, bool>? fits = null) where T : Node => All<T>().FirstOrDefault(fits ?? (_ => true));

    /// <summary>All nodes of that kind on the screen.</summary>
    public IEnumerable<T> All<T>() where T : Node => Below(Stage.Root).OfType<T>();

    public bool Shows(string words) => Texts.Contains(words);

    /// <summary>A button with these words can be pressed.</summary>
    public bool Offers(string words) => Reach(words) != null;

    /// <summary>Presses and releases the button with these words. False if there is none, or something lies on it.</summary>
    public bool Press(string words) => Reach(words) is { } button && Press(button);

    /// <summary>The same for any node.</summary>
    /// <param name="spots">Where on the node the player tries it: one of them may be covered. None: its middle.</param>
    public bool Press(Node node, params ReadOnlySpan<SKPoint> spots)
    {
        foreach (var spot in spots.IsEmpty ? [new(node.Size.X / 2, node.Size.Y / 2)] : spots)
        {
            var point = node.IntoView(spot);
            if (Stage.At(point)?.IsBelow(node) != true) continue;
            Frames.Add(() =>
            {
                Stage.Press(point);
                Stage.Release(point);
            });
            return true;
        }
        return false;
    }

    /// <summary>Answers whatever stands in the player's way. False while something does.</summary>
    public bool Dismiss()
    {
        if (Popup == "") return true;
        if (Time < answered + 1) return false; // it is closing
        answered = Time;
        if (!Answers.Any(Press)) Stage.Type(new KeyPress(Key.Escape));
        return false;
    }

    /// <summary>Clicks into the field with this hint, and types. False if the player can't.</summary>
    public bool Fill(string hint, string text)
    {
        var field = Find<TextField>(field => field.Placeholder == hint && field.InUse && Stage.At(field.Middle)?.IsBelow(field) == true);
        if (field == null) return false;
        Press(field);
        Stage.Type(text);
        return true;
    }

    /// <summary>Plays on until this is true.</summary>
    /// <exception cref="TimeoutException">It didn't come true. The message has what can be read.</exception>
    public async Task Until(Func<bool> condition)
    {
        for (var start = Stopwatch.StartNew(); !await world.Until(condition, seconds: 1);)
            if (start.Elapsed > Patience) throw new TimeoutException($"It didn't come true in {Scene}: {string.Join(" | ", Texts)}");
    }

    /// <summary>Presses the button with these words as soon as it can be reached.</summary>
    public Task Click(string words) => Until(() => Press(words));

    /// <summary>Opens a window, until the game is closed. All that happens to the machine has to stay on one thread from now on.</summary>
    public void OpenWindow() => display ??= new(Stage);

    /// <summary>One frame. Without a window every thousandth is drawn, too.</summary>
    internal void Step(float seconds)
    {
        if (!Stage.Paused) Time += seconds;
        if (display != null)
        {
            display.Step(seconds);
            return;
        }
        Frames.Measure(() => Stage.Step(seconds));
        if (Frames.Count % 1000 == 0) Look();
    }

    /// <summary>Work between two frames, in which no time passes. It counts for the next one.</summary>
    internal void CatchUp() => Frames.Add(() => Stage.Step(0));

    /// <summary>The player closes the game and starts it again.</summary>
    public void Restart()
    {
        End();
        Begin();
    }

    /// <summary>Draws this frame, if there is no window to do that.</summary>
    public void Look()
    {
        if (display == null) Draw().Dispose();
    }

    public void Save(string file)
    {
        using var image = Draw();
        using var output = File.Create(file);
        image.Encode(SKEncodedImageFormat.Png, 100).SaveTo(output);
    }

    public void Dispose()
    {
        End();
        Directory.Delete(path, recursive: true);
    }

    static IEnumerable<Node> Below(Node node) =>
        node.Children.Where(child => child.Awake && child.Alpha > 0).SelectMany(child => Below(child).Prepend(child));

    static IEnumerable<string> Read(Node node) => node switch
    {
        PopupFrame popup => [popup.Title],
        Label label => [label.Plain],
        Control control => [WordsOf(control)],
        _ => []
    };

    Control? Reach(string words) => Find<Control>(control => WordsOf(control) == words && control.InUse && Stage.At(control.Middle) == control);

    static string WordsOf(Control control) => control is Button button ? button.Text : control.Name;

    SKImage Draw()
    {
        var size = new SKSizeI((int)Stage.Window.X, (int)Stage.Window.Y);
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        Stage.Draw(surface.Canvas, size);
        return surface.Snapshot();
    }

    void Begin()
    {
        if (!DataFolder.TryOpen(path, out var opened)) throw new IOException($"{path} is in use.");
        folder = opened;
        Stage = new() { Clock = world.Clock };
        game = new(Stage, folder, new(new ServerAddress(new(world.Server.HttpBase), world.Server.SigningKey)) { HasFacebook = true });
        Get<IKeltraLogger>().LogListener += line =>
        {
            if (line.Contains(" | E | ") && !Excuses(line)) Complaints.Add(line);
            lastLines.Enqueue(line);
            if (lastLines.Count > KeptLines) lastLines.TryDequeue(out _);
        };
    }

    void End()
    {
        display?.Dispose();
        display = null;
        game.Dispose();
        folder.Dispose();
    }
}
