using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The gift that a player received last, beside his picture. A press opens the catalogue.</summary>
public sealed class GiftSpot : Node
{
    const float Side = 52, GiftSize = 58, Fade = 0.5f, Flight = 2;
    const float WingsSeconds = 1, WingsRoom = 9; // half the height by which the wings grow downwards

    static readonly Vector2 Home = new(0, 4);

    readonly Drawing box = new((canvas, area) => Gifts.Box(canvas, area.MidX, area.MidY));
    readonly GiftObject giftImage;
    Action? arrived; // called when the flying gift has arrived

    public GiftSpot(GiftObject giftImage, Action click)
    {
        this.giftImage = giftImage;
        Size = new(Side);
        var button = new DrawnButton(Side, Side, (canvas, area, press) => Gifts.Spot(canvas, area.MidX, area.MidY, press), click);
        button.Name = "Gift";
        button.Hint = "Send a gift";
        Add(button, Place.All());
        Add(box, Place.All());
        giftImage.Size = new(GiftSize);
        Add(giftImage, Place.Center(Home.X, Home.Y));
    }

    public void SetGift(Gift? gift)
    {
        Rest();
        box.Alpha = gift == null ? 1 : 0;
        giftImage.Initialize(gift);
        EndFlight();
    }

    /// <summary>Moves the gift here from another node.</summary>
    /// <param name="callback">Called when the gift has arrived, can't be shown, or the player has left.</param>
    public void ReceiveGift(Gift? gift, Node from, Action callback)
    {
        Rest();
        arrived = callback;
        giftImage.Alpha = 0;
        giftImage.Initialize(gift, canBeSeen =>
        {
            if (canBeSeen) Animate(from);
            else EndFlight();
        });
    }

    /// <summary>Makes room for the seat's wings: the gift stays level with their middle.</summary>
    public void WingsOpen() => MoveYTo(Place.Offset.Y - WingsRoom, WingsSeconds, Ease.SineOut);

    public void WingsClosed() => MoveYTo(Place.Offset.Y, WingsSeconds, Ease.SineOut);

    void Animate(Node from)
    {
        giftImage.Position = giftImage.PositionBelow(from.Middle);
        new Timeline(giftImage)
            .Append(box.FadeTo(0, Fade)).Join(giftImage.FadeTo(1, Fade))
            .Append(giftImage.MoveYTo(Home.Y, Flight, Ease.CubicInOut)).Join(giftImage.MoveXTo(Home.X, Flight, Ease.QuadInOut))
            .Call(EndFlight);
    }

    void EndFlight()
    {
        var callback = arrived;
        arrived = null;
        callback?.Invoke();
    }

    void Rest()
    {
        giftImage.KillMotions();
        giftImage.Position = new(Home, 0);
        giftImage.Alpha = 1;
    }
}
