/*
 * Plays the client with random input and keeps a trail of what was done, to explain a failure
 * afterwards. Each call of Act restarts an ended game, records the visible screens and then rolls
 * the dice for one kind of move; it doesn't run the world itself, which is left to the caller.
 * GoHome and FindLeaks do run it while they wait. FindLeaks compares listener counts across its
 * calls, and Restart forgets them. The moves report to Note, whose short queue forms the first
 * part of History.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Wiring;

namespace Quellin.Player;

/// <summary>A player who presses whatever he can reach, without knowing what it does.</summary>
sealed class Roamer(World world, Client client, Random dice)
{
    const int KeptActions = 25, KeptLines = 60, LongestLine = 400, MostGrowths = 6;
    const double LongestWayHome = 240; // seconds

    static readonly string[] Texts = ["Hello!", "", "7", "-3", "999999999999999999999", "<b>{0}</b>", "漢字 שלום 😀", new('x', 700)];
    /// <summary>
    /// The shapes reach from very wide (1680 x 720, about 2.33) to taller than wide (960 x 1080,
    /// about 0.89).
    /// </summary>
    static readonly (int Width, int Height)[] Windows = [(1280, 720), (1024, 768), (1680, 720), (960, 1080), (800, 600)];

    /// <summary>
    /// Draws from the same dice as the roamer, so one more or one less draw in either shifts all
    /// later choices for a given seed.
    /// </summary>
    readonly TablePlayer tablePlayer = new(client, dice);
    readonly Queue<string> lastActions = [];
    /// <summary>
    /// By the signal's type name: the highest count seen so far, and how often a call of FindLeaks
    /// found a higher one.
    /// </summary>
    readonly Dictionary<string, (int Most, int Growths)> listeners = [];

    public Client Client => client;
    public int Presses { get; private set; }

    /// <summary>The names of the scenes, and the types of panels and popups, that he has seen.</summary>
    public HashSet<string> Screens { get; } = [];

    /// <summary>The last actions, and the end of the game's log.</summary>
    public string History
    {
        get
        {
            var lines = lastActions.Concat(client.LastLines.TakeLast(KeptLines));
            // Long lines are cut to their first 400 characters; the minimum keeps the range valid
            // for shorter ones.
            return string.Join('\n', lines.Select(line => $"    {line[..Math.Min(line.Length, LongestLine)]}"));
        }
    }

    public void Act()
    {
        if (client.Stage.Ended) Restart(saves: true);
        RecordScreens();
        // Out of 100 rolls, 3 are Escape, 3 typing, 1 a new window size and 53 a move at the
        // table. Those 53 fall through to a random press outside the two table scenes, or when the
        // table player returns false. A roll of 30 in the lobby therefore presses anything.
        switch (dice.Next(100))
        {
            case < 3: PressEscape(); break;
            case < 6: Type(); break;
            case < 7: Resize(); break;
            case < 60 when client.Scene is QuellinScenes.GameScene or QuellinScenes.PracticeScene && tablePlayer.Act(): break;
            default: PressAnything(); break;
        }
    }

    public void Restart(bool saves)
    {
        // Noted before the restart, because Note reads the client's time and scene at that moment.
        Note(saves ? "restarts the game" : "loses power");
        client.Restart(saves);
        // Counts are only comparable within one run of the client.
        listeners.Clear();
    }

    /// <summary>Tries to return to the lobby with Escape and the available buttons.</summary>
    /// <returns>False if he didn't succeed.</returns>
    public async Task<bool> GoHome()
    {
        // The limit is in the world's time, not real time. The step of one second also follows a
        // "continue", so each attempt has time to take effect.
        for (double end = world.Now + LongestWayHome; world.Now < end; await world.Run(1))
        {
            if (client.Stage.Ended) Restart(saves: true);
            RecordScreens();
            if (client.IsAtRest) return true;
            if (client.Scene == QuellinScenes.IntroScene && client.TryPress("Play as guest")) continue;
            // With a popup open, half of the attempts press something in it. Of the others, one in
            // eight presses anything, which can get him out where Escape does nothing.
            if (client.Find<Popup>() is { } popup && dice.Next(2) == 0) PressOneOf(popup);
            else if (dice.Next(8) == 0) PressAnything();
            else PressEscape();
        }
        return false;
    }

    /// <summary>
    /// Finds signals with a steadily growing number of listeners. Some services only start listening when they are first used, so a few
    /// increases are allowed. The lobby is loaded again before, because its panels exist until it is left.
    /// </summary>
    public async Task<List<string>> FindLeaks()
    {
        client.Get<KeltraDirector>().ChangeScene(QuellinScenes.LobbyScene);
        await world.Run(5);
        var leaks = new List<string>();
        foreach (var signal in client.Get<BindingTable>().Signals(client.Get<IServiceProvider>()))
        {
            string name = signal.GetType().Name;
            var (most, growths) = listeners.GetValueOrDefault(name);
            if (signal.ListenerCount <= most) continue;
            // The first sighting already counts as a growth from zero, so a leak is reported from
            // the sixth later rise on. Counts of 3, 5, 4, 5, 6 are three growths, as returning to
            // an old maximum isn't one.
            listeners[name] = (signal.ListenerCount, ++growths);
            if (growths > MostGrowths) leaks.Add($"{name} has more and more listeners: {signal.ListenerCount}");
        }
        return leaks;
    }

    void RecordScreens()
    {
        Screens.Add(client.Scene);
        foreach (var node in client.All<Node>())
            if (node is Popup or Panel { IsOpen: true }) Screens.Add(node.GetType().Name);
    }

    void PressAnything()
    {
        var all = client.All<Control>().Where(control => control.InUse).ToList();
        if (all.Count > 0) Press(all[dice.Next(all.Count)]);
    }

    void PressOneOf(Popup popup)
    {
        var buttons = client.All<Control>().Where(control => control.InUse && control.IsBelow(popup)).ToList();
        if (buttons.Count > 0) Press(buttons[dice.Next(buttons.Count)]);
    }

    void Press(Control control)
    {
        if (!client.TryPress(control)) return;
        bool isDouble = dice.Next(5) == 0;
        if (isDouble) client.TryPress(control);
        Presses += isDouble ? 2 : 1;
        // Buttons without a text are noted by their control name.
        string name = control is Button { Text: not "" } button ? button.Text : control.Name;
        Note($"{(isDouble ? "double click on" : "press on")} {control.GetType().Name} {name}");
    }

    void PressEscape()
    {
        client.Frames.Act(() => client.Stage.Type(new KeyPress(Key.Escape)));
        Note("Escape");
    }

    void Type()
    {
        var fields = client.All<TextField>().ToList();
        if (fields.Count == 0) return;
        var field = fields[dice.Next(fields.Count)];
        string text = Texts[dice.Next(Texts.Length)];
        // The press has to come first, to put the input into this field; if it fails, nothing is
        // typed.
        if (!client.TryPress(field)) return;
        client.Frames.Act(() =>
        {
            client.Stage.Type(text);
            if (dice.Next(2) == 0) client.Stage.Type(new KeyPress(Key.Enter));
        });
        Note($"types {text.Length} letters into {field.Placeholder}");
    }

    void Resize()
    {
        var (width, height) = Windows[dice.Next(Windows.Length)];
        client.Resize(width, height);
        Note($"window of {width} x {height}");
    }

    public void Note(string action)
    {
        lastActions.Enqueue($"{client.Time,8:0.0} {client.Scene}: {action}");
        if (lastActions.Count > KeptActions) lastActions.Dequeue();
    }
}
