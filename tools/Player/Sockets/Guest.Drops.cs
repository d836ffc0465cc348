using Quellin.Protocol;

namespace Quellin.Player;

// The socket is cut, and the player comes back.
sealed partial class Guest
{
    readonly Random scissors = new(seed);
    readonly Dictionary<int, int> heard = [];
    bool isBehind;

    /// <summary>The line is cut after each kind of message, the less often the more of them there are.</summary>
    public bool HasBadLine { get; init; }

    /// <summary>After which messages, by their ids, and how many times.</summary>
    public Dictionary<int, int> Cuts { get; } = [];

    bool IsCutAfter(Response message)
    {
        int times = heard[message.command] = heard.GetValueOrDefault(message.command) + 1;
        if (scissors.Next(times + 3) > 1) return false;
        Cuts[message.command] = Cuts.GetValueOrDefault(message.command) + 1;
        return true;
    }

    /// <summary>Between games the seat is lost; in a game it has waited, and so has an open decision.</summary>
    async Task Return()
    {
        var (wasPlaying, wasAsked) = (board.IsRunning, IsAsked);
        line.Dispose();
        line = await Line.Open(ticket);
        var login = await line.Next<LoginResponse>();
        if (login.isReconnected != wasPlaying) purses.Forget(); // Meanwhile the game has ended, or the next one has begun.
        purses.Learn(own.User, login.user!.chips);
        if (!login.isReconnected) (table, IsAsked) = (null, false);
        else
        {
            isBehind = wasPlaying || !mode.IsPractice; // A practice keeps the seat between games, too.
            while (isBehind) await Hear();
            Complaint.Unless(IsAsked || !wasAsked);
        }
    }
}
