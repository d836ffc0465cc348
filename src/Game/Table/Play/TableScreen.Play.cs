namespace Quellin.Game;

/// <summary>The deal and the tricks.</summary>
public abstract partial class TableScreen
{
    /// <param name="isLate">When it returns true, the remaining cards are dealt at once.</param>
    public void OnUserHandUpdated(int dealerPosition, int[] cards, int round, Func<bool> isLate, Action onComplete)
    {
        ResetCards();
        seats.SetAllProfileWingsAnimation(false);
        seats.SetAllProfileWingsSpreadable(true);
        parts.DealerToken.ActivateToken(View(dealerPosition));
        if (round == 1) Play("Game start");
        deal.ShowDummyDeck();
        deal.StartShuffle(View(dealerPosition), cards, game.GetGameType(), onComplete, isLate);
        Reach(TableMoment.DealStart);
        header.CardsPanel.Reset();
        seats.ResetAllTurnWinCounts();
        seats.ActivateAllTurnWins(0);
        if (round == 1) ForEachSeat(seat => seats.UpdateProfileChips(seat, animate: true));
        if (game.IsPlain) ShowTrump();
        else ForgetTrump();
        parts.ChallengePanel.Close();
    }

    /// <summary>False if the screen shows that one of the cards can't be in this player's hand.</summary>
    public bool MayHold(int position, int[] cardIds) => Array.TrueForAll(cardIds, id => deck.FindCardByIndex(id) is { } card
        && (IsForPlayer(position) ? card.Parent == hand || card.Parent == pile : card.Parent == deck));

    public void OnPlayNextUser(int position, int time, int[]? possibleCards)
    {
        if (IsForPlayer(position))
        {
            hand.SetAllowedCards(possibleCards);
            Reach(TableMoment.OwnTurn);
        }
        Step(() =>
        {
            WaitFor(position, time);
            if (IsForPlayer(position)) AlertPlayer();
        });
    }

    /// <summary>Shows a card that another player has thrown.</summary>
    public void OnCardThrown(int position, int cardId, Action onComplete)
    {
        pile.ThrowCardToPile(deck.FindCardByIndex(cardId)!, View(position), animate: true, onComplete);
        EndTurn(position, cardId);
    }

    /// <summary>Shows the card of the seat at the bottom. If the player has played it himself, it has left his hand already.</summary>
    public void OnServerAutoPlay(int cardId, Action onComplete)
    {
        EndTurn(OwnSeat, cardId);
        if (game.IsUserSpectator()) hand.HandleSpectatorCardThrowAnimation(cardId, animate: true, onComplete);
        else if (pile.GetCardFromPile(cardId) != null) onComplete();
        else
        {
            hand.SetAllCardsClickable();
            hand.HandleCardThrowAnimationByCardId(cardId, animate: true, onComplete);
        }
    }

    /// <summary>Returns the player's card to his hand, because the server has played another one for him.</summary>
    public void OnServerAutoPlayWithRollback(int thrownCardId, int serverCardId, Action onComplete)
    {
        EndTurn(OwnSeat, serverCardId);
        if (pile.RemoveCardFromPile(thrownCardId) is { } card) hand.AddCardToHand(card, isKitty: false);
        hand.HandleCardThrowAnimationByCardId(serverCardId, animate: true, onComplete);
        hand.ReorderHand(animate: true);
    }

    // The trick is counted before <c>onComplete</c>, because that may start the next round.
    public void OnTurnResult(int position, Action onComplete) => pile.MoveCardsToWinner(View(position), animate: true, () =>
    {
        header.CardsPanel.SetCards(game.last4Cards, animate: true);
        seats.IncreaseTurnWins(View(position));
        onComplete();
    });

    void EndTurn(int position, int cardId)
    {
        header.CardsPanel.PlayCard(new(cardId));
        Step(() =>
        {
            StopWaitingFor(position);
            SetLast4Card(position, cardId);
        });
    }

    void SetLast4Card(int position, int cardId) => game.last4Cards[View(position)] = new(cardId);

    static void ForEachSeat(Action<int> action)
    {
        for (int seat = 0; seat < 4; seat++) action(seat);
    }
}
