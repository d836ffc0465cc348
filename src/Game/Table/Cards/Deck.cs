using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The 54 cards of a table. Cards that are in no hand and on no pile are kept here, invisible.</summary>
public sealed class Deck : Node
{
    public const int DECK_SIZE = 54;

    readonly Card[] cards = new Card[DECK_SIZE];

    public Deck()
    {
        Active = false;
        for (int i = 0; i < DECK_SIZE; i++) cards[i] = Add(new Card(i + 1));
    }

    /// <returns>Null if no card has this id.</returns>
    public Card? FindCardByIndex(int index) => index is > 0 and <= DECK_SIZE ? cards[index - 1] : null;

    /// <summary>Removes a card from the table: a real card returns to the deck, a dummy is destroyed.</summary>
    public void MoveCardToDeck(Card card)
    {
        if (card.IsDummy)
        {
            card.Destroy();
            return;
        }
        Add(card);
        card.Reset();
    }

    public void ResetCards()
    {
        foreach (var card in cards) MoveCardToDeck(card);
    }

    /// <summary>Creates a card that lies face down. The caller places it.</summary>
    public Card CreateDummyCard() => Add(new Card());
}
