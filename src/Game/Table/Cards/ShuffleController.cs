using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The deck in front of the dealer. It gets lower as cards are dealt.</summary>
sealed class ShuffleController(Deck deck, IAudioManager audio) : Node
{
    const int Shown = 8; // enough to look like a whole deck
    const float Tall = 112, Apart = 46;

    static readonly Place[] Places = [Place.Top(290, 492), Place.TopLeft(340, 486), Place.Top(200, 196), Place.TopRight(340, 214)];

    readonly List<Card> cards = [];

    /// <summary>The node from which dealt cards start.</summary>
    public Node Top => cards.Count > 0 ? cards[^1] : this;

    public void PlaceAt(int dealer)
    {
        Clear();
        cards.Clear();
        Place = Places[dealer];
        Angles = new(0, 0, dealer is 1 or 2 ? 14 : -14);
        Alpha = 1;
        Active = true;
        for (int i = 0; i < Shown; i++)
        {
            cards.Add(Add(deck.CreateDummyCard()));
            cards[i].Put(Lying(i));
        }
    }

    /// <summary>Slides two halves of the deck together, in time with the sound.</summary>
    public IEnumerator<Wait> Shuffle()
    {
        audio.PlaySfx("Card shuffle");
        for (int i = 0; i < Shown; i++) cards[i].Fly(Beside(i, Apart), 0.15f);
        yield return Wait.For(0.16);
        for (int i = 0; i < Shown; i++) cards[i].Fly(Beside(i, Apart / 3), 0.2f).After(i * 0.08f);
        yield return Wait.For(0.82);
        for (int i = 0; i < Shown; i++) cards[i].Fly(Lying(i), 0.3f);
        yield return Wait.For(0.4);
    }

    /// <param name="share">The part of the deck that hasn't been dealt yet, from 0 to 1.</param>
    public void ShrinkTo(float share)
    {
        int left = (int)MathF.Ceiling(share * Shown);
        foreach (var card in cards.Skip(left)) card.Destroy();
        if (left < cards.Count) cards.RemoveRange(left, cards.Count - left);
    }

    static Spot Lying(int index) => new(new(0, index * 2.4f, -index * 0.1f), default, Tall / KeltraCard.Tall);

    static Spot Beside(int index, float way)
    {
        if (index % 2 == 0) way = -way;
        var lying = Lying(index);
        return lying with { Position = lying.Position + new Vector3(way, 0, 0), Angles = new(0, 0, way * 0.15f) };
    }
}
