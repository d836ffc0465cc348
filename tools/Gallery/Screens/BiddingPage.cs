/*
 * Scripts two auctions by calling the screen's handlers and filling the model by hand. In both,
 * seat 0 is asked for a bid and 3 s later for the winner's choice: trump and then rank rule in the
 * team game, both at once in the solo game.
 */
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>Partners bid; the winner chooses the trump, or how high cards count without one.</summary>
sealed class BiddingPage() : GamePage("Bidding")
{
    public override float[] Moments => [2, 4, 6];

    protected override IEnumerator<Wait> Play()
    {
        Screen.OnBidReceived(1, 0, RankRule.NOTRUMP, 0, Nothing);
        Screen.OnBidReceived(2, 4, RankRule.UPTOWN, 1, Nothing);
        // The model takes over the bid of 4 from seat 2 before seat 0 is asked, so the question
        // meets a standing bid.
        Model.currentHighestBidAmount = 4;
        Model.currentRankRule = RankRule.UPTOWN;
        Model.currentBidWinnerPosition = 2;
        Screen.OnNextBidderReceived(0, 12, Nothing);
        yield return Wait.For(3);
        // Closes the open question before the next one is put.
        Screen.EndQuestion();
        Screen.OnChooseTrumpTimer(0, 12, Nothing);
        yield return Wait.For(2);
        Screen.EndQuestion();
        Screen.OnChooseRankRuleTimer(0, 12, Nothing);
    }
}

/// <summary>Each player bids for himself; the winner chooses trump and rank at once.</summary>
sealed class SoloBiddingPage() : GamePage("Solo bidding")
{
    public override float[] Moments => [2, 4, 6];

    protected override bool IsSolo => true;

    protected override IEnumerator<Wait> Play()
    {
        Model.currentHighestBidAmount = 3;
        Model.currentRankRule = RankRule.TRUMP_SOLO;
        Model.currentBidWinnerPosition = 2;
        Screen.OnNextBidderReceived(0, 15, Nothing);
        yield return Wait.For(3);
        Screen.EndQuestion();
        Screen.OnChooseTrumpAndRankRuleTimerReceived(0, 12, Nothing);
        yield return Wait.For(2);
        Screen.EndQuestion();
        Model.currentRankRule = RankRule.DOWNTOWN;
        // Seat 0, which was asked, is left out.
        foreach (int seat in new[] { 1, 2, 3 }) Screen.OnTrumpChoosen(seat, 1, Nothing);
    }
}
