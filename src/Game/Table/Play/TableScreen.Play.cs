namespace Quellin.Game;

/// <summary>The deal and the tricks.</summary>
public abstract partial class TableScreen
{
    public void OnUserHandUpdated(int dealerPosition, int[] cards, int round, Action onComplete)
    {
        hand.Reset();
        seats.SetAllProfileWingsAnimation(false);
        seats.SetAllProfileWingsSpreadable(true);
        parts.DealerToken.ActivateToken(View(dealerPosition));
        if (round == 1) Play("Game start");
        deal.ShowDummyDeck();
        deal.StartShuffle(View(dealerPosition), cards, game.GetGameType(), onComplete);
        header.CardsPanel.Reset();
        seats.ResetAllTurnWinCounts();
        seats.ActivateAllTurnWins(0);
        if (round == 1) ForEachSeat(seat => seats.UpdateProfileChips(seat, animate: true));
        if (game.IsPlain) ShowTrump();
        else ForgetTrump();
        parts.ChallengePanel.Close();
    }

    public void OnPlayNextUser(int position, int time, int[]? possibleCards)
    {
        if (IsForPlayer(position)) hand.SetAllowedCards(possibleCards);
        Step(() =>
        {
            WaitFor(position, time);
            if (IsForPlayer(position)) AlertPlayer();
        });
    }

    /// <summary>The player's own card has left his hand already.</summary>
    public void OnCardThrown(int position, int cardId, Action onComplete)
    {
        if (position == OwnSeat) onComplete();
        else if (deck.FindCardByIndex(cardId) is { } card) pile.ThrowCardToPile(card, View(position), animate: true, onComplete);
        else onComplete();
        header.CardsPanel.PlayCard(new(cardId));
        Step(() =>
        {
            StopWaitingFor(position);
            SetLast4Card(position, cardId);
        });
    }

    /// <summary>The server has played for the player.</summary>
    public void OnServerAutoPlay(int cardId, Action onComplete)
    {
        if (game.IsUserSpectator()) hand.HandleSpectatorCardThrowAnimation(cardId, animate: true, onComplete);
        else if (pile.GetCardFromPile(cardId) != null) onComplete();
        else hand.HandleCardThrowAnimationByCardId(cardId, animate: true, onComplete);
        hand.SetAllCardsClickable();
    }

    /// <summary>The server has played another card than the player: his own one comes back.</summary>
    public void OnServerAutoPlayWithRollback(int thrownCardId, int serverCardId, Action onComplete)
    {
        if (pile.RemoveCardFromPile(thrownCardId) is { } card) hand.AddCardToHand(card, isKitty: false);
        hand.HandleCardThrowAnimationByCardId(serverCardId, animate: true, onComplete);
        hand.ReorderHand(animate: true);
    }

    public void OnTurnResult(int position, Action onComplete)
    {
        pile.MoveCardsToWinner(View(position), animate: true, onComplete);
        Step(() =>
        {
            header.CardsPanel.SetCards(game.last4Cards, animate: true);
            seats.IncreaseTurnWins(View(position));
        });
    }

    void SetLast4Card(int position, int cardId) => game.last4Cards[View(position)] = new CardModel(cardId) is { Rank: not Ranks.NONE } card ? card : null;

    static void ForEachSeat(Action<int> action)
    {
        for (int seat = 0; seat < 4; seat++) action(seat);
    }
}
