#pragma warning disable CA1822, IDE0060 // its members are filled in next
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The trick in the middle of the table. Seats are the viewer's, 0 to 3 from the bottom clockwise.</summary>
public sealed class Pile(Deck deck) : Node
{
    readonly List<Card> cards = [];

    public int PileSize => cards.Count;

    /// <param name="callback">The card has landed.</param>
    public void ThrowCardToPile(Card card, int pos, bool animate, Action? callback)
    {
        cards.Add(Add(card));
        callback?.Invoke();
    }

    /// <summary>Ends the trick.</summary>
    public void MoveCardsToWinner(int winnerPosition, bool animate, Action? onComplete)
    {
        ResetCards();
        onComplete?.Invoke();
    }

    /// <summary>Takes all cards off the table.</summary>
    public void ResetCards()
    {
        foreach (var card in cards) deck.PutAway(card);
        cards.Clear();
    }

    /// <summary>A new round: nobody has led yet.</summary>
    public void Reset() { }

    public Card? GetCardFromPile(int cardId) => cards.Find(card => card.model.Index == cardId);

    /// <summary>Takes a card back that the server refused.</summary>
    public Card? RemoveCardFromPile(int cardId)
    {
        var card = GetCardFromPile(cardId);
        if (card != null) RemoveCardFromPile(card);
        return card;
    }

    public void RemoveCardFromPile(Card card) => cards.Remove(card);

    public void RemoveCardFromPileAndAddBackToDeck(Card card)
    {
        RemoveCardFromPile(card);
        deck.PutAway(card);
    }
}
