/*
 * Builds the card nodes of one table and connects them, all in the constructor. The order of
 * creation matters, because the pile, the hand and the deal controller take earlier nodes as
 * arguments.
 */
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>All cards of a table, drawn with one camera above the seats.</summary>
public sealed class TableCards : Node
{
    public TableCards(HandModel handModel, ActionQueueManager queues, IAudioManager audio, CountDownTimer timer)
    {
        CameraDistance = 1600;
        Place = Place.All();
        Node[] players = [.. Enumerable.Range(0, SeatPlaces.Count).Select(seat => Add(new Node(), SeatPlaces.Of(seat)))];
        Deck = Add(new Deck());
        Pile = new(Deck, players, queues, audio);
        KittyPanel = Add(new KittyPanel(timer));
        Hand = new(handModel, Deck, Pile, KittyPanel, audio);
        CardDealController = Add(new CardDealController(Deck, Hand, players, audio), Place.All());
        // Added after the panel, since the hand's cards must be drawn in front of it.
        Add(Hand, Place.All());
        Add(Pile, Place.All());
        // The hand's constructor needs the panel, so this link can only be closed afterwards.
        KittyPanel.Hand = Hand;
    }

    public Deck Deck { get; }
    public Hand Hand { get; }
    public Pile Pile { get; }
    public KittyPanel KittyPanel { get; }
    public CardDealController CardDealController { get; }
}
