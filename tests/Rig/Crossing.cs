using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Rig;

/// <summary>
/// Something happens while the player uses a screen. Afterwards the screen must be as before, or have closed completely, and the lobby must work.
/// </summary>
public sealed class Crossing
{
    const string Words = "Good evening";
    const double Settling = 6, LongestWait = 20; // seconds
    const int LogLines = 40;

    static readonly (int Width, int Height)[] Windows = [(1280, 720), (1024, 768), (1680, 720), (960, 1080)];

    readonly World world;
    readonly Client player, friend;
    readonly Random dice;
    readonly Incident[] incidents;
    readonly List<string> story = [], faults = [];
    long user; // the player's id, also while he is signed out

    /// <param name="friend">Invites the player to his table.</param>
    public Crossing(World world, Client player, Client friend, Random dice)
    {
        this.world = world;
        this.player = player;
        this.friend = friend;
        this.dice = dice;
        incidents =
        [
            new("the line is lost for a moment", () => Tell($"drop {user}"), LeavesRoom: true),
            new("the line is lost for 40 s", () => Tell("cut 40"), Seconds: 40, Leaves: true),
            new("the server starts again", RestartServer, Leaves: true),
            new("somebody signs in elsewhere", () => Tell($"second {user}"), Answer: "Reconnect", Leaves: true),
            new("an invitation is accepted", () => Act(() => friend.Get<InviteUserRequestSignal>().Dispatch(user)), Answer: "ACCEPT", Leaves: true),
            new("a letter's gift is collected", () => Tell($"mail {user} gift notice"), Answer: "COLLECT"),
            new("the day ends", () => Tell("days 1")),
            new("the hunt ends", () => Tell("hunt end 0"), Leaves: true),
            new("the next hunt begins", () => Tell("hunt next"), Leaves: true),
            new("the window gets another size", () => Act(Resize)),
            new("the game starts again", () => Act(() => player.Restart()), Leaves: true),
            new("the power fails", () => Act(() => player.Restart(saves: false)), Leaves: true)
        ];
    }

    /// <param name="Answer">The beginning of a button's text. The player presses it when it appears.</param>
    /// <param name="Seconds">How long it lasts.</param>
    /// <param name="Leaves">It may close the screen.</param>
    /// <param name="LeavesRoom">It may lead back to the lobby's rooms.</param>
    sealed record Incident(string Name, Func<Task> Begin, string Answer = "", double Seconds = 0, bool Leaves = false, bool LeavesRoom = false);

    /// <returns>Empty if all is well. Otherwise what is wrong, what has happened before, and the end of the game's log.</returns>
    public async Task<string> Play()
    {
        story.Clear();
        faults.Clear();
        var chosen = dice.GetItems(incidents, dice.Next(4) == 0 ? 2 : 1);
        if (chosen.Any(incident => incident.Answer == "ACCEPT") && await friend.GoHome())
        {
            await Tell($"chips {friend.UserId} 1000000"); // he may have lost what a table costs
            await friend.EnterTable();
        }
        if (await player.GoHome())
        {
            user = player.UserId;
            await Cross(chosen);
        }
        await UseLobby();
        return string.Join('\n', faults);
    }

    async Task Cross(Incident[] chosen)
    {
        await OpenScreen();
        string before = Look();
        bool isInRoom = player.Scene != QuellinScenes.LobbyScene || player.Get<GameModel>().RoomId != 0;
        bool mayLeave = player.Get<Layers>().AreCovered // a video or the store, which close by themselves
            || chosen.Any(incident => incident.Leaves || (incident.LeavesRoom && isInRoom));
        foreach (var incident in chosen)
        {
            Note(incident.Name);
            await incident.Begin();
            await player.Run(dice.NextDouble());
        }
        foreach (var incident in chosen.Where(incident => incident.Answer != "")) await player.Comes(() => TryAnswer(incident.Answer), LongestWait);
        await player.Run(chosen.Max(incident => incident.Seconds) + Settling);
        if (Look() is var after && after != before && !mayLeave) Report($"expected {before}\nbut there is {after}");
        await FindRemains();
    }

    async Task OpenScreen()
    {
        var walk = new Walk(player) { LeadsAnywhere = true };
        await walk.Wander(dice.Next(1, 5), dice);
        Note($"{walk}");
        if (player.Find<TextField>(field => field.InUse) is not { } field || !player.TryPress(field)) return;
        player.Stage.Type(Words);
        Note($"types \"{field.Text}\"");
        await player.Run(dice.NextDouble());
    }

    /// <summary>The screen that the player uses, and what he has typed there.</summary>
    string Look()
    {
        var panels = player.All<Panel>().Where(panel => panel.IsOpen);
        var popups = player.All<Popup>();
        var screens = panels.Concat<Node>(popups).Where(screen => screen is not (TableCardsPanelController or ChallengePanel)); // a table closes these itself
        var fields = player.All<TextField>().Select(field => $"\"{field.Text.Replace(",", "")}\""); // amounts get their commas when the player goes on
        return string.Join(" > ", [player.Scene, .. screens.Select(screen => screen.GetType().Name), .. fields]);
    }

    // What has closed must be gone completely.
    async Task FindRemains()
    {
        if (!await player.Comes(() => player.Find<TurningCoin>() == null, LongestWait)) Report("the game still waits for something");
        if (player.Stage.Focus is { Awake: false } focus) Report($"the keyboard is at {focus.GetType().Name}, which isn't visible");
        if (player.Get<PopupManager>().PopupCount > 0 && player.Find<Popup>() == null) Report("a popup is open, but not visible");
    }

    async Task UseLobby()
    {
        for (int i = 0; i < 2; i++) // something may open when the player has just arrived
        {
            if (!await player.GoHome())
            {
                Report("no way leads to the lobby");
                return;
            }
            await player.Run(Settling);
        }
        await FindRemains();
        foreach (string difference in await player.CompareWithServer()) Report(difference);
        await player.GoHome();
        player.Stage.Type(new KeyPress(Key.Escape));
        if (!await player.Comes(() => player.Popup != "", 2)) Report("Escape doesn't ask whether to leave the game");
        await player.GoHome();
        if (!await player.Comes(() => player.TryPress("Play now")) || !await player.Comes(HasLeftLobby, LongestWait)) Report("\"Play now\" does nothing");
    }

    // Without enough coins there is an offer, or the shop.
    bool HasLeftLobby() => player.Scene == QuellinScenes.GameScene || player.Popup != "" || player.Find<Panel>() != null;

    bool TryAnswer(string start) =>
        player.Find<Button>(button => button.Text.StartsWith(start, StringComparison.Ordinal)) is { } button && player.TryPress(button);

    async Task RestartServer()
    {
        await world.StopServer();
        await world.StartServer();
    }

    void Resize()
    {
        var (width, height) = Windows[dice.Next(Windows.Length)];
        player.Resize(width, height);
    }

    Task Tell(string command) => Act(() => world.Server.Do(command));

    static Task Act(Action action)
    {
        action();
        return Task.CompletedTask;
    }

    void Note(string what) => story.Add($"  {player.Time:0.0} {what}");

    void Report(string fault)
    {
        if (faults.Count == 0) faults.AddRange([.. story, .. player.LastLines.TakeLast(LogLines).Select(line => $"    {line}")]);
        faults.Insert(0, $"{fault} (at {player.Time:0.0}: {string.Join(" | ", player.Texts)})");
    }
}
