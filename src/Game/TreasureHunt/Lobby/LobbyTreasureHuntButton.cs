using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A way to the event for the edge of a screen, with its countdown. The lobby has the event's card in place of it.</summary>
public sealed class LobbyTreasureHuntButton : DrawnButton
{
    const float SlideTime = 0.9f, SlideDelay = 0.3f, HideTime = 0.27f;

    readonly TreasureHuntModel hunt;
    readonly Timer timer = new(18);
    Motion? slide;
    float shownAt;

    /// <param name="join">The event's own command looks at the player's level.</param>
    public LobbyTreasureHuntButton(TreasureHuntModel hunt, JoinTreasureHuntRequestSignal join) : base(196, 76, DrawPlate, join.Dispatch)
    {
        this.hunt = hunt;
        Name = "Treasure Hunt";
        Add(timer, Place.Center(32, 0));
        Active = false;
    }

    public void Show(bool animate)
    {
        Active = true;
        slide?.Kill();
        timer.StartTimer(hunt.TotalTime);
        shownAt = Place.Offset.X;
        Position = Position with { X = animate ? shownAt + Size.X + 40 : shownAt };
        if (animate) slide = MoveXTo(shownAt, SlideTime, Ease.ExpoOut).After(SlideDelay);
    }

    public void Hide()
    {
        slide?.Kill();
        slide = MoveXTo(shownAt + Size.X + 40, HideTime, Ease.ExpoIn).Then(() => Active = false);
    }

    static void DrawPlate(SKCanvas canvas, SKRect area, Press press)
    {
        Surfaces.Glass(canvas, area, 20);
        if (press is Press.Hover or Press.Pressed) canvas.DrawRoundRect(area, 20, 20, Brush.Line(Palette.Gold, 3));
        Tokens.Draw(canvas, Token.OpenChest, area.Left + 40, area.MidY - 4, 64);
    }
}
