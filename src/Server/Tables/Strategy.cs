using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>How computer players think. It sees what a person at their seat would.</summary>
static class Strategy
{
    /// <summary>What the kitty and a partner should add to a hand.</summary>
    const double Help = 0.5, PartnersHelp = 3.5;

    const int Queen = 11, King = 12, Ace = 13, LongSuit = 4;

    /// <summary>How many tricks the hand should take by itself.</summary>
    public static double Tricks(IEnumerable<int> hand, Ranking ranking) => hand.GroupBy(ranking.SuitOf).Sum(suit =>
        suit.Key is Suits.NONE ? 0
        : suit.Key == ranking.Trump ? suit.Count(card => ranking.Height(card) >= Queen) + Math.Max(0, suit.Count() - LongSuit)
        : ranking.Trump is Suits.NONE ? suit.Count(card => ranking.Height(card) >= King) + Math.Max(0, suit.Count() - LongSuit)
        : suit.Sum(card => ranking.Height(card) switch { Ace => 1, King => 0.5, _ => 0 }));

    /// <summary>The best that the hand is good for; nothing when that doesn't beat the others.</summary>
    public static Bid? Bid(IReadOnlyCollection<int> hand, Mode mode, Auction auction, Bid? highest)
    {
        Bid? best = null;
        foreach (var rule in auction.Rules)
        {
            double tricks = Ranking.Under(rule).Max(ranking => Tricks(hand, ranking)) + (mode.IsSolo ? Help : PartnersHelp);
            var bid = new Bid(Math.Min((int)tricks - mode.Par, auction.Highest), rule);
            if (auction.Allows(bid, best ?? highest)) best = bid;
        }
        return best;
    }

    public static int Card(Round round, int seat, int[] allowed)
    {
        var (ranking, trick) = (round.Ranking, round.Trick);
        if (trick.Count == 0) return Lead(round, seat, allowed);
        if (!round.Mode.IsSolo && trick.Count >= 2 && trick[^2] == ranking.Best(trick)) return allowed.MinBy(ranking.Worth);
        var winning = allowed.Where(card => ranking.Best(trick.Append(card)) == card).ToList();
        return winning.Count == 0 ? allowed.MinBy(ranking.Worth)
            : trick.Count == Table.Seats - 1 ? winning.MinBy(ranking.Worth)
            : winning.MaxBy(ranking.Worth);
    }

    /// <summary>A card that is the highest left of its suit, else the lowest.</summary>
    static int Lead(Round round, int seat, int[] hand)
    {
        var ranking = round.Ranking;
        var highest = round.Unseen(seat).GroupBy(ranking.SuitOf).ToDictionary(suit => suit.Key, suit => suit.Max(ranking.Worth));
        var sure = hand.Where(card => ranking.Worth(card) > highest.GetValueOrDefault(ranking.SuitOf(card))).ToList();
        return sure.Count > 0 ? sure.MaxBy(ranking.Worth) : hand.MinBy(ranking.Worth);
    }
}
