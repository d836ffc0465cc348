using SkiaSharp;

namespace Quellin.Engine.Tests;

/// <summary>Cards on a table in perspective: just enough to test the timelines of a game.</summary>
sealed class Table : Node
{
    public readonly List<Card> Hand = [], Pile = [], Deck = [];

    public Table(int cards = 54)
    {
        CameraDistance = 1600;
        for (int id = 1; id <= cards; id++) Deck.Add(Add(new Card(id) { Spot = Stack(id) }));
    }

    public static Spot Stack(int index) => new(new(0, 20, -index), new(0, 180, 0), 0.7f);

    public static Spot Seat(int seat) =>
        new(seat switch { 0 => new(0, -300, -60), 1 => new(-500, 0, -60), 2 => new(0, 300, -60), _ => new(500, 0, -60) }, default, 0.3f);

    public static Spot Thrown(int order) => new(new(0, 40, -10 - order), new(0, 0, order * 80));

    /// <summary>The cards of a hand are tilted a little, so that each covers its left neighbour.</summary>
    public Spot Held(Card card) => new(new((Hand.IndexOf(card) - (Hand.Count - 1) / 2f) * 50, -300, -100), new(0, -1, 0));

    public void LayOut()
    {
        foreach (var card in Hand)
        {
            card.CompleteMotions();
            card.MoveTo(Held(card), 0.5f);
        }
    }
}

/// <summary>A click lifts a card; a second click or dragging it upwards plays it.</summary>
sealed class Hand : Node
{
    public readonly List<Card> Played = [];
    public Card? Lifted { get; private set; }

    protected override bool OnPress(Pointer pointer)
    {
        if (Stage!.At(pointer.Point) == Lifted) Play();
        else Lift(pointer);
        return true;
    }

    protected override void OnDrag(Pointer pointer)
    {
        if (pointer.Height > 0.3f) Play();
        else Lift(pointer);
    }

    void Lift(Pointer pointer) => Lifted = Stage!.At(pointer.Point) as Card ?? Lifted;

    void Play()
    {
        if (Lifted != null) Played.Add(Lifted);
        Lifted = null;
    }
}

sealed class Card : Node
{
    public readonly int Id;

    public Card(int id)
    {
        (Id, Name) = (id, $"{id}");
        Size = new(130, 182);
        Solid = true;
    }

    /// <summary>Whether the player sees the face of the card.</summary>
    public bool FaceUp { get; private set; }

    protected override void DrawNow(SKCanvas canvas, float alpha) => FaceUp = !TurnedAway;
}
