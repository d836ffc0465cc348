using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>
/// A table with four players and the player's cards. Each stage creates its own, so it looks the same whether the player has come by
/// "next", "back" or "skip".
/// </summary>
sealed class TutorialTable : Node
{
    const float Flight = 0.5f, Collecting = 1;
    const float Small = 0.3f; // the scale of a card that leaves or reaches another player

    static readonly (string Name, Avatar Avatar)[] Players =
        [("You", Avatar.Nora), ("Opponent", Avatar.Owl), ("Partner", Avatar.Amara), ("Opponent", Avatar.Otto)];

    // The seats are lower than at a real table, because the hostess speaks above them.
    static readonly float[] Down = [10, 50, 68, 50];

    static readonly Vector2[] TrickPlaces = [new(-34, -56), new(-158, -2), new(34, 36), new(158, -2)];
    static readonly float[] TrickTurns = [-3, 8, 3, -7], Inwards = [0, -90, 180, 90];

    readonly Action<string> play;
    readonly TutorialSeat[] seats;
    readonly Dictionary<int, Card> cards = [];

    /// <param name="play">Plays a sound.</param>
    public TutorialTable(Action<string> play, params int[] hand)
    {
        this.play = play;
        Place = Place.All();
        seats = [.. Enumerable.Range(0, SeatPlaces.Count).Select(AddSeat)];
        Add(Cards, Place.All());
        Pointer = Add(new TutorialClick(play));
        Hand = [.. hand.Select(id => MakeCard(id, Cards))];
        for (int i = 0; i < Hand.Count; i++) Hand[i].Put(InHand(i));
    }

    /// <summary>The parent of all cards. They are drawn in perspective, as at a real table.</summary>
    public Node Cards { get; } = new() { CameraDistance = 1600 };

    /// <summary>The player's cards, from left to right.</summary>
    public List<Card> Hand { get; private set; }

    public TutorialClick Pointer { get; }

    /// <summary>The player has made his bid, which stays in view.</summary>
    public bool HasBid { init => Seat(ProfilePosition.BOTTOM).Bid.Alpha = value ? 1 : 0; }

    public TutorialSeat Seat(ProfilePosition seat) => seats[(int)seat];

    public void ShowBooks(int own, int partner)
    {
        Seat(ProfilePosition.BOTTOM).Book.Books = own;
        Seat(ProfilePosition.TOP).Book.Books = partner;
    }

    /// <summary>Moves the cards to their places in a hand that consists of these cards.</summary>
    public Timeline Refan(IReadOnlyList<int> hand, float seconds)
    {
        var fan = new Timeline(this);
        Hand = [.. hand.Select(Find)];
        for (int i = 0; i < Hand.Count; i++) fan.Insert(0, Hand[i].MoveTo(InHand(i), seconds, Ease.SineInOut));
        return fan;
    }

    public Card MakeCard(int id, Node parent) => cards[id] = parent.Add(new Card(id) { Solid = false });

    public Card Find(int id) => cards[id];

    /// <summary>Plays a card to the middle: the player's own from his hand, the others from their seats.</summary>
    /// <param name="order">The card's index in the trick. Later cards cover earlier ones.</param>
    public Timeline Throw(int id, int seat, int order)
    {
        bool isOwn = seat == 0;
        var card = isOwn ? Find(id) : TakeOut(id, seat);
        var place = new Spot(new(TrickPlaces[seat], -1 - order), new(0, 0, TrickTurns[seat]), 130 / KeltraCard.Tall);
        var flight = new Timeline(this).CallAt(Flight - 0.4f, () => play("Card throw")); // the sound hits the felt after 0.4 s
        flight.Insert(0, card.MoveTo(place, Flight, Ease.SineInOut, arc: new(0, 18, -90)));
        if (!isOwn) return flight.Join(card.FadeTo(1, 0.1f));
        int[] left = [.. Hand.Where(held => held != card).Select(held => held.model.Index)];
        return flight.Join(Refan(left, 0.25f));
    }

    /// <summary>Moves the trick to its winner.</summary>
    public Timeline Collect(IEnumerable<int> trick, ProfilePosition winner)
    {
        var collection = new Timeline(this);
        foreach (var card in trick.Select(Find))
        {
            var place = card.SpotOn(Seat(winner)) with { Angles = default, Scale = Small };
            collection.Insert(0, card.MoveTo(place, Collecting, Ease.SineInOut));
            collection.Insert(0, card.FadeTo(0, Collecting, Ease.ExpoIn));
        }
        return collection;
    }

    Spot InHand(int index) => HandPlan.Held(index, Hand.Count, above: false, lift: 0);

    // The card is invisible until it is played.
    Card TakeOut(int id, int seat)
    {
        var card = MakeCard(id, Cards);
        card.Alpha = 0;
        card.Put(card.SpotOn(seats[seat]) with { Angles = new(0, 180, Inwards[seat]), Scale = Small });
        return card;
    }

    TutorialSeat AddSeat(int seat)
    {
        var place = SeatPlaces.Of(seat);
        var (name, avatar) = Players[seat];
        return Add(new TutorialSeat((ProfilePosition)seat, name, avatar), place with { Offset = place.Offset - new Vector2(0, Down[seat]) });
    }
}
