using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>What another player has been dealt. He picks it up when he has all of it.</summary>
sealed class Heap : Node
{
    const float Flight = 0.4f, PickingUp = 0.4f;

    static readonly Place[] Places = [Place.Center(), Place.TopLeft(236, 388), Place.Top(278), Place.TopRight(236, 388)];

    readonly int seat;

    public Heap(int seat) => Place = Places[this.seat = seat];

    /// <param name="share">How far in the row the card lies, from 0 to 1.</param>
    public void Receive(Card card, Node from, float share)
    {
        Add(card);
        card.LieOn(from);
        float way = share - 0.5f;
        bool level = seat == 2;
        var place = level ? new Vector3(way * 130, 0, 0) : new Vector3(0, way * -90, 0);
        card.Fly(new(place, new(0, 0, (level ? 0 : 90) - way * 26), 92 / KeltraCard.Tall), Flight, Ease.SineInOut, arc: new(0, 8, -60));
    }

    public void PickUp(Node player)
    {
        MoveTo(SpotOn(player) with { Scale = 0.3f }, PickingUp, Ease.SineIn);
        FadeTo(0, PickingUp, Ease.ExpoIn).Then(Empty);
    }

    public void Empty()
    {
        KillMotions();
        Clear();
        Place = Places[seat];
        (Scale, Alpha) = (Vector3.One, 1);
    }
}
