using System.Text;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// The player's cards in their slots. Slots 0 to 5 are an upper row for what a hand can't hold while the player chooses the kitty;
/// the rest is the hand itself. Sorting moves the empty slots to the front.
/// </summary>
public sealed class HandModel(IKeltraLogger logger)
{
    public const int MAX_HAND_SIZE_QUELLIN = 18, MAX_KITTY_SIZE = 6, NUM_TAMBLE_CARDS = 13, NUM_QUELLIN_CARDS = 12, INDEX_ERROR = -1;

    public Card?[] cards { get; private set; } = [];
    public int[]? cardsAllowedToPlay { get; private set; }
    public Deck? deck { get; private set; }
    public GameType gameType { get; set; }

    public int MaxHandSize => IsPlain ? MAX_HAND_SIZE_QUELLIN + 1 : MAX_HAND_SIZE_QUELLIN;
    public int DefaultHandSize => IsPlain ? NUM_TAMBLE_CARDS : NUM_QUELLIN_CARDS;
    public int NumberOfCards => cards.Count(card => card != null);
    public int NumberOfNonKittyCards => IsPlain ? NumberOfCards : cards.Skip(MAX_KITTY_SIZE).Count(card => card != null);
    public int NumberOfKittyCards => NumberOfCards - NumberOfNonKittyCards;

    bool IsPlain => gameType is GameType.Tamble or GameType.TambleSolo;

    public void SetInitialHand(int[]? hand, Deck? deck, GameType gameType, bool isKitty)
    {
        if (hand == null || deck == null) return;
        (this.deck, this.gameType) = (deck, gameType);
        foreach (int id in hand)
            if (deck.FindCardByIndex(id) is { } card) AddCardToHand(card, isKitty);
    }

    public void AddCardToHand(Card card, bool isKitty)
    {
        if (cards.Length == 0) cards = new Card?[MaxHandSize];
        int first = isKitty ? 0 : MAX_KITTY_SIZE;
        int slot = Array.IndexOf(cards, null, first);
        if (slot >= 0) cards[slot] = card;
    }

    public void RemoveCardFromHand(Card card)
    {
        int slot = GetIndex(card);
        if (slot >= 0) cards[slot] = null;
    }

    public void SetAllowedCards(int[]? allowedCards) => cardsAllowedToPlay = allowedCards;

    public bool IsAllowedCard(int cardIndex) => cardsAllowedToPlay?.Contains(cardIndex) == true;

    public void SetCardWeights(RankRule currentRankRule, Suits currentTrump)
    {
        foreach (var card in cards) card?.model.AssignWeight(currentRankRule, currentTrump);
    }

    public void SortCards() => cards = [.. cards.OrderBy(card => card?.model.Weight ?? 0)];

    public Card? FindCardByID(int cardID)
    {
        var found = Array.Find(cards, card => card?.model.Index == cardID);
        if (found == null) logger.E($"Card {cardID} not found, hand : {CardsArrayToString()}");
        return found;
    }

    public string CardsArrayToString() =>
        cards.Aggregate(new StringBuilder("["), (text, card) => text.Append(' ').Append(card?.model.Index.ToString() ?? "null")).Append(']').ToString();

    public int GetIndex(Card? card) => card == null ? INDEX_ERROR : Array.IndexOf(cards, card);

    public bool IsKitty(Card card) => GetIndex(card) is >= 0 and < MAX_KITTY_SIZE;

    public List<Card> GetTrumpCards(Suits trump) => [.. cards.OfType<Card>().Where(card => IsCardTrumpOrJoker(card, trump)).Reverse()];

    public static bool IsCardTrumpOrJoker(Card card, Suits trump) => !card.IsDummy && (card.model.Suit == trump || card.model.Suit == Suits.JOKER);

    public void Reset()
    {
        cardsAllowedToPlay = null;
        cards = [];
    }
}
