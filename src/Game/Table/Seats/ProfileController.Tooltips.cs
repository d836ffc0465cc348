using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The speech bubble of a seat. All seats share one queue, so that each of several quick bids can be read.</summary>
public partial class ProfileController
{
    const float ReadingSeconds = 2;

    /// <param name="isConfirmed">1 for a bid, anything else for a pass.</param>
    public void ShowBidTooltip(int amount, RankRule rankRule, int isConfirmed) => Queue(() =>
    {
        if (isConfirmed == 1) tooltip.Say($"BID : {amount}", TableSigns.Of(rankRule));
        else tooltip.Say("PASS");
    });

    /// <param name="trump">The trump's number in messages.</param>
    public void ShowTrumpTooltip(int trump)
    {
        Queue(() =>
        {
            var rule = gameModel.isSolo ? TableSigns.Of(gameModel.currentRankRule) : null;
            tooltip.Say("TRUMP: ", TableSigns.Of(Trumps.ConvertIntegerToTrump(trump)), rule);
        });
        actionQueueManager.AddInterval(ActionQueueType.PREGAME, ReadingSeconds);
    }

    /// <summary>Isn't shown at the player's own seat: he sees his choice anyway.</summary>
    /// <param name="then">Runs when the text was shown.</param>
    public void ShowChoosingTooltip(string text, Action? then = null) => Queue(() =>
    {
        if (viewPosition == ProfilePosition.BOTTOM) tooltip.Hide();
        else tooltip.Say(text);
        then?.Invoke();
    });

    public void ShowTextTooltip(string text)
    {
        actionQueueManager.AddInterval(ActionQueueType.PREGAME, ReadingSeconds);
        Queue(() => tooltip.Say(text));
    }

    public void HideBidTooltip() => Queue(tooltip.FadeOut);

    public void ResetTooltip() => tooltip.Hide();

    void Queue(Action action) => actionQueueManager.AddAction(ActionQueueType.PREGAME, action);
}
