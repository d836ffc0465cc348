#pragma warning disable CA1822, IDE0060 // its members are filled in next
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Deals, and moves the kitty. Seats are the viewer's, 0 to 3 from the bottom clockwise.</summary>
public sealed class CardDealController(GameModel gameModel, Deck deck, Hand hand) : Node
{
    GameType gameType;

    /// <param name="cards">The new hand; a watcher has none.</param>
    /// <param name="onComplete">Runs when the cards are dealt, also if the deal is cut short.</param>
    public void StartShuffle(int dealerPosition, int[] cards, GameType gameType, Action? onComplete)
    {
        SetGameType(gameType);
        if (gameModel.initialHand is { Length: > 0 } dealt) hand.SetInitialCards(gameType, dealt, isKitty: false);
        onComplete?.Invoke();
    }

    public void SetGameType(GameType gameType) => this.gameType = gameType;

    /// <summary>Ends a deal that is under way and takes its cards and the kitty off the table.</summary>
    public void Reset() { }

    public void ShowDummyDeck() { }

    public void HideDummyDeck() { }

    /// <summary>The kitty, face down.</summary>
    public void CreateDummyKittyCards(int dealerPosition, bool animate) { }

    public void DealKittyCardsToOpponent(int opponentPosition) { }

    public void AddKittyCardsToHand(int[] kittyCards, Action? completeCallback)
    {
        AddKittyCardsToHandImmediately(kittyCards);
        completeCallback?.Invoke();
    }

    public void AddKittyCardsToHandImmediately(int[] kittyCards)
    {
        foreach (int id in kittyCards)
            if (deck.FindCardByIndex(id) is { } card) hand.AddCardToHand(card, isKitty: true);
        hand.ReorderHand(animate: true);
    }

    /// <param name="serverCards">The hand without them.</param>
    public void DiscardKittyCardsWithAnimation(int[] serverCards) => hand.SetInitialCards(gameType, serverCards, isKitty: false);

    public void OpponentDiscardKittyCards() { }
}
