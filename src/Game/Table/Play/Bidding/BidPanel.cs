/*
 * Offers amounts from 3 to 7 with three rules, and sends every selection to the server as well as
 * the final bid.
 */
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The bid panel for games with partners. The other players see what is selected before it is confirmed.</summary>
public sealed class BidPanel : AuctionPanel
{
    public BidPanel(CountDownTimer timer, PlayerBidSignal playerBid, IAudioManager audio, UserModel userModel) : base(
        270, timer, playerBid, audio, userModel,
        [3, 4, 5, 6, 7],
        [
            new(RankRule.NOTRUMP, "No trump", "without trump", Icon.NoTrump),
            new(RankRule.UPTOWN, "Uptown", "uptown", Icon.Uptown),
            new(RankRule.DOWNTOWN, "Downtown", "downtown", Icon.Downtown)
        ])
    {
        for (int i = 0; i < AmountButtons.Length; i++) AddInRow(AmountButtons[i], i, AmountButtons.Length, 58, 62);
        for (int i = 0; i < RuleButtons.Length; i++) AddInRow(RuleButtons[i], i, RuleButtons.Length, 132, 50);
    }

    /// <summary>
    /// Unlike the plain pass of the base class, this one carries what was selected at that moment.
    /// </summary>
    protected override MakeBidRequest Pass => new(0, (int)SelectedRule, SelectedAmount);

    protected override void OnSelected()
    {
        base.OnSelected();
        // Sent after each change, so it can be incomplete: an amount of 0 or the rule NOT_SELECTED
        // means that this half isn't chosen yet.
        Send(new(-1, (int)SelectedRule, SelectedAmount));
    }
}
