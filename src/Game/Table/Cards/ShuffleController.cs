using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The deck before the dealer. It gets lower with the cards that leave it.</summary>
sealed class ShuffleController(Deck deck, IAudioManager audio) : Node
{
    const int Shown = 12; // as high as a whole deck looks
    const float Tall = 112, Apart = 46;

    static readonly Place[] Places = [Place.Top(290, 492), Place.TopLeft(340, 486), Place.Top(200, 196), Place.TopRight(340, 214)];

    readonly List<Card> cards = [];

    /// <summary>What is dealt leaves from here.</summary>
    public Node Top => cards.Count > 0 ? cards[^1] : this;

    public void PlaceAt(int dealer)
    {
        Clear();
        cards.Clear();
        Place = Places[dealer];
        Angles = new(0, 0, dealer is 1 or 2 ? 14 : -14);
        (Alpha, Active) = (1, true);
        for (int i = 0; i < Shown; i++)
        {
            cards.Add(Add(deck.CreateDummyCard()));
            cards[i].Put(Lying(i));
            cards[i].HasShadow = i == 0;
        }
    }

    /// <summary>Two halves fall into each other, twice.</summary>
    public IEnumerator<Wait> Shuffle()
    {
        audio.PlaySfx("Card shuffle");
        for (int time = 0; time < 2; time++)
        {
            for (int i = 0; i < Shown; i++) cards[i].Fly(Parted(i), 0.2f);
            yield return Wait.For(0.22);
            for (int i = 0; i < Shown; i++) cards[i].Fly(Lying(i), 0.16f).After(i * 0.018f);
            yield return Wait.For(0.4);
        }
    }

    /// <param name="share">Of the whole deck.</param>
    public void Leave(float share)
    {
        int left = (int)MathF.Ceiling(share * Shown);
        foreach (var card in cards.Skip(left)) card.Destroy();
        if (left < cards.Count) cards.RemoveRange(left, cards.Count - left);
    }

    static Spot Lying(int index) => new(new(0, index * 1.6f, -index * 0.1f), default, Tall / KeltraCard.Tall);

    static Spot Parted(int index)
    {
        int side = index % 2 == 0 ? -1 : 1;
        var lying = Lying(index);
        return lying with { Position = lying.Position + new Vector3(side * Apart, 0, 0), Angles = new(0, 0, side * 7) };
    }
}
