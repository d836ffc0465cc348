/*
 * Checks after a trick whether the round is already settled and, if so, carries the message that
 * shows the remaining hands. Round.Play calls Of once the trick's winner is Leader and has the
 * book; a result other than null stops the tricks.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Ends a round early when the remaining cards can't change its result.</summary>
sealed class EarlyEnd : Step
{
    const int FewestTricks = 2;

    readonly FastGameEndResponse message;

    EarlyEnd(Round round, FastGameEndCase reason, int winner) => message = new()
    {
        caseID = (int)reason,
        hands = [.. round.Hands.Select((hand, seat) => new FastGameEndHand { position = seat, cards = [.. hand] })],
        winnerTeam = winner % round.Mode.Sides,
        winnerBooksTotal = round.BooksOf(winner % round.Mode.Sides),
        winnerUserPosition = winner,
    };

    public override double Pause => 7;
    public override Response Tell(int seat) => message;

    /// <returns>Null if the round must continue after this trick. Only games with partners and bids can end early.</returns>
    public static EarlyEnd? Of(Round round)
    {
        int left = round.Hands[round.Leader].Count;
        if (round.Mode.IsSolo || round.Highest is not { } bid || left < FewestTricks) return null;
        // A trick left adds one book at most. A bid of 4 with a par of 6 needs 10, so 5 books and
        // 4 cards left end the round.
        if (round.BooksOf(round.Bidder % round.Mode.Sides) + left < bid.Amount + round.Mode.Par)
            return new(round, FastGameEndCase.Lost, (round.Bidder + 1) % Table.Seats);
        if (!LeaderTakesAll(round)) return null;
        // Comes before the constructor, which reads the books for the message.
        round.Books[round.Leader] += left;
        return new(round, FastGameEndCase.TookAllTrics, round.Leader);
    }

    static bool LeaderTakesAll(Round round)
    {
        var others = round.Hands.Where(hand => hand != round.Hands[round.Leader]).SelectMany(hand => hand).ToList();
        // Tries each card of the leader, as the one led, against each card elsewhere, the
        // partner's included.
        return round.Hands[round.Leader].TrueForAll(card => others.TrueForAll(other => round.Ranking.Best([card, other]) == card));
    }
}
