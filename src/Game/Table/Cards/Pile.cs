using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The current trick in the middle of the table. Seats are counted clockwise from the viewer.</summary>
/// <param name="players">The nodes from which and to which each seat's cards move.</param>
public sealed class Pile(Deck deck, Node[] players, ActionQueueManager queues, IAudioManager audio) : Node
{
    const int Seats = SeatPlaces.Count;
    const float FlightSeconds = 0.4f; // the sound hits the felt then
    const float DelayAfterLastCard = 0.5f, SweepSeconds = 0.4f, NextCardDelay = 0.1f;
    const float PlayerScale = 0.3f; // scale of a card when it leaves or reaches a player

    static readonly Vector2[] Places = [new(4, -34), new(-92, 40), new(2, 96), new(96, 36)];
    static readonly float[] Turns = [-3, 8, -4, -11], Inwards = [0, -90, 180, 90];

    readonly List<Card> cards = [];
    int turnStartPosition = -1;

    public int PileSize => cards.Count;

    /// <param name="callback">Runs when the card has landed.</param>
    public void ThrowCardToPile(Card card, int pos, bool animate, Action? callback)
    {
        var place = PlaceFor(pos);
        cards.Add(card);
        card.DisableGlow();
        if (!animate)
        {
            Add(card);
            card.Put(place);
            callback?.Invoke();
        }
        else if (pos == 0) ThrowOwn(card, place, callback);
        else queues.AddAction(ActionQueueType.INGAME, () => Throw(card, pos, place, callback), FlightSeconds, 0);
    }

    /// <summary>Ends the trick and moves its cards to the winner, who leads the next one.</summary>
    public void MoveCardsToWinner(int winnerPosition, bool animate, Action? onComplete)
    {
        turnStartPosition = winnerPosition;
        if (animate)
        {
            queues.AddInterval(ActionQueueType.INGAME, DelayAfterLastCard);
            queues.AddAction(ActionQueueType.INGAME, () => Clear(players[winnerPosition]), SweepSeconds, 0);
            queues.AddAction(ActionQueueType.INGAME, () => onComplete?.Invoke(), 0, 0);
            return;
        }
        ResetCards();
        onComplete?.Invoke();
    }

    /// <summary>Removes all cards from the table.</summary>
    public void ResetCards()
    {
        foreach (var card in cards) deck.MoveCardToDeck(card);
        cards.Clear();
    }

    /// <summary>Call it before a round, when nobody has led yet.</summary>
    public void Reset() => turnStartPosition = -1;

    public Card? GetCardFromPile(int cardId) => cards.Find(card => card.model.Index == cardId);

    /// <summary>Takes back a card that the server refused. The caller moves it.</summary>
    public Card? RemoveCardFromPile(int cardId)
    {
        var card = GetCardFromPile(cardId);
        if (card != null) cards.Remove(card);
        return card;
    }

    // Each card covers those that were played before it, even if the messages arrive in another order.
    Spot PlaceFor(int pos)
    {
        if (turnStartPosition < 0) turnStartPosition = Utils.Around(pos - cards.Count);
        return new(new(Places[pos], -1 - Utils.Around(pos - turnStartPosition)), new(0, 0, Turns[pos]), 0.824f);
    }

    // The player's own card moves at once. Everything after it waits until it has landed.
    void ThrowOwn(Card card, Spot place, Action? callback)
    {
        Take(card);
        Fly(card, place, callback);
        queues.AddAction(ActionQueueType.INGAME, () => { }, FlightSeconds, 0);
    }

    // The table may have been cleared or rebuilt while the card waited in the queue.
    void Throw(Card card, int pos, Spot place, Action? callback)
    {
        if (!cards.Contains(card) || card.Parent == this)
        {
            callback?.Invoke();
            return;
        }
        Add(card);
        card.Put(card.SpotOn(players[pos]) with { Angles = new(0, 180, Inwards[pos]), Scale = PlayerScale });
        Fly(card, place, callback);
    }

    void Fly(Card card, Spot place, Action? callback)
    {
        audio.PlaySfx("Card throw");
        card.Fly(place, FlightSeconds, Ease.SineInOut, arc: new(0, 18, -90));
        After(FlightSeconds, () => callback?.Invoke()); // the card may be moved elsewhere meanwhile, so this doesn't wait for its motion
    }

    void Clear(Node winner)
    {
        var trick = cards.Take(Seats).ToList();
        for (int i = 0; i < trick.Count; i++)
        {
            var card = trick[i];
            new Timeline(card).Wait(i * NextCardDelay)
                .Append(card.MoveTo(card.SpotOn(winner) with { Angles = default, Scale = PlayerScale }, SweepSeconds, Ease.SineIn))
                .Join(card.FadeTo(0, SweepSeconds, Ease.ExpoIn))
                .Call(() => PutAway(card));
        }
    }

    void PutAway(Card card)
    {
        cards.Remove(card);
        deck.MoveCardToDeck(card);
    }
}
