using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The choices of computer players before the first trick. They know only what a person at their seat would.</summary>
static class Strategy
{
    /// <summary>The number of tricks that the kitty and a partner are expected to add.</summary>
    const double KittysHelp = 0.5, PartnersHelp = 4.5, PartnersHelpWithoutTrump = 3.5;

    const int Queen = 11, King = 12, Ace = 13, LongSuit = 4;

    /// <summary>The number of tricks that the hand is expected to take by itself.</summary>
    public static double Tricks(IEnumerable<int> hand, Ranking ranking) => hand.GroupBy(ranking.SuitOf).Sum(suit =>
        suit.Key is Suits.NONE ? 0
        : suit.Key == ranking.Trump ? suit.Count(card => ranking.Height(card) >= Queen) + Math.Max(0, suit.Count() - LongSuit)
        : ranking.Trump is Suits.NONE ? suit.Count(card => ranking.Height(card) >= King) + Math.Max(0, suit.Count() - LongSuit)
        : suit.Sum(card => ranking.Height(card) switch { Ace => 1, King => 0.5, _ => 0 }));

    /// <summary>The best bid for the hand, or null if it doesn't beat the others.</summary>
    public static Bid? Bid(IReadOnlyCollection<int> hand, Mode mode, Auction auction, Bid? highest)
    {
        Bid? best = null;
        foreach (var rule in auction.Rules)
        {
            double help = mode.IsSolo ? KittysHelp : rule is RankRule.NOTRUMP ? PartnersHelpWithoutTrump : PartnersHelp;
            double tricks = Ranking.Under(rule).Max(ranking => Tricks(hand, ranking)) + help;
            var bid = new Bid(Math.Min((int)tricks - mode.Par, auction.Highest), rule);
            if (auction.Allows(bid, best ?? highest)) best = bid;
        }
        return best;
    }

    /// <summary>Chooses the cards to discard: it keeps trumps and aces, and empties the shortest suits, lowest cards first.</summary>
    public static int[] PutAway(IReadOnlyCollection<int> hand, Ranking ranking, int count)
    {
        var lengths = hand.CountBy(ranking.SuitOf).ToDictionary();
        return [.. hand.OrderBy(Keeps).ThenBy(card => lengths[ranking.SuitOf(card)]).ThenBy(ranking.Worth).Take(count)];

        bool Keeps(int card) => ranking.SuitOf(card) is not Suits.NONE && (ranking.SuitOf(card) == ranking.Trump || ranking.Height(card) == Ace);
    }
}
