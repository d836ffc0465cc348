#pragma warning disable CA1822, IDE0060 // its members are filled in next
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

public enum HandState { KITTY, GAME }

/// <summary>The player's own cards. A press lifts one, another press or a pull upwards plays it.</summary>
public sealed class Hand(HandModel model, Deck deck, Pile pile) : Node
{
    public HandModel HandModel => model;
    public HandMediator? Mediator { get; set; }
    public KittyPanel? KittyPanel { get; set; }
    public Card? SelectedCard { get; private set; }
    public HandState State { get; private set; } = HandState.GAME;

    /// <summary>Tells the game type, so that the first card finds its place.</summary>
    public void InitializeHand(GameType gameType, int numberOfCards)
    {
        State = HandState.GAME;
        model.gameType = gameType;
    }

    public void SetInitialCards(GameType gameType, int[] initialHand, bool isKitty)
    {
        Reset();
        InitializeHand(gameType, initialHand.Length);
        model.SetInitialHand(initialHand, deck, gameType, isKitty);
        foreach (var card in model.cards) if (card != null) Add(card);
        ReorderHand(animate: false);
    }

    public void SetInitialCardsForSpectator(GameType gameType, int numberOfCards)
    {
        InitializeHand(gameType, numberOfCards);
        for (int i = 0; i < numberOfCards; i++) AddCardToHand(deck.CreateDummyCard(), isKitty: false);
        ReorderHand(animate: true);
    }

    public void Reset()
    {
        State = HandState.GAME;
        foreach (var card in model.cards) if (card != null) deck.PutAway(card);
        model.Reset();
    }

    /// <summary>Sorts the cards by the trump and the rank rule.</summary>
    public void ReorderHand(bool animate) => model.SortCards();

    public void AddCardToHand(Card card, bool isKitty)
    {
        model.AddCardToHand(card, isKitty);
        Add(card);
    }

    public void RemoveCardFromHand(Card card, bool animate) => model.RemoveCardFromHand(card);

    /// <summary>The others turn grey.</summary>
    public void SetAllowedCards(int[]? cards) => model.SetAllowedCards(cards);

    public void SetAllCardsClickable() { }

    public Card? FindCardByID(int cardId) => model.FindCardByID(cardId);

    public void SetState(HandState state) => State = state;

    public void SelectCard(Card card) => SelectedCard = card;

    public void DeselectCard() => SelectedCard = null;

    /// <summary>Into the kitty panel, or back from there.</summary>
    public void HandleCardClickKitty(Card card) { }

    public void HandleCardThrowAnimation(Card? card, bool isSpectator, bool animate, Action? onComplete)
    {
        if (card == null)
        {
            onComplete?.Invoke();
            return;
        }
        RemoveCardFromHand(card, animate);
        pile.ThrowCardToPile(card, 0, animate, onComplete);
    }

    public void HandleCardThrowAnimationByCardId(int cardId, bool animate, Action? onComplete) =>
        HandleCardThrowAnimation(FindCardByID(cardId), isSpectator: false, animate, onComplete);

    /// <summary>A hidden card shows its face and flies.</summary>
    public void HandleSpectatorCardThrowAnimation(int cardId, bool animate, Action? onComplete)
    {
        var card = Array.Find(model.cards, card => card != null);
        card?.Initialize(cardId);
        HandleCardThrowAnimation(card, isSpectator: true, animate, onComplete);
    }

    public void ShowTrumpAnimation(Suits trump) { }

    public void OnDealingAnimationFinished() { }
}
