using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>What is said at the seat. All seats take turns, so that quick bids can be read.</summary>
public partial class ProfileController
{
    const float Reading = 2; // seconds

    /// <param name="isConfirmed">1 for a bid, anything else is a pass.</param>
    public void ShowBidTooltip(int amount, RankRule rankRule, int isConfirmed) => Queue(() =>
    {
        if (isConfirmed == 1) tooltip.Say($"BID : {amount}", TableSigns.Of(rankRule));
        else tooltip.Say("PASS");
    });

    /// <param name="trump">As messages count it.</param>
    public void ShowTrumpTooltip(int trump)
    {
        Queue(() => tooltip.Say("TRUMP: ", TableSigns.Of(Trumps.ConvertIntegerToTrump(trump)), gameModel.isSolo ? TableSigns.Of(gameModel.currentRankRule) : null));
        actionQueueManager.AddInterval(ActionQueueType.PREGAME, Reading);
    }

    /// <summary>The own choice is seen anyway.</summary>
    /// <param name="then">Runs when it is said.</param>
    public void ShowChoosingTooltip(string text, Action? then = null) => Queue(() =>
    {
        if (viewPosition == ProfilePosition.BOTTOM) tooltip.Hide();
        else tooltip.Say(text);
        then?.Invoke();
    });

    public void ShowTextTooltip(string text)
    {
        actionQueueManager.AddInterval(ActionQueueType.PREGAME, Reading);
        Queue(() => tooltip.Say(text));
    }

    public void HideBidTooltip() => Queue(tooltip.Fall);

    public void ResetTooltip() => tooltip.Hide();

    void Queue(Action action) => actionQueueManager.AddAction(ActionQueueType.PREGAME, action);
}
