using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>One thing that happens in a game. Clients show one after the other, so the server waits for them.</summary>
abstract class Step
{
    /// <summary>Seconds that the clients need to show it.</summary>
    public abstract double Pause { get; }

    /// <summary>What is said of it to a seat; <see cref="Table.Watching"/> for those who have none.</summary>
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
