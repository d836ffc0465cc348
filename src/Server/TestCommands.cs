/*
 * Runs text commands that bring the server into the states a test needs, such as a slow network, a
 * changed account, a prepared login answer or failing HTTP. Do splits the line into words and
 * matches them against patterns; a case acts at once or leaves the rest to a timer of the loop. A
 * line that matches none is offered to the routes and rejected only if they don't take it either.
 * Cheat is a separate entrance for buttons, which shares SetChips and SetLevel with the commands.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Commands for tests, which change accounts and simulate faults. One command is one line; it runs on the loop.</summary>
sealed class TestCommands(
    Loop loop, Calendar calendar, People people, Tables tables, Routes routes, SocketSessions sessions, Listener listener, NetworkSimulation network,
    HttpFaults faults)
{
    /// <summary>
    /// The limit command raises smaller numbers to this one, so 1 becomes 3.
    /// </summary>
    const int ShortestLimit = 3;

    public void Do(string command)
    {
        // Repeated spaces make no empty words. A pattern without .. needs the exact number of
        // words, so "delay" alone goes on to the routes and, if they don't take it, to the
        // exception.
        switch (command.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            case ["delay", var ms]: network.Delay = Number(ms); break;
            case ["batch", var ms]: network.Batch = Number(ms); break;
            case ["split", var on]: network.IsSplit = Number(on) != 0; break;

            case ["drop", var uid]: Find(uid).Connection?.Close(); break;
            case ["reset", var uid]: Find(uid).Connection?.Reset(); break;
            case ["second", var uid]: Find(uid).Connection?.GiveWay(); break;
            case ["cut", var seconds]: Cut(Number(seconds)); break;
            case ["maintenance", var minutes]: Announce(Number(minutes)); break;

            case ["refuse", var id, var code]: sessions.Refusals[Number(id)] = (Refusal)Number(code); break;
            case ["card", var uid]: Find(uid).Table?.ReplaceNextCard(Find(uid)); break;
            case ["limit", var seconds]: loop.ShortLimit = Math.Max(ShortestLimit, Number(seconds)); break;
            case ["think", var seconds]: loop.Thinking = Number(seconds); break;
            // The JSON is cut out of the raw line, from the first '[' to the end, because the
            // split words have lost their spaces.
            case ["send", var uid, ..]: Find(uid).Connection?.SendJson(command[command.IndexOf('[')..]); break;

            case ["chips", var uid, var chips]: SetChips(Find(uid), long.Parse(chips, CultureInfo.InvariantCulture)); break;
            case ["level", var uid, var level]: SetLevel(Find(uid), Number(level)); break;
            // Enum.Parse minds the case here, so a kind must be spelled as in BanType.
            case ["ban", var uid, var kind, var hours]: Bans.Set(Find(uid), Enum.Parse<BanType>(kind), Number(hours), loop.Now); break;
            case ["variant", var uid, var name]: Find(uid).Variant = name; break;

            case ["login", var uid, "banned", var type, var days]: Find(uid).NextLogin = Banned(Find(uid), type, Number(days)); break;
            case ["login", var uid, "legal"]: Find(uid).NextLogin = NewTerms(); break;
            case ["login", var uid, "update"]: Find(uid).NextLogin = NewVersion(); break;

            case ["http", var name, "slow", var ms]: faults.Slow(name, Number(ms)); break;
            case ["http", var name, "fail", var status]: faults.Fail(name, Number(status)); break;
            case ["http", var name, "garbage"]: faults.Garble(name); break;
            // A split into at most four parts keeps all that follows the third space in one piece,
            // so the text may contain spaces itself.
            case ["http", var name, "says", ..]: faults.Say(name, command.Split(' ', 4)[^1]); break;
            case ["http", var name, "none"]: faults.Swallow(name); break;
            case ["http", var name, "lost"]: faults.Lose(name); break;

            case ["days", var days]: calendar.MoveOn(Number(days)); break;

            // The guard already runs the command, and its result tells whether the name is known.
            // So the body is empty, and the case has to stay behind the built-in ones.
            case [var name, .. var arguments] when routes.RunTestCommand(name, new(people, arguments)): break;
            default: throw new ArgumentException($"There is no such test command: {command}");
        }
    }

    /// <summary>A button of the cheat panel.</summary>
    public static void Cheat(Person person, int button)
    {
        switch (button)
        {
            case 1: SetChips(person, person.Account.Balance + 100_000); break;
            case 2: SetLevel(person, person.Account.Level + 1); break;
            // Button 3 passes true for won and button 4 false. Without a table, nothing happens.
            case 3 or 4: person.Table?.Finish(person, won: button == 3); break;
        }
    }

    static void SetChips(Person person, long chips)
    {
        // The stake is added on top, so 1000 chips with a stake of 200 are stored as 1200.
        person.Account.Chips = chips + person.Account.Stake;
        person.TellBalance();
    }

    static void SetLevel(Person person, int level)
    {
        person.Account.SetLevel(level);
        person.TellBalance();
    }

    void Cut(int seconds)
    {
        // Cancel begins the outage before the connections are reset; a new object ends it after
        // the given seconds.
        network.Outage.Cancel();
        listener.ResetAll();
        loop.Later(seconds, () => network.Outage = new());
    }

    void Announce(int minutes)
    {
        foreach (var person in people.All)
            person.Send(new ServerReleaseNotificationResponse { remainingMinutes = minutes, minReconnectTime = 5, maxReconnectTime = 15 });
        // Later counts in seconds, hence the 60. The tables are stopped before the connections
        // close.
        loop.Later(60 * minutes, () =>
        {
            tables.Stop();
            listener.CloseAll();
        });
    }

    Person Find(string uid) => people.Find(Number(uid)) ?? throw new ArgumentException($"There is no player {uid}.");

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Just the type and the days can be chosen. The rest of the remaining time is fixed, so 4 days
    /// are sent as 4 days, 2 hours and 3 minutes.
    /// </summary>
    static JsonObject Banned(Person person, string type, int days) => new()
    {
        ["banned"] = new JsonObject
        {
            ["type"] = type,
            ["uid"] = person.Account.Id,
            ["hvid"] = person.Account.Id,
            ["halvex_auth_token"] = person.Token,
            ["halvex_app_id"] = 1,
            ["remaining"] = new JsonObject { ["d"] = days, ["h"] = 2, ["m"] = 3, ["s"] = 0 },
            ["reason"] = "test",
        },
    };

    static JsonObject NewTerms() => new()
    {
        ["login"] = new JsonObject
        {
            ["legal"] = new JsonObject
            {
                ["Type"] = "Mandatory",
                ["texts"] = new JsonObject
                {
                    ["title"] = "New terms",
                    ["message"] = "Our terms of service and our privacy policy have changed. Please read and accept them.",
                    ["pp_button"] = "Privacy policy",
                    ["tos_button"] = "Terms of service",
                    ["button"] = "Accept",
                },
            },
        },
    };

    static JsonObject NewVersion() => new() { ["update"] = new JsonObject { ["version"] = 9, ["store_url"] = "https://example.org/" } };
}
