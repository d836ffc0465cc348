/*
 * Disturbs a running test by sending the server one random command at a time. Trigger draws a kind
 * of command, fills in its values from the lists through Any, sends it and returns its text. Stop
 * ends the lasting delay and service failure, so that a caller can let things settle before it
 * checks them. The random numbers come from the caller, and with the same seed and calls the
 * commands repeat.
 */
namespace Quellin.Player;

/// <summary>Random failures and events, made by the test commands of the server.</summary>
sealed class RandomEvents(World world, Random dice)
{
    static readonly string[] Calls =
    [
        "login", "claim_dailybonus", "claim_time_bonus", "top_players", "daily_winners", "send_feedback", "message_box", "messages_between", "send_message",
        "send_coins", "accept_coins", "claim_message_gift", "installed_friends", "delete_friends", "report_user", "gifts", "get_special_offer",
        "close_rate_popup"
    ];

    static readonly string[] Requests =
        ["3", "6", "8", "10", "11", "28", "30", "31", "36", "40", "46", "48", "66", "67", "70", "71", "77", "101", "103", "105"];
    static readonly string[] Mails = ["text", "gift", "buynow", "buycoins", "subscribe", "buyfeatures", "treasurehunt", "watch"];
    static readonly string[] Codes = ["1", "2", "18", "22"];

    /// <summary>The player should see nothing worse than an error message.</summary>
    /// <returns>The command, for the log.</returns>
    public string Trigger(long user)
    {
        // Next(21) gives 0 to 20, and 20 takes the last arm, so a new arm needs a higher bound.
        // Upper bounds are exclusive: a cut gets 1 to 11, and chips are 700, 30700 or 60700.
        string command = dice.Next(21) switch
        {
            0 => $"drop {user}",
            1 => $"reset {user}",
            2 => $"cut {dice.Next(1, 12)}",
            3 => $"refuse {Any(Requests)} {Any(Codes)}",
            4 => $"delay {dice.Next(100, 3000)}",
            5 => $"http {Any(Calls)} fail 500",
            6 => $"http {Any(Calls)} slow {dice.Next(500, 8000)}",
            7 => $"http {Any(Calls)} garbage",
            8 => $"http {Any(Calls)} none",
            9 => $"mail {user} {Any(Mails)} {Any(["", "picture", "notice"])}",
            10 => "days 1",
            11 => $"hour {user} {dice.Next(1, 20)}",
            12 => $"services {Any(["503", "0"])}",
            13 => $"chips {user} {dice.Next(0, 3) * 30_000 + 700}",
            14 => $"cash {user} {dice.Next(0, 500)}",
            15 => dice.Next(2) == 0 ? $"hunt end {dice.Next(5, 200)}" : "hunt next",
            16 => $"finish {user} {Any(["won", "lost"])}",
            17 => $"login {user} legal",
            18 => "maintenance 1",
            19 => $"lend {user} {dice.Next(1, 12)} {dice.Next(5, 100)}",
            _ => $"level {user} {dice.Next(1, 20)}"
        };
        world.Server.Do(command);
        return command;
    }

    /// <summary>
    /// Both commands are sent whether or not Trigger has used them.
    /// </summary>
    public void Stop()
    {
        world.Server.Do("delay 0");
        world.Server.Do("services 0");
    }

    /// <summary>
    /// The list must not be empty. An entry that stands in it twice is drawn twice as often.
    /// </summary>
    string Any(string[] all) => all[dice.Next(all.Length)];
}
