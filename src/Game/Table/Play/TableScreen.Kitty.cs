namespace Quellin.Game;

/// <summary>The bid's winner takes the kitty and discards as many cards.</summary>
public abstract partial class TableScreen
{
    const float KittyTime = 2, SelectSeconds = 0.9f, DiscardSeconds = 0.5f;

    KittyPanel KittyPanel => parts.Cards.KittyPanel;

    /// <param name="kittyCards">Null for everybody but the player who gets them.</param>
    public void OnChooseKittyTimer(int position, int[]? kittyCards, int time, Action onComplete)
    {
        seats.HideAllBidTooltipsExceptOne(View(position));
        if (IsForPlayer(position))
        {
            StopWaitingForAll(); // his time is shown in the panel, which opens when he has the cards
            seats.StartProfileGlow(View(position));
            AskForKitty(kittyCards ?? [], time, onComplete);
        }
        else
        {
            Step(() => ShowOthersKitty(position, time));
            parts.Steps.AddInterval(ActionQueueType.INGAME, KittyTime);
            Step(onComplete);
        }
        if (game.isSolo) ShowBid();
    }

    /// <param name="finalHand">The hand that the bid's winner keeps. Null for the other players.</param>
    public void OnKittyCompleted(int position, int[]? finalHand, Action onComplete)
    {
        if (IsForPlayer(position)) Reach(TableMoment.KittyEnd);
        seats.HideAllBidTooltips();
        if (IsForPlayer(position) && finalHand != null) DiscardOwnKitty(finalHand);
        else parts.Steps.AddAction(ActionQueueType.INGAME, deal.OpponentDiscardKittyCards, DiscardSeconds);
        Step(() =>
        {
            if (!game.isSolo) seats.IncreaseTurnWins(View(position));
            StopWaitingFor(position);
        });
        if (game.IsUserPlayer()) Step(() => hand.ShowTrumpAnimation(game.currentTrump));
        Step(onComplete);
    }

    // The server may choose while the cards are still moving. The panel opens nevertheless, because the discarded cards leave from there.
    void AskForKitty(int[] kittyCards, int time, Action onComplete)
    {
        bool isAnswered = false;
        onAnswered = () => isAnswered = true;
        deal.AddKittyCardsToHand(kittyCards, () =>
        {
            onAnswered = onComplete;
            ShowKittyPanel(time, onComplete);
            if (isAnswered) EndQuestion();
        });
    }

    // Cards that the server has chosen for the player are moved into the panel first, so that all leave together.
    void DiscardOwnKitty(int[] finalHand)
    {
        KittyPanel.Touchable = false; // "Discard" would wait for an answer that never comes
        foreach (int id in game.DiscardedKittyCards) header.CardsPanel.PlayCard(new(id));
        var rest = hand.GetAllCardsInCardsContainer().Where(card => !card.isInKittyPanel && !finalHand.Contains(card.model.Index)).ToList();
        foreach (var card in rest) KittyPanel.AddCardToKittyPanel(card, animated: true, autoSelected: true);
        if (rest.Count > 0) parts.Steps.AddInterval(ActionQueueType.INGAME, SelectSeconds);
        parts.Steps.AddAction(ActionQueueType.INGAME, () =>
        {
            HideKittyPanel();
            deal.DiscardKittyCardsWithAnimation(finalHand);
        }, DiscardSeconds);
    }

    void ShowOthersKitty(int position, int time)
    {
        seats.ShowChoosingKittyCardsTooltip(View(position));
        WaitFor(position, time);
        deal.DealKittyCardsToOpponent(View(position));
    }

    void ShowKittyPanel(int seconds, Action? onComplete)
    {
        KittyPanel.Show(seconds, onComplete);
        KittyPanel.ShowBid(game.currentHighestBidAmount, game.currentBidRankRule);
        hand.SetState(HandState.KITTY);
        Reach(TableMoment.KittyStart);
    }

    void HideKittyPanel()
    {
        KittyPanel.Hide();
        hand.SetState(HandState.GAME);
    }
}
