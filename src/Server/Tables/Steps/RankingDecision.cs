/*
 * Turns the winning bid into the ranking by which the round is played. After picks the subclass
 * from the bid's rule, the subclass turns its request into a Ranking, and the base class checks
 * that against the open ones and stores it. This must run after the bidding, which sets Bidder and
 * Rule, and before KittyDecision, whose default discards are sorted by the ranking.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The owner of the bid chooses what the bid has left open: the trump, whether low cards win, or both.</summary>
abstract class RankingDecision(Round round) : Decision<Ranking>(round, round.Bidder)
{
    /// <summary>
    /// Read on creation, while the round still has the rule of the bid; Take overwrites it.
    /// </summary>
    readonly Ranking[] open = Ranking.Under(round.Rule);

    public override double Pause => 2;

    /// <summary>The longest suit as trump, with high cards winning.</summary>
    protected override Ranking Usual => open.MaxBy(ranking => Hand.Count(card => ranking.SuitOf(card) == ranking.Trump));
    /// <summary>
    /// The kitty isn't in the hand yet, so only the dealt cards count.
    /// </summary>
    protected override Ranking Best => open.MaxBy(ranking => Strategy.Tricks(Hand, ranking));

    public static RankingDecision After(Round round) => round.Rule switch
    {
        RankRule.NOTRUMP => new DirectionDecision(round),
        RankRule.TRUMP_SOLO => new TrumpAndDirectionDecision(round),
        _ => new TrumpDecision(round),
    };

    protected override bool IsAllowed(Ranking ranking) => open.Contains(ranking);

    /// <summary>
    /// Choose has set Choice by now, so Rule gives the new direction. It replaces NOTRUMP or
    /// TRUMP_SOLO in the round, while Highest keeps the bid's own rule for scoring.
    /// </summary>
    protected override void Take(Ranking ranking) => (Round.Ranking, Round.Rule) = (ranking, Rule);

    protected RankRule Rule => Choice.IsLow ? RankRule.DOWNTOWN : RankRule.UPTOWN;
}

sealed class TrumpDecision(Round round) : RankingDecision(round)
{
    public override ServerGameState State => ServerGameState.CHOOSE_TRUMP;
    public override Response Ask(int listener, int seconds) => new ChooseTrumpTimerResponse { position = Seat, time = seconds };
    public override Response Tell(int seat) => new ChooseTrumpResponse { position = Seat, trump = Choice.TrumpCode };

    /// <summary>
    /// The direction comes from the bid: after DOWNTOWN only low rankings are open, and a high one
    /// would be replaced by Usual.
    /// </summary>
    public override bool Answer(Request request) => request is ChooseTrumpRequest choice
        && Choose(new(Trumps.ConvertIntegerToTrump(choice.trump), Round.Rule is RankRule.DOWNTOWN));
}

sealed class DirectionDecision(Round round) : RankingDecision(round)
{
    public override ServerGameState State => ServerGameState.CHOOSE_RANK_RULE;
    public override Response Ask(int listener, int seconds) => new ChooseRankRuleTimerResponse { position = Seat, time = seconds };
    public override Response Tell(int seat) => new ChooseRankRuleResponse { position = Seat, rankRule = (int)Rule };

    /// <summary>
    /// A number other than DOWNTOWN's means that high cards win.
    /// </summary>
    public override bool Answer(Request request) => request is ChooseRankRuleRequest choice
        && Choose(new(Suits.NONE, (RankRule)choice.rankRule is RankRule.DOWNTOWN));
}

sealed class TrumpAndDirectionDecision(Round round) : RankingDecision(round)
{
    public override ServerGameState State => ServerGameState.CHOOSE_TRUMP_AND_RANK_RULE;
    public override Response Ask(int listener, int seconds) => new ChooseTrumpAndRankRuleTimerResponse { position = Seat, time = seconds };
    public override Response Tell(int seat) => new ChooseTrumpAndRankRuleResponse { position = Seat, trump = Choice.TrumpCode, rankRule = (int)Rule };

    /// <summary>
    /// With another rule in the request, its trump is ignored too and Usual is taken.
    /// </summary>
    public override bool Answer(Request request) => request is ChooseTrumpAndRankRuleRequest choice && Choose((RankRule)choice.rankRule switch
    {
        RankRule.UPTOWN => new(Trumps.ConvertIntegerToTrump(choice.trump)),
        RankRule.DOWNTOWN => new(Trumps.ConvertIntegerToTrump(choice.trump), IsLow: true),
        _ => Usual,
    });
}
