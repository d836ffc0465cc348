using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>One event in a game. Clients show events one after the other, so the server waits for them.</summary>
abstract class Step
{
    /// <summary>Seconds that the clients need to show it.</summary>
    public abstract double Pause { get; }

    /// <summary>The message about this event for a seat, or for spectators if it is <see cref="Table.Watching"/>.</summary>
    public abstract Response Tell(int seat);
}

sealed class Deal(Round round, int game) : Step
{
    public override double Pause => 10;

    public override Response Tell(int seat) => new UpdatedUserHandResponse
    {
        hand = seat is Table.Watching ? [] : [.. round.Hands[seat]],
        round = round.Number,
        dealerPosition = round.Dealer,
        trump = round.Ranking.TrumpCode,
        gameId = game,
    };
}

sealed class TrickTaken(int winner) : Step
{
    public override double Pause => 1.3;
    public override Response Tell(int seat) => new TurnResultResponse { position = winner };
}

sealed class RoundEnd(RoundResult sheet) : Step
{
    public override double Pause => 8;
    public override Response Tell(int seat) => new RoundResultResponse { result = sheet };
}
