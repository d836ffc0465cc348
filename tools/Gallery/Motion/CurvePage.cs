/*
 * Shows two Bezier splines at work. Cards open one after another from the start of the fan curve
 * to even places along it, while a chip runs to and fro on a second curve that DrawPath marks with
 * dots. Tweens drive both movements from OnStart, and Stand sets a card's position and angle
 * together.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Game;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Gallery;

/// <summary>Cards are spread along a curve, each rotated to its direction, and a chip moves along another one.</summary>
sealed class CurvePage : ControlPage
{
    const int Cards = 12;

    readonly BezierSpline fan = new(new(-560, 40, 0), new(-300, 250, 0), new(300, 250, 0), new(560, 40, 0));
    /// <summary>
    /// Two cubic pieces that share the fourth point, index 3.
    /// </summary>
    readonly BezierSpline path = new(
        new(-600, -160, 0), new(-450, -330, 0), new(-250, -330, 0), new(-100, -200, 0), new(50, -70, 0), new(450, -60, 0), new(600, -200, 0));
    readonly Card[] cards = [.. Enumerable.Range(0, Cards).Select(i => new Card(i * 4 + 1))];
    readonly Node walker = new Drawing(56, 56, (canvas, area) => Tokens.Draw(canvas, Token.Chip, area.MidX, area.MidY, 56));

    public CurvePage() : base("Card paths", (canvas, area) => Brush.Shade(canvas, area, 0, Felt.Colors[0].Lit, Felt.Colors[0].Shade))
    {
        path.SetControlPointMode(3, BezierControlPointMode.Aligned);
        Desk.Add(new Drawing(DrawPath), Place.All());
        foreach (var card in cards) Desk.Add(card);
        Desk.Add(walker);
    }

    public override float[] Moments => [0.4f, 2.5f];

    protected override void OnStart()
    {
        // Places run from 0.04 to 0.96 in steps of 1/12; the last card starts after 1.1 s and
        // arrives at 1.7 s.
        for (int i = 0; i < Cards; i++) Open(cards[i], (i + 0.5f) / Cards, i * 0.1f);
        _ = new Tween(walker, 4, t => walker.Position = path.GetPoint(t), Ease.SineInOut).Repeat(Loop.BackAndForth);
    }

    void Open(Card card, float place, float delay)
    {
        // Puts the card at the start now, as the tween begins after its delay.
        Stand(card, 0);
        _ = new Tween(card, 0.6f, t => Stand(card, place * t)).After(delay);
    }

    void Stand(Card card, float place)
    {
        var direction = fan.GetDirection(place);
        card.Position = fan.GetPoint(place);
        card.Angles = new(0, 0, MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI);
    }

    void DrawPath(SKCanvas canvas, SKRect area)
    {
        for (int i = 0; i <= 60; i++)
        {
            var point = path.GetPoint(i / 60f);
            // Positions count y upwards from the middle, the canvas downwards from the top, hence
            // the minus.
            canvas.DrawCircle(area.MidX + point.X, area.MidY - point.Y, 4, Brush.Fill(Palette.Paper.Fade(0.5f)));
        }
    }
}
