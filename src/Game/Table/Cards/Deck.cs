using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The 54 cards of a table. Those that are in nobody's hand and on no pile wait here, unseen.</summary>
public sealed class Deck : Node
{
    public const int DECK_SIZE = 54;

    readonly Card[] cards = new Card[DECK_SIZE];

    public Deck()
    {
        Active = false;
        for (int i = 0; i < DECK_SIZE; i++) cards[i] = Add(new Card(i + 1));
    }

    /// <summary>None for an id that no card has.</summary>
    public Card? FindCardByIndex(int index) => index is > 0 and <= DECK_SIZE ? cards[index - 1] : null;

    /// <summary>A card is done with, wherever it is: a real one comes back, a dummy is destroyed.</summary>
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

    /// <summary>Face down, and whoever asked for it gives it a place.</summary>
    public Card CreateDummyCard() => Add(new Card());
}
