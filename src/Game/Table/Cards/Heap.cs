/*
 * Shows an opponent's dealt cards as a small fan at his seat. Receive flies each card in from a
 * given node, PickUp then shrinks and fades the whole heap towards the player, and Empty, run when
 * that fade ends, restores the node for another deal.
 */
using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The cards dealt to another player. He picks them up when all have arrived.</summary>
sealed class Heap : Node
{
    const float FlightSeconds = 0.4f, PickUpSeconds = 0.4f, Height = 92;

    readonly ProfilePosition seat;

    public Heap(ProfilePosition seat)
    {
        this.seat = seat;
        Place = Home(seat);
    }

    /// <param name="share">The card's place in the row, from 0 to 1.</param>
    public void Receive(Card card, Node from, float share)
    {
        Add(card);
        card.LieOn(from);
        float way = share - 0.5f;
        // With way from -0.5 to 0.5, the top seat's cards spread from x -65 to 65; a side seat's
        // spread from y 45 to -45 and lie turned by 90 degrees.
        var (place, turn) = seat == ProfilePosition.TOP ? (new Vector3(way * 130, 0, 0), 0) : (new(0, way * -90, 0), 90);
        card.Fly(new(place, new(0, 0, turn - way * 26), Height / KeltraCard.Tall), FlightSeconds, Ease.SineInOut, arc: new(0, 8, -60));
    }

    public void PickUp(Node player)
    {
        MoveTo(SpotOn(player) with { Scale = 0.3f }, PickUpSeconds, Ease.SineIn);
        FadeTo(0, PickUpSeconds, Ease.ExpoIn).Then(Empty);
    }

    public void Empty()
    {
        // Running motions are stopped first, as they could overwrite the values restored below.
        KillMotions();
        Clear();
        Place = Home(seat);
        Scale = Vector3.One;
        Alpha = 1;
    }

    static Place Home(ProfilePosition seat) => seat switch
    {
        ProfilePosition.LEFT => Place.TopLeft(236, 388),
        ProfilePosition.TOP => Place.Top(278),
        ProfilePosition.RIGHT => Place.TopRight(236, 388),
        ProfilePosition.BOTTOM => throw new ArgumentException("The player holds his cards in his hand.")
    };
}
