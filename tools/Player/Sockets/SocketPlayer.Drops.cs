using Quellin.Protocol;

namespace Quellin.Player;

// Cuts the connection and comes back.
sealed partial class SocketPlayer
{
    readonly Random cutRandom = new(seed);
    readonly Dictionary<int, int> received = [];
    bool isBehind;

    /// <summary>The connection is cut after every kind of message. Frequent messages have a lower chance, so that games still end.</summary>
    public bool DropsConnection { get; init; }

    /// <summary>The number of cuts after each message, by command.</summary>
    public Dictionary<int, int> Cuts { get; } = [];

    bool IsCutAfter(Response message)
    {
        int times = received.GetValueOrDefault(message.command) + 1;
        received[message.command] = times;
        if (cutRandom.Next(times + 3) > 1) return false;
        Cuts[message.command] = Cuts.GetValueOrDefault(message.command) + 1;
        return true;
    }

    /// <summary>During a game the server must have kept the seat and an open decision. Between games the seat is lost.</summary>
    async Task Reconnect()
    {
        bool wasPlaying = board.IsRunning, wasAsked = IsAsked;
        connection.Dispose();
        connection = await GameConnection.Open(ticket);
        var login = await connection.Next<LoginResponse>();
        if (login.isReconnected != wasPlaying) balances.Forget(); // The game has ended in the meantime, or the next one has begun.
        balances.Update(own.User, login.user!.chips);
        if (!login.isReconnected)
        {
            table = null;
            IsAsked = false;
        }
        else
        {
            if (mode.IsPractice) await connection.Send(new ContinuePracticeRequest()); // the result may have been lost
            isBehind = wasPlaying || !mode.IsPractice; // Practice tables keep the seat between games, too.
            while (isBehind) await Receive();
            RuleException.Require(IsAsked || !wasAsked);
        }
    }
}
