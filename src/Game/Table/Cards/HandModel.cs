using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// The player's cards in their slots. The first six slots form an upper row, which is used only while the player chooses the kitty and
/// holds more cards than usual. Sorting leaves the empty slots in front, so the upper row has the lowest cards.
/// </summary>
public sealed class HandModel(IKeltraLogger logger)
{
    public const int MAX_HAND_SIZE_QUELLIN = 18, MAX_KITTY_SIZE = 6, NUM_TAMBLE_CARDS = 13, NUM_QUELLIN_CARDS = 12, INDEX_ERROR = -1;

    public Card?[] cards { get; private set; } = [];

    /// <summary>Ids of the cards that the server allows in this trick.</summary>
    public int[]? cardsAllowedToPlay { get; private set; }

    public GameType gameType { get; set; }

    public int MaxHandSize => IsPlain ? MAX_KITTY_SIZE + NUM_TAMBLE_CARDS : MAX_HAND_SIZE_QUELLIN;
    public int DefaultHandSize => IsPlain ? NUM_TAMBLE_CARDS : NUM_QUELLIN_CARDS;
    public int NumberOfCards => Held.Count();

    /// <summary>True for games without a kitty, in which each player has one card more.</summary>
    public bool IsPlain => gameType.IsPlain();

    IEnumerable<Card> Held => cards.OfType<Card>();

    public void SetInitialHand(int[] hand, Deck deck, GameType gameType, bool isKitty)
    {
        this.gameType = gameType;
        foreach (int id in hand)
        {
            if (deck.FindCardByIndex(id) is { } card) AddCardToHand(card, isKitty);
            else logger.W($"There is no card {id} for the hand.");
        }
    }

    /// <returns>False if no slot is free.</returns>
    public bool AddCardToHand(Card card, bool isKitty)
    {
        if (cards.Length == 0) cards = new Card?[MaxHandSize];
        int slot = Array.IndexOf(cards, null, isKitty ? 0 : MAX_KITTY_SIZE);
        if (slot >= 0) cards[slot] = card;
        return slot >= 0;
    }

    public void RemoveCardFromHand(Card card)
    {
        int slot = GetIndex(card);
        if (slot != INDEX_ERROR) cards[slot] = null;
    }

    public void SetAllowedCards(int[]? allowedCards) => cardsAllowedToPlay = allowedCards;

    public bool IsAllowedCard(int cardIndex) => cardsAllowedToPlay?.Contains(cardIndex) == true;

    public void SetCardWeights(RankRule currentRankRule, Suits currentTrump)
    {
        foreach (var card in Held) card.model.AssignWeight(currentRankRule, currentTrump);
    }

    public void SortCards() => cards = [.. cards.OrderBy(card => card?.model.Weight ?? 0)];

    /// <returns>Null if the hand doesn't have the card. That is logged.</returns>
    public Card? FindCardByID(int cardID)
    {
        var found = Held.FirstOrDefault(card => card.model.Index == cardID);
        if (found == null) logger.E($"Card {cardID} not found, hand : {CardsArrayToString()}");
        return found;
    }

    public string CardsArrayToString() => $"[{string.Concat(cards.Select(card => $" {card?.model.Index.ToString() ?? "null"}"))}]";

    public int GetIndex(Card card) => Array.IndexOf(cards, card);

    public bool IsKitty(Card card) => GetIndex(card) is >= 0 and < MAX_KITTY_SIZE;

    /// <summary>The card's index in its row, and the number of cards there.</summary>
    public (int Index, int Count) GetPlace(Card card)
    {
        var row = (IsKitty(card) ? cards.Take(MAX_KITTY_SIZE) : cards.Skip(MAX_KITTY_SIZE)).OfType<Card>().ToList();
        return (row.IndexOf(card), row.Count);
    }

    /// <summary>The trump cards and jokers, highest first.</summary>
    public List<Card> GetTrumpCards(Suits trump) => [.. Held.Where(card => IsCardTrumpOrJoker(card, trump)).Reverse()];

    public static bool IsCardTrumpOrJoker(Card card, Suits trump) =>
        !card.IsDummy && (card.model.Suit == trump || card.model.Suit == Suits.JOKER);

    public void Reset()
    {
        cardsAllowedToPlay = null;
        cards = [];
    }
}
