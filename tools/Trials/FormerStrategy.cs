/*
 * Answers a computer player's decision from its hand and the state of the round, keeping nothing
 * between calls. Decide branches on the kind of decision: bids and rankings both rest on the
 * estimate in Tricks, while Card compares worth within the trick and hands over to Lead when the
 * trick is empty. The answer goes back through the decision itself.
 */
using Quellin.Protocol;
using Quellin.Server;

namespace Quellin.Trials;

/// <summary>The earlier strategy of the computer players, to which the current one is compared.</summary>
static class FormerStrategy
{
    const double Help = 0.5, PartnersHelp = 3.5;
    const int Queen = 11, King = 12, Ace = 13, LongSuit = 4;

    public static void Decide(Round round, Decision decision)
    {
        var hand = round.Hands[decision.Seat];
        // A bid decision for which Bid finds nothing fails its when clause and falls through to
        // null, which leads to RunOut below.
        Request? answer = decision switch
        {
            BidDecision when Bid(hand, round.Mode, round.Highest) is { } bid => new MakeBidRequest(1, (int)bid.Rule, bid.Amount),
            RankingDecision => Choice(round.Rule, Ranking.Under(round.Rule).MaxBy(ranking => Tricks(hand, ranking))),
            CardDecision turn => new ThrowCardRequest(Card(round, turn.Seat, turn.Allowed), round.TrickNumber),
            _ => null,
        };
        if (answer is null) decision.RunOut();
        else decision.Answer(answer);
    }

    static Request Choice(RankRule rule, Ranking ranking)
    {
        int direction = (int)(ranking.IsLow ? RankRule.DOWNTOWN : RankRule.UPTOWN);
        return rule switch
        {
            RankRule.NOTRUMP => new ChooseRankRuleRequest(direction),
            RankRule.TRUMP_SOLO => new ChooseTrumpAndRankRuleRequest(direction, ranking.TrumpCode),
            _ => new ChooseTrumpRequest(ranking.TrumpCode),
        };
    }

    /// <summary>
    /// Six trumps, two of them Queen or higher, count 2 + (6 - 4) = 4. Beside a trump suit, other
    /// suits get no bonus for length.
    /// </summary>
    static double Tricks(IEnumerable<int> hand, Ranking ranking) => hand.GroupBy(ranking.SuitOf).Sum(suit =>
        suit.Key is Suits.NONE ? 0
        : suit.Key == ranking.Trump ? suit.Count(card => ranking.Height(card) >= Queen) + Math.Max(0, suit.Count() - LongSuit)
        : ranking.Trump is Suits.NONE ? suit.Count(card => ranking.Height(card) >= King) + Math.Max(0, suit.Count() - LongSuit)
        : suit.Sum(card => ranking.Height(card) switch { Ace => 1, King => 0.5, _ => 0 }));

    static Bid? Bid(IReadOnlyCollection<int> hand, Mode mode, Bid? highest)
    {
        var auction = mode.Auction!;
        Bid? best = null;
        foreach (var rule in auction.Rules)
        {
            // With a partner, an estimate of 4 becomes 7.5, which the cast cuts to 7 before Par is
            // subtracted.
            double tricks = Ranking.Under(rule).Max(ranking => Tricks(hand, ranking)) + (mode.IsSolo ? Help : PartnersHelp);
            var bid = new Bid(Math.Min((int)tricks - mode.Par, auction.Highest), rule);
            // A later rule replaces an earlier one only if the auction allows its bid over that
            // one; null remains if no bid is allowed.
            if (auction.Allows(bid, best ?? highest)) best = bid;
        }
        return best;
    }

    static int Card(Round round, int seat, int[] allowed)
    {
        var ranking = round.Ranking;
        var trick = round.Trick;
        if (trick.Count == 0) return Lead(round, seat, allowed);
        // The partner's card lies two back, and the count is checked first because a shorter trick
        // has no such index.
        bool partnerWins = !round.Mode.IsSolo && trick.Count >= 2 && trick[^2] == ranking.Best(trick);
        var winning = allowed.Where(card => ranking.Best(trick.Append(card)) == card).ToList();
        if (partnerWins || winning.Count == 0) return allowed.MinBy(ranking.Worth);
        // Nobody can beat the last card of a trick, so the cheapest winner is enough there;
        // earlier seats play their strongest.
        return trick.Count == round.Hands.Length - 1 ? winning.MinBy(ranking.Worth) : winning.MaxBy(ranking.Worth);
    }

    static int Lead(Round round, int seat, int[] hand)
    {
        var ranking = round.Ranking;
        var highest = round.Unseen(seat).GroupBy(ranking.SuitOf).ToDictionary(suit => suit.Key, suit => suit.Max(ranking.Worth));
        // A suit with no unseen cards is missing from the dictionary and counts as zero, so any
        // card of positive worth in it is sure.
        var sure = hand.Where(card => ranking.Worth(card) > highest.GetValueOrDefault(ranking.SuitOf(card))).ToList();
        return sure.Count > 0 ? sure.MaxBy(ranking.Worth) : hand.MinBy(ranking.Worth);
    }
}
