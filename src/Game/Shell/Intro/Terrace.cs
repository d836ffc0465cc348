using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The background of the login screen: a terrace at dusk with pulsing lamps, and the game's logo.</summary>
public sealed class Terrace : Node
{
    readonly Lamplight light = new();

    public Terrace() => Add(light, Place.All());

    // The lamps move in every second frame of the button's glow, so they need no frames of their own.
    protected override void OnStart() => light.FadeTo(0.2f, 2.4f, Ease.SineInOut).Repeat(Loop.BackAndForth).Pace(10);

    protected override void Draw(SKCanvas canvas)
    {
        var window = new SKRect(0, 0, Size.X, Size.Y);
        Scenery.Terrace(canvas, window);
        float top = (Size.Y - Stage.Height) / 2; // the window's upper edge, in the view
        canvas.Translate(0, top);
        window.Offset(0, -top);
        Felt.Foreground(canvas, window, 692, Felt.Colors[0]);
        Tokens.Stack(canvas, window.MidX - 300, 776, 74, 5);
        Tokens.Stack(canvas, window.MidX - 218, 784, 74, 2);
        Tokens.Stack(canvas, window.MidX + 264, 780, 74, 4);
        for (int i = 0; i < 5; i++) DrawCard(canvas, window.MidX, i);
        Marks.Logo(canvas, window.MidX, 244, 560);
    }

    // Draws one of the four aces and the joker that are fanned out on the table.
    static void DrawCard(SKCanvas canvas, float middle, int index)
    {
        canvas.Save();
        canvas.RotateDegrees((index - 2) * 9, middle, 1060);
        var card = Cards.At(middle, 822, 186);
        Cards.Shadow(canvas, card, 4);
        if (index == 4) Cards.Face(canvas, card, Joker.Big);
        else Cards.Face(canvas, card, Rank.Ace, (Suit)index);
        canvas.Restore();
    }

    sealed class Lamplight : Node
    {
        protected override void Draw(SKCanvas canvas) => Scenery.Lamplight(canvas, new(0, 0, Size.X, Size.Y));
    }
}
