/*
 * Supplies the amounts 1 to 12 and two rules to AuctionPanel and lays them out; bidding and
 * passing work as in the base class.
 */
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The bid panel for games without partners.</summary>
public sealed class SoloBidPanel : AuctionPanel
{
    const int InRow = 6;

    public SoloBidPanel(CountDownTimer timer, PlayerBidSignal playerBid, IAudioManager audio, UserModel userModel) : base(
        296, timer, playerBid, audio, userModel,
        [.. Enumerable.Range(1, 2 * InRow)],
        [
            new(RankRule.TRUMP_SOLO, "Trump", "with trump", Icon.Spades),
            new(RankRule.NOTRUMP, "No trump", "without trump", Icon.NoTrump)
        ])
    {
        // Index 7, the amount 8, lands in column 1 of the second row. The rows start at 58 and
        // 114, which leaves 8 between keys 48 high.
        for (int i = 0; i < AmountButtons.Length; i++) AddInRow(AmountButtons[i], i % InRow, InRow, i < InRow ? 58 : 114, 48);
        for (int i = 0; i < RuleButtons.Length; i++) AddInRow(RuleButtons[i], i, RuleButtons.Length, 170, 46);
    }
}
