using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// Chooses the card that a computer player throws. It remembers all played cards and who couldn't follow suit, but doesn't know other
/// hands.
/// </summary>
sealed class CardStrategy(Round round, int seat)
{
    const int LongSuit = 4;
    const int LastTrumps = 2; // they are worth more when they beat another suit

    readonly Ranking ranking = round.Ranking;
    readonly List<int> trick = round.Trick;
    readonly List<int> hand = round.Hands[seat];

    /// <summary>The cards that others may have.</summary>
    readonly List<int> unseen = [.. round.Unseen(seat)];

    bool HasPartner => !round.Mode.IsSolo;
    int Partner => (seat + 2) % Table.Seats;
    bool IsLast => trick.Count == Table.Seats - 1;
    IEnumerable<int> Opponents => Enumerable.Range(0, Table.Seats).Where(other => other != seat && !(HasPartner && other == Partner));

    public int Choose(int[] allowed) => allowed.Length == 1 ? allowed[0] : trick.Count == 0 ? Lead() : Follow(allowed);

    int Lead()
    {
        if (Opponents.Any(MayHaveTrump) && DrawTrump() is { } trump) return trump;
        var plain = hand.Where(card => !IsTrump(card)).ToList();
        if (plain.Count == 0) return Lowest(hand);
        var sure = plain.Where(card => IsHighest(card) && !Opponents.Any(other => CanTrump(other, ranking.SuitOf(card)))).ToList();
        return sure.Count > 0 ? sure.MaxBy(ranking.Worth) : Lowest(plain.GroupBy(ranking.SuitOf).MaxBy(suit => suit.Count())!);
    }

    /// <summary>
    /// Takes the others' trumps, so that they can't beat high cards of other suits. This helps the side that won the bid, or a player with
    /// a long suit.
    /// </summary>
    int? DrawTrump()
    {
        var trumps = hand.Where(IsTrump).ToList();
        bool isStrong = round.Mode.Auction is null ? trumps.Count >= LongSuit : seat % round.Mode.Sides == round.Bidder % round.Mode.Sides;
        if (trumps.Count == 0 || !isStrong) return null;
        int highest = trumps.MaxBy(ranking.Worth);
        if (IsHighest(highest)) return highest;
        return trumps.Count > LastTrumps ? Lowest(trumps) : null;
    }

    int Follow(int[] allowed)
    {
        int best = ranking.Best(trick);
        bool isThird = trick.Count == 2;
        bool partnerWins = HasPartner && trick.Count >= 2 && trick[^2] == best;
        var winning = allowed.Where(card => ranking.Best(trick.Append(card)) == card).OrderBy(ranking.Worth).ToList();
        if (winning.Count == 0 || partnerWins && IsSafe(best)) return Lowest(allowed);
        if (winning.Exists(IsSafe)) return winning.First(IsSafe);
        return isThird && HasPartner ? winning[^1] : Lowest(allowed);
    }

    // With a partner, a card that nobody can beat any more is kept for a later trick. Trumps are still worth more.
    int Lowest(IEnumerable<int> cards) => cards.MinBy(card => (IsTrump(card), HasPartner && IsHighest(card), ranking.Worth(card)));

    /// <summary>True if nobody who plays later can beat the card, as far as the played cards show.</summary>
    bool IsSafe(int card)
    {
        if (IsLast) return true;
        var led = ranking.Led(trick.Append(card));
        for (int place = trick.Count + 1; place < Table.Seats; place++)
        {
            int other = (round.Leader + place) % Table.Seats;
            if (HasPartner && other == Partner) continue;
            var dangerous = round.Voids[other].Contains(led) ? ranking.Trump : led;
            bool isVoid = dangerous is Suits.NONE || round.Voids[other].Contains(dangerous);
            if (!isVoid && unseen.Exists(higher => ranking.SuitOf(higher) == dangerous && ranking.Worth(higher) > ranking.Worth(card)))
                return false;
        }
        return true;
    }

    bool IsTrump(int card) => ranking.Trump is not Suits.NONE && ranking.SuitOf(card) == ranking.Trump;

    // Without trumps a joker can't win.
    bool IsHighest(int card) => ranking.SuitOf(card) is not Suits.NONE
        && !unseen.Exists(other => ranking.SuitOf(other) == ranking.SuitOf(card) && ranking.Worth(other) > ranking.Worth(card));

    bool MayHaveTrump(int other) => !round.Voids[other].Contains(ranking.Trump) && unseen.Exists(IsTrump);

    bool CanTrump(int other, Suits suit) => round.Voids[other].Contains(suit) && MayHaveTrump(other);
}
