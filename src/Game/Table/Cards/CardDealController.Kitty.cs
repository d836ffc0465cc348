using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The kitty: six cards that are dealt to nobody. The bid's winner takes them and puts six others away.</summary>
public sealed partial class CardDealController
{
    const int KittySize = 6;
    const float FlightSeconds = 0.5f, NextCardDelay = 0.2f;

    readonly Node dummyDeck = new();

    List<Card> Kitty => [.. dummyDeck.Children.OfType<Card>()];

    public void ShowDummyDeck() => dummyDeck.Active = true;

    public void HideDummyDeck() => dummyDeck.Active = false;

    /// <summary>Lays out the kitty, face down.</summary>
    public void CreateDummyKittyCards(int dealerPosition, bool animate)
    {
        var dealer = shuffle.Active ? shuffle.Top : players[dealerPosition];
        for (int i = dummyDeck.Children.Count; i < KittySize; i++)
        {
            var card = dummyDeck.Add(deck.CreateDummyCard());
            card.Put(Lying(i));
            if (!animate) continue;
            card.LieOn(dealer);
            float below = MathF.Abs(card.Position.X) * 0.15f; // leaves room for the player at the top
            card.Fly(Lying(i), FlightSeconds, Ease.SineInOut, arc: new(0, -below, -60)).After(i * NextCardDelay / 2);
        }
    }

    public void DealKittyCardsToOpponent(int opponentPosition)
    {
        float wait = 0;
        foreach (var card in Kitty.AsEnumerable().Reverse())
        {
            var player = card.SpotOn(players[opponentPosition]) with { Angles = default, Scale = 0.3f };
            card.Fly(player, FlightSeconds, Ease.SineInOut).After(wait);
            card.FadeTo(0, FlightSeconds, Ease.ExpoIn).After(wait);
            wait += NextCardDelay;
        }
    }

    /// <summary>Shows for a moment how the cards that an opponent discards come back from his seat.</summary>
    public void OpponentDiscardKittyCards()
    {
        ShowDummyDeck();
        var cards = Kitty;
        for (int i = 0; i < cards.Count; i++)
        {
            cards[i].Fly(Lying(i), FlightSeconds, Ease.SineInOut).After(i * NextCardDelay);
            cards[i].FadeTo(1, NextCardDelay).After(i * NextCardDelay);
        }
        After(2.5f, EmptyKitty);
    }

    /// <param name="completeCallback">Runs when the player has seen the cards and they are sorted into his hand.</param>
    public void AddKittyCardsToHand(int[] kittyCards, Action? completeCallback)
    {
        var stack = Kitty;
        if (stack.Count == 0)
        {
            AddKittyCardsToHandImmediately(kittyCards);
            completeCallback?.Invoke();
            return;
        }
        ShowDummyDeck();
        var cards = Find(kittyCards);
        for (int i = 0; i < cards.Count; i++)
        {
            dummyDeck.Add(cards[i]);
            cards[i].LieOn(stack[Math.Max(0, stack.Count - 1 - i)]);
        }
        foreach (var card in stack.Except(cards)) deck.MoveCardToDeck(card);
        hand.TakeIn(cards, isKitty: true);
        After(2, () =>
        {
            hand.ReorderHand(animate: true);
            hand.SetAllCardsClickable();
            completeCallback?.Invoke();
        });
    }

    public void AddKittyCardsToHandImmediately(int[] kittyCards)
    {
        foreach (var card in Find(kittyCards)) hand.AddCardToHand(card, isKitty: true);
        hand.ReorderHand(animate: false);
    }

    /// <summary>Turns over the cards in the kitty panel and moves them to where the kitty was, for a moment.</summary>
    /// <param name="serverCards">The player's remaining hand.</param>
    public void DiscardKittyCardsWithAnimation(int[] serverCards)
    {
        hand.SetInitialCards(hand.HandModel.gameType, serverCards, isKitty: false);
        ShowDummyDeck();
        var chosen = hand.GetAllCardsInCardsContainer()
            .Where(card => card.isInKittyPanel)
            .OrderByDescending(card => card.Position.X)
            .ToList();
        for (int i = 0; i < chosen.Count; i++)
        {
            dummyDeck.Take(chosen[i]);
            chosen[i].SpinTo(new(0, 180, 0), FlightSeconds, Ease.SineInOut).After(i * NextCardDelay / 2);
            var place = Lying(i);
            chosen[i].Fly(place with { Angles = new(0, 180, -place.Angles.Z) }, FlightSeconds, Ease.SineInOut)
                .After(i * NextCardDelay / 2 + FlightSeconds + 0.1f);
        }
        After(2.2f, EmptyKitty);
    }

    static Spot Lying(int index) => new(new(index * 1.5f, index * 2.5f, -index * 0.1f), new(0, 0, 24), 92 / KeltraCard.Tall);

    List<Card> Find(int[] ids) => [.. ids.Select(deck.FindCardByIndex).OfType<Card>()];

    void EmptyKitty()
    {
        foreach (var card in Kitty) deck.MoveCardToDeck(card);
    }
}
