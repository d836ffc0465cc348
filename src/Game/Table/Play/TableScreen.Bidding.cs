/*
 * Shows the questions and answers that settle a round's bid, trump and rank rule. Each handler
 * gets an onComplete that ends its task. If another seat has to choose, it runs at once; if the
 * player has to, it goes to a panel and is also kept in onAnswered, so that EndQuestion can end
 * the task when the server already has an answer. Most values shown are read from the game model,
 * which must be up to date before a handler runs. Positions are the server's seats, and View
 * converts them for the seat views.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The bidding: bids, trump and rank rule.</summary>
public abstract partial class TableScreen
{
    const int HighestBid = 7, HighestSoloBid = 12;

    /// <summary>
    /// The routine that opens the bid panel, kept so that an answer can stop it before it does.
    /// </summary>
    Routine? delayedBidPanel;
    Action? onAnswered; // ends the task that asks the player

    AuctionPanel Auction => game.isSolo ? parts.SoloBidPanel : parts.BidPanel;

    /// <summary>
    /// HideChoices closes only the panels listed here, so a panel for a new question must be added.
    /// </summary>
    ChoicePanel[] ChoicePanels => [parts.BidPanel, parts.SoloBidPanel, parts.TrumpPanel, parts.RankRulePanel, parts.TrumpAndRankRulePanel];

    /// <summary>Closes the open question, because the server has an answer from the player or has chosen for him.</summary>
    public void EndQuestion()
    {
        HideChoices();
        // The field is cleared before the call, because the callback may lead to the next
        // question, which stores its own. A second call finds null and does nothing.
        var tell = onAnswered;
        onAnswered = null;
        tell?.Invoke();
    }

    public void OnNextBidderReceived(int position, int seconds, Action onComplete)
    {
        Reach(TableMoment.DealEnd);
        // The delay is taken off the panel's time, so that the panel and the countdown at the seat
        // end together: of 15 seconds, 1 passes before the panel opens and 14 remain on it.
        int delay = Utils.IsPlayerBeforeMe(OwnSeat, game.dealerPosition) ? 0 : 1;
        WaitFor(position, seconds);
        ShowTask(position, $"Choose your bid {NameOf(position)}");
        if (IsForPlayer(position)) AskForBid(seconds - delay, delay, onComplete);
        else onComplete();
    }

    /// <param name="isConfirmed">1 for a bid, 0 for a pass, -1 for a bid that is only selected.</param>
    public void OnBidReceived(int position, int bidAmount, RankRule rankRule, int isConfirmed, Action onComplete)
    {
        // A bid that is only selected leaves the countdown running and shows no tooltip, because
        // the player may still change it.
        if (isConfirmed != -1)
        {
            if (IsForPlayer(position)) Reach(TableMoment.BidEnd);
            StopWaitingFor(position);
            seats.ShowBidTooltip(View(position), bidAmount, rankRule, isConfirmed);
        }
        if (position != OwnSeat) Play(bidAmount != 0 ? "Bid" : "Pass");
        onComplete();
    }

    public void OnChooseTrumpTimer(int position, int time, Action onComplete)
    {
        ShowBidWinner(position);
        WaitFor(position, time);
        seats.ShowChoosingTrumpTooltip(View(position));
        if (IsForPlayer(position)) AskForTrump(time, onComplete);
        else onComplete();
    }

    /// <param name="trump">The trump's number in messages; -1 for none.</param>
    public void OnTrumpChoosen(int position, int trump, Action onComplete)
    {
        if (IsForPlayer(position) && trump >= 0) Reach(TableMoment.TrumpEnd);
        StopWaitingFor(position);
        seats.ShowTrumpTooltip(View(position), trump);
        // The hand and ShowTrump follow the trump in the game model, not the parameter, so the
        // model must have the choice by now.
        hand.ReorderHand(animate: true);
        ShowTrump();
        onComplete();
    }

    public void OnChooseRankRuleTimer(int position, int time, Action onComplete)
    {
        ShowBidWinner(position);
        WaitFor(position, time);
        if (IsForPlayer(position)) AskForRankRule(time, onComplete);
        else
        {
            // Only other seats get this tooltip; the player has the panel instead.
            seats.ShowChoosingRankTooltip(View(position));
            onComplete();
        }
    }

    public void OnChooseTrumpAndRankRuleTimerReceived(int position, int time, Action onComplete)
    {
        ShowBidWinner(position);
        WaitFor(position, time);
        seats.ShowChoosingTrumpTooltip(View(position));
        if (IsForPlayer(position)) AskForTrumpAndRankRule(time, onComplete);
        else onComplete();
    }

    void AskForBid(int seconds, float delay, Action? onComplete)
    {
        // In a game with partners, a bid of 7 without trump ends the task at once, while 7 with
        // another rule still opens the panel.
        int highest = game.isSolo ? HighestSoloBid : HighestBid;
        // nobody can outbid this
        if (game.currentHighestBidAmount == highest && game.currentRankRule == RankRule.NOTRUMP) onComplete?.Invoke();
        else
        {
            // Stored before the delay, so an answer that comes before the panel opens can still
            // end the task.
            onAnswered = onComplete;
            delayedBidPanel = Run(ShowBidPanel(seconds, delay, onComplete));
        }
    }

    /// <summary>
    /// The alert and BidStart wait for the delay too, so they come with the panel and not with the
    /// message.
    /// </summary>
    IEnumerator<Wait> ShowBidPanel(int seconds, float delay, Action? onComplete)
    {
        if (delay > 0) yield return Wait.For(delay);
        AlertPlayer();
        Auction.Show(seconds, game.currentRankRule, game.currentHighestBidAmount, game.dealerPosition == OwnSeat, onComplete);
        Reach(TableMoment.BidStart);
    }

    /// <summary>
    /// The callback is stored before the panel opens, as in the two methods below, so that
    /// EndQuestion can run it at any time from then on.
    /// </summary>
    void AskForTrump(int time, Action? onComplete)
    {
        onAnswered = onComplete;
        AlertPlayer();
        parts.TrumpPanel.Show(time, onComplete);
        Reach(TableMoment.TrumpStart);
    }

    void AskForRankRule(int time, Action? onComplete)
    {
        onAnswered = onComplete;
        parts.RankRulePanel.Show(time, onComplete);
        Reach(TableMoment.RankStart);
    }

    void AskForTrumpAndRankRule(int time, Action? onComplete)
    {
        onAnswered = onComplete;
        parts.TrumpAndRankRulePanel.Show(time, onComplete);
    }

    void HideChoices()
    {
        // Without this, a bid panel still in its delay would open after the question has been
        // answered.
        delayedBidPanel?.Stop();
        foreach (var panel in ChoicePanels) panel.Hide();
    }

    // A panel covers the kitty and the text on the felt, so both are hidden. When it closes, the text is out of date.
    void Cover(bool covered)
    {
        if (covered) deal.HideDummyDeck();
        else
        {
            deal.ShowDummyDeck();
            seats.gameTableInfoController.HideText();
        }
        // The old text is gone by now, but the label must become visible again for the next one.
        seats.gameTableInfoController.FadeTo(covered ? 0 : 1, 0.3f);
        parts.PopupToggle.Dispatch(covered);
    }

    // The player sees his own task on a panel.
    void ShowTask(int seat, string text)
    {
        if (IsForPlayer(seat)) seats.gameTableInfoController.HideText();
        else seats.SetTableInfoText(text);
    }

    /// <summary>
    /// The setting affects only the stage's alert; the sound is played either way.
    /// </summary>
    void AlertPlayer()
    {
        Play("Bid");
        if (parts.Settings.Vibration) Stage!.Alert();
    }

    /// <summary>
    /// Each question after the bidding starts with this. The header gets the rank rule without a
    /// trump, because none has been chosen yet.
    /// </summary>
    void ShowBidWinner(int chooser)
    {
        seats.HideAllBidTooltipsExceptOne(View(chooser));
        seats.gameTableInfoController.Reset();
        Play("Bid winner");
        ShowBid();
        header.SetTrump(null, game.currentRankRule);
    }

    void ShowBid()
    {
        // A negative winner, such as -1, means that there is no bid to show; seat 0 counts as a
        // winner.
        if (game.currentBidWinnerPosition is >= 0 and var winner)
            seats.ActivateBidIndicator(View(winner), game.currentHighestBidAmount, game.currentBidRankRule);
    }

    void ShowTrump()
    {
        seats.SetTableTrumpAndRankRule(Trumps.ConvertTrumpToInteger(game.currentTrump), game.currentRankRule);
        header.SetTrump(game.currentTrump, game.currentRankRule);
    }

    void ForgetTrump()
    {
        seats.gameTableInfoController.Reset();
        header.SetTrump(null);
    }

    void StopWaitingForAll()
    {
        seats.StopAllProfileCountdownAnimations();
        seats.StopAllProfileGlows();
    }

    /// <summary>
    /// Stops the other seats first, so that only one seat counts down and glows.
    /// </summary>
    void WaitFor(int position, int seconds)
    {
        StopWaitingForAll();
        seats.StartProfileCountdownAnimation(View(position), seconds);
        seats.StartProfileGlow(View(position));
    }

    /// <summary>
    /// Leaves other seats alone, so an answer from one seat doesn't end the countdown of another.
    /// </summary>
    void StopWaitingFor(int position)
    {
        seats.StopProfileCountdownAnimation(View(position));
        seats.StopProfileGlow(View(position));
    }

    string NameOf(int position) => game.GetUserFromPosition(position) is { } user ? user.ShortName() : "";
}
