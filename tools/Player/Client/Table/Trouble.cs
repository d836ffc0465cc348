using Quellin.Server;

namespace Quellin.Player;

/// <summary>Something that goes wrong while the player sits at a table.</summary>
/// <param name="Seconds">How long it lasts.</param>
sealed record Trouble(string Name, Action Begin, double Seconds = 0, Action? End = null)
{
    static readonly int[] Cuts = [0, 3, 40]; // seconds: the game reconnects at its first attempt, at its last one, and after a click
    static readonly int[] Absences = [5, 19, 25, 310]; // seconds: the game keeps its connection up to 20 s, and its player signed in up to 300 s

    // OWN stands for the player's seat, and OTHER for another one whose turn it isn't.
    static readonly (string Name, string Json)[] Nonsense =
    [
        ("a second hand", "[12,0,[1,2,3,4,5,6,7,8,9,10,11,12],2,0,1,7]"),
        ("a hand of unknown cards", "[12,0,[0,55,-3],1,9,9,7]"),
        ("a turn for the player", "[13,0,15,OWN,[1,14,27,40,53,54,2,15,28,41,3,16,29,42],1]"),
        ("a turn for another", "[13,0,15,OTHER,[],1]"),
        ("a turn for nobody", "[13,0,15,7,[99],1]"),
        ("a card of another", "[14,0,OTHER,7,1]"),
        ("an unknown card", "[14,0,OWN,99,1]"),
        ("a refused card", "[14,3]"),
        ("a trick for another", "[15,0,OTHER]"),
        ("a trick for nobody", "[15,0,-2]"),
        ("a sheet", "[16,0,[1,1,4,[[9,1,1,1]],[[5,1,1,1]],8]]"),
        ("a sheet with holes", "[16,0,[9,9,4,[null],[null],8]]"),
        ("a result for who isn't there", "[17,0,[[7,5,5,3,1,9,0,1],[-1,5,0,3,1,9,12,0]],null]"),
        ("a question for a bid", "[18,0,15,OWN]"),
        ("a bid by an unknown rule", "[19,0,1,9,4,OTHER]"),
        ("an unknown rank", "[23,0,OWN,9]"),
        ("a question for the trump", "[24,0,OWN,15]"),
        ("a trump", "[25,0,OTHER,9]"),
        ("a kitty", "[26,0,OWN,30,[1,2,3,4,5,6]]"),
        ("the end of a kitty", "[49,0,null,OWN]"),
        ("an early end", "[56,0,9,[[OTHER,[1,2]]],5,3,9]"),
        ("a countdown", "[51,0,0,5]"),
        ("a table without anything", "[39,0,null]"),
        ("a table without the player", "[6,0,1,[null,null,null,null]]"),
        ("a stranger at the player's seat", "[7,0,[77,\"No\",\"Body\"],0,OWN,0]"),
        ("a stranger at no seat", "[7,0,[77,\"No\",\"Body\"],0,9,0]"),
        ("the player's own leaving", "[9,0,OWN,0]"),
        ("the leaving of a stranger", "[9,0,4711,1]"),
        ("chips of a stranger", "[63,0,4711,5]"),
    ];

    /// <summary>They affect all connections of the server.</summary>
    public static Trouble[] OfCuts(LocalServer server) =>
        Array.ConvertAll(Cuts, seconds => new Trouble($"cut for {seconds} s", () => server.Do($"cut {seconds}"), seconds));

    /// <summary>Delays, absences and other troubles of a single player.</summary>
    public static Trouble[] OfLife(LocalServer server, Client client, long user) =>
    [
        new("late messages", () => server.Do("delay 900"), 8, () => server.Do("delay 0")),
        new("heaps of messages", () => server.Do("batch 4000"), 12, () => server.Do("batch 0")),
        .. Absences.Select(away => new Trouble($"away for {away} s", () => client.Stage.Pause(), away, () => client.Stage.Resume())),
        new("closed and started again", () => client.Restart()),
        new("another card", () => server.Do($"card {user}")),
    ];

    /// <summary>Messages that don't fit the state of the game.</summary>
    public static Trouble[] OfBadInput(LocalServer server, long user) => Array.ConvertAll(Nonsense, message => new Trouble(message.Name, () =>
    {
        var (table, game) = server.TableOf(user)!.ShowTo(user);
        int own = table.PositionOf($"{user}"), other = Enumerable.Range(0, 4).First(seat => seat != own && seat != game?.currentPlayerPosition);
        server.Do($"send {user} {message.Json.Replace("OWN", $"{own}").Replace("OTHER", $"{other}")}");
    }, Seconds: 1));

    /// <summary>The log must contain an error for each lost connection, and for the commands that failed meanwhile.</summary>
    public static bool IsOfConnection(string error) =>
        error.EndsWith("Command") || error.Contains("OnConnectionError") || error.Contains("| Receive: ") || error.Contains("query inventory failed");

    /// <summary>It must also contain one for each message without a transition.</summary>
    public static bool IsOfState(string error) => error.Contains("Transition not found");
}
