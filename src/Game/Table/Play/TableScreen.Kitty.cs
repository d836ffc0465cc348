namespace Quellin.Game;

/// <summary>The bid's winner takes the kitty and puts as many cards away.</summary>
public abstract partial class TableScreen
{
    const float KittyTime = 2, Picking = 0.9f, Discarding = 0.5f;

    KittyPanel KittyPanel => parts.Cards.KittyPanel;

    /// <param name="kittyCards">Only the one who gets them knows them.</param>
    public void OnChooseKittyTimer(int position, int[]? kittyCards, int time, Action onComplete)
    {
        seats.HideAllBidTooltipsExceptOne(View(position));
        if (IsForPlayer(position))
        {
            StopWaitingForAll(); // his time runs in the panel, which opens when he has the cards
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

    /// <param name="finalHand">What the chooser holds from now on. Others don't hear of it.</param>
    public void OnKittyCompleted(int position, int[]? finalHand, Action onComplete)
    {
        if (IsForPlayer(position)) Reach(TableMoment.KittyEnd);
        seats.HideAllBidTooltips();
        if (IsForPlayer(position) && finalHand != null) DiscardOwnKitty(finalHand);
        else parts.Steps.AddAction(ActionQueueType.INGAME, deal.OpponentDiscardKittyCards, Discarding);
        Step(() =>
        {
            if (!game.isSolo) seats.IncreaseTurnWins(View(position));
            StopWaitingFor(position);
        });
        if (game.IsUserPlayer()) Step(() => hand.ShowTrumpAnimation(game.currentTrump));
        Step(onComplete);
    }

    // Whatever the server has chosen meanwhile leaves by way of the panel, so that has to open first.
    void AskForKitty(int[] kittyCards, int time, Action onComplete)
    {
        bool isAnswered = false;
        question = () => isAnswered = true;
        deal.AddKittyCardsToHand(kittyCards, () =>
        {
            question = onComplete;
            ShowKittyPanel(time, onComplete);
            if (isAnswered) EndQuestion();
        });
    }

    // What the player hasn't chosen himself joins the rest first.
    void DiscardOwnKitty(int[] finalHand)
    {
        foreach (int id in game.DiscardedKittyCards) header.CardsPanel.PlayCard(new(id));
        var rest = hand.GetAllCardsInCardsContainer().Where(card => !card.isInKittyPanel && !finalHand.Contains(card.model.Index)).ToList();
        foreach (var card in rest) KittyPanel.AddCardToKittyPanel(card, animated: true, autoSelected: true);
        if (rest.Count > 0) parts.Steps.AddInterval(ActionQueueType.INGAME, Picking);
        parts.Steps.AddAction(ActionQueueType.INGAME, () =>
        {
            HideKittyPanel();
            deal.DiscardKittyCardsWithAnimation(finalHand);
        }, Discarding);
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
