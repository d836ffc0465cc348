using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The 54 cards of a table. Each is here while it is neither held nor played.</summary>
public sealed class Deck : Node
{
    public const int DECK_SIZE = 54;

    readonly Card[] cards = new Card[DECK_SIZE];

    public Deck()
    {
        Active = false;
        for (int i = 0; i < DECK_SIZE; i++)
        {
            cards[i] = Add(new Card());
            cards[i].Initialize(i + 1);
        }
    }

    /// <summary>None for an id that no card has.</summary>
    public Card? FindCardByIndex(int index) => index is > 0 and <= DECK_SIZE ? cards[index - 1] : null;

    public void MoveCardToDeck(Card card)
    {
        Add(card);
        card.Reset();
    }

    /// <summary>A real card goes back, a dummy is destroyed.</summary>
    public void PutAway(Card card)
    {
        if (card.IsDummy) card.Destroy();
        else MoveCardToDeck(card);
    }

    public void ResetCards()
    {
        foreach (var card in cards) card.Reset();
    }

    /// <summary>Whoever asked for it destroys it.</summary>
    public Card CreateDummyCard()
    {
        var card = Add(new Card());
        card.InitializeDummyCard();
        return card;
    }
}
