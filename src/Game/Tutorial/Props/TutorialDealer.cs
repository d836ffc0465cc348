/*
 * Animates the deal from a stacked deck to the player's hand, three heaps and the kitty. The
 * constructor creates the cards in dealing order, and HomeOf works out the destination for each
 * index. Enter must come before Deal, because it stacks the cards that Deal then hands over to
 * nodes of the table.
 */
using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Deals the deck to the four players and the kitty.</summary>
sealed class TutorialDealer : Node
{
    /// <summary>The corner in which the kitty lies.</summary>
    public static readonly Place KittyPlace = Place.TopLeft(352, 258);

    const int Seats = SeatPlaces.Count;
    const float Flight = 0.4f, Next = 0.075f;
    const float DeckScale = 112 / KeltraCard.Tall, HeapScale = 92 / KeltraCard.Tall;

    readonly Action<string> play;
    readonly Card[] cards = new Card[Deck.DECK_SIZE]; // in the order in which they are dealt
    readonly Node[] heaps; // the cards of the other three players, then the kitty

    /// <param name="play">Plays a sound.</param>
    public TutorialDealer(TutorialTable table, Action<string> play)
    {
        this.play = play;
        Place = Place.Center(0, -64);
        heaps =
        [
            table.Cards.Add(new Node(), Place.TopLeft(236, 438)),
            table.Cards.Add(new Node(), Place.Top(336)),
            table.Cards.Add(new Node(), Place.TopRight(236, 438)),
            table.Cards.Add(new Node(), KittyPlace)
        ];
        Hand = table.Cards.Add(new Node(), Place.All());
        // The player gets each fourth card of the first 48: indexes 0, 4 and 8 take Dealt[0],
        // Dealt[1] and Dealt[2].
        for (int i = 0; i < cards.Length; i++) cards[i] = IsOwn(i) ? new Card(TutorialCards.Dealt[i / Seats]) : new Card();
        // Reversed, so that the first card to be dealt is the last child, just as it is the top of
        // the stack in Enter.
        foreach (var card in cards.Reverse()) Add(card);
    }

    Node Hand { get; }

    public static Spot Kitty(int index) => new(new(index * 1.5f, index * 2.5f, -index * 0.1f), new(0, 0, 24), HeapScale);

    public Motion Enter()
    {
        for (int i = 0; i < cards.Length; i++)
        {
            int height = cards.Length - i;
            cards[i].Put(new(new(0, height * 0.35f, -height * 0.01f), new(0, IsOwn(i) ? 180 : 0, 0), DeckScale));
        }
        // Read before the deck is shifted down by 560, because the slide has to end here.
        var rest = Position;
        Position -= new Vector3(0, 560, 0);
        return MoveTo(rest, 1);
    }

    public Timeline Deal()
    {
        var deal = new Timeline(this);
        for (int i = 0; i < cards.Length; i++)
        {
            var card = cards[i];
            var (home, place) = HomeOf(i);
            // The target is measured within the new parent, so the card changes parent just as its
            // flight starts. Flights overlap: card 10 leaves at 0.75 s and lands at 1.15 s.
            deal.CallAt(i * Next, () => Send(card, home)).Insert(i * Next, card.MoveTo(place, Flight, Ease.SineInOut, arc: new(0, 8, -60)));
        }
        return deal;
    }

    static bool IsOwn(int index) => index < Seats * TutorialCards.Dealt.Length && index % Seats == 0;

    void Send(Card card, Node home)
    {
        play("Card deal");
        home.Take(card);
    }

    (Node Home, Spot Place) HomeOf(int index)
    {
        // With 48 cards for the players, index 6 is round 1, seat 2, and index 50 is the kitty's
        // card 2.
        int dealt = Seats * TutorialCards.Dealt.Length, round = index / Seats, seat = index % Seats;
        if (index >= dealt) return (heaps[^1], Kitty(index - dealt));
        if (seat == 0) return (Hand, HandPlan.Held(round, TutorialCards.Dealt.Length, above: false, lift: 0));
        // Runs from about -0.46 to 0.46 over twelve rounds, which centres the fan on its heap:
        // some 60 to either side at the top, 41 at the sides.
        float way = (round + 0.5f) / TutorialCards.Dealt.Length - 0.5f;
        bool isTop = seat == (int)ProfilePosition.TOP;
        Vector3 place = isTop ? new(way * 130, 0, 0) : new(0, way * -90, 0);
        return (heaps[seat - 1], new(place, new(0, 0, (isTop ? 0 : 90) - way * 26), HeapScale));
    }
}
