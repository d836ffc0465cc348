using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

public enum HandState { KITTY, GAME }

/// <summary>The player's own cards, in a fan at the bottom of the table.</summary>
public sealed partial class Hand(HandModel model, Deck deck, Pile pile, KittyPanel kittyPanel, IAudioManager audio) : Node
{
    const float SortSeconds = 0.5f, LiftSeconds = 0.35f, ArrivalSeconds = 0.45f, NextCardDelay = 0.2f;

    public HandModel HandModel => model;
    public HandMediator? Mediator { get; set; }

    /// <summary>Decides whether a press plays a card or discards it.</summary>
    public HandState State { get; private set; } = HandState.GAME;

    /// <summary>Raised with true when the upper row begins to cover the player's own seat, and with false when it is gone.</summary>
    public event Action<bool>? CoversSeat;

    bool Covers
    {
        set
        {
            if (field != value) CoversSeat?.Invoke(field = value);
        }
    }

    public void InitializeHand(GameType gameType)
    {
        State = HandState.GAME;
        model.gameType = gameType;
    }

    /// <param name="isKitty">True while the player chooses the kitty, when he holds more cards than a normal hand.</param>
    public void SetInitialCards(GameType gameType, int[] initialHand, bool isKitty)
    {
        Reset();
        InitializeHand(gameType);
        model.SetInitialHand(initialHand, deck, gameType, isKitty);
        foreach (var card in Cards) Hold(card);
        ReorderHand(animate: false);
    }

    /// <summary>A spectator sees only the number of cards.</summary>
    public void SetInitialCardsForSpectator(GameType gameType, int numberOfCards)
    {
        Reset();
        InitializeHand(gameType);
        for (int i = 0; i < numberOfCards; i++) AddCardToHand(deck.CreateDummyCard(), isKitty: false);
        LayOut(animate: false);
        foreach (var card in Cards) card.SetClickable(false);
    }

    public void Reset()
    {
        State = HandState.GAME;
        foreach (var card in Cards)
        {
            Forget(card);
            deck.MoveCardToDeck(card);
        }
        model.Reset();
        LayOut(animate: false);
    }

    /// <summary>Sorts the cards by trump and rank rule.</summary>
    public void ReorderHand(bool animate)
    {
        if (Mediator != null) model.SetCardWeights(Mediator.CurrentRankRule, Mediator.CurrentTrump);
        model.SortCards();
        LayOut(animate);
    }

    /// <summary>The card keeps its place on the screen until the hand is sorted. If no slot is free, it isn't added.</summary>
    public void AddCardToHand(Card card, bool isKitty)
    {
        if (model.AddCardToHand(card, isKitty)) Hold(card);
        else deck.MoveCardToDeck(card);
    }

    /// <summary>
    /// Adds cards that fly in one after the other while the hand makes room. The hand is disabled until all have arrived.
    /// </summary>
    public void TakeIn(IReadOnlyList<Card> newcomers, bool isKitty)
    {
        foreach (var card in newcomers) AddCardToHand(card, isKitty);
        LayOut(animate: true);
        for (int i = 0; i < newcomers.Count; i++)
        {
            newcomers[i].SetClickable(false);
            newcomers[i].Fly(PlaceOf(newcomers[i]), ArrivalSeconds, Ease.SineInOut, arc: new(0, 30, -120)).After(i * NextCardDelay);
        }
    }

    /// <summary>Removes a card. The others close the gap.</summary>
    public void RemoveCardFromHand(Card card, bool animate)
    {
        model.RemoveCardFromHand(card);
        Forget(card);
        model.SortCards();
        LayOut(animate);
    }

    /// <summary>Sets the cards that may be played. All others turn grey.</summary>
    public void SetAllowedCards(int[]? cards)
    {
        DeselectCard();
        model.SetAllowedCards(cards);
        foreach (var card in Cards) Allow(card, model.IsAllowedCard(card.model.Index));
    }

    public void SetAllCardsClickable()
    {
        foreach (var card in Cards) Allow(card, true);
    }

    public Card? FindCardByID(int cardId) => model.FindCardByID(cardId);

    public void SetState(HandState state) => State = state;

    /// <summary>All cards of the hand, including those in the kitty panel.</summary>
    public IEnumerable<Card> GetAllCardsInCardsContainer() => Children.OfType<Card>();

    /// <summary>Moves a card into the kitty panel, or back into the hand.</summary>
    public void HandleCardClickKitty(Card card)
    {
        if (card.isInKittyPanel) kittyPanel.RemoveCardFromKittyPanel(card);
        else kittyPanel.AddCardToKittyPanel(card, animated: true, autoSelected: false);
        audio.PlaySfx("Select kitty card");
    }

    /// <param name="onComplete">Runs when the card has landed, or at once if there is none.</param>
    public void HandleCardThrowAnimation(Card? card, bool animate, Action? onComplete)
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
        HandleCardThrowAnimation(FindCardByID(cardId), animate, onComplete);

    /// <summary>Turns one of the hidden cards into the card that was played.</summary>
    public void HandleSpectatorCardThrowAnimation(int cardId, bool animate, Action? onComplete)
    {
        var card = Cards.FirstOrDefault();
        if (card != null)
        {
            card.Initialize(cardId);
            card.Angles = new(0, 180, -card.Angles.Z); // turns over on its way
        }
        HandleCardThrowAnimation(card, animate, onComplete);
    }

    /// <summary>The model outlives the table, but its cards don't.</summary>
    protected override void OnDestroy() => model.Reset();

    IEnumerable<Card> Cards => model.cards.OfType<Card>();

    void Hold(Card card)
    {
        Take(card);
        card.Pointed = Point;
        card.isInKittyPanel = false;
        Allow(card, true);
    }

    void Allow(Card card, bool allowed)
    {
        card.SetClickable(allowed);
        if (allowed) card.CancelHighlight();
        else card.Highlight();
        Rise(card);
    }

    void LayOut(bool animate)
    {
        Covers = Cards.Any(model.IsKitty);
        foreach (var card in Cards) Settle(card, animate ? SortSeconds : 0);
    }

    void Settle(Card card, float seconds)
    {
        card.Lift = LiftOf(card);
        if (seconds > 0) card.Fly(PlaceOf(card), seconds);
        else card.Put(PlaceOf(card));
    }

    Spot PlaceOf(Card card)
    {
        var (index, count) = model.GetPlace(card);
        return HandPlan.Held(index, count, model.IsKitty(card), card.Lift);
    }
}
