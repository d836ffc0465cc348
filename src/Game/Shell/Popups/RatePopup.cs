using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Asks a player who has just won to rate the game.</summary>
public sealed class RatePopup : Popup
{
    const float Gap = 12;

    /// <param name="answer">Called with true if he wants to rate it.</param>
    public RatePopup(Action<bool> answer) : base("Enjoying Quellin?", 640, 520, closes: false)
    {
        ClosesWithScene = true;
        HandlesBackButton = false;
        Paper.Add(new Drawing(DrawStars), Place.All());
        Paper.Add(new Label("A good rating helps other players find us.", Text.Message), Place.Top(252));
        var size = new Vector2((Paper.Size.X - Gap) / 2, 64);
        Paper.Add(new Button("Not now", Kind.Secondary, () => Answer(false)) { Size = size }, Place.BottomLeft(0, 0).ByEdge);
        Paper.Add(new Button("Give 5 stars", Kind.Go, () => Answer(true)) { Size = size }, Place.BottomRight(0, 0).ByEdge);

        void Answer(bool yes)
        {
            Dismiss();
            answer(yes);
        }
    }

    // The star in the middle is the largest.
    static void DrawStars(SKCanvas canvas, SKRect paper)
    {
        Festive.Rays(canvas, paper.MidX, 116, 176, strength: 0.6f);
        for (int i = -2; i <= 2; i++)
        {
            float x = paper.MidX + i * 98, y = 116 + Math.Abs(i) * 12, radius = 44 - Math.Abs(i) * 3;
            Marks.Star(canvas, x, y + 5, radius, Palette.Bronze);
            Marks.Star(canvas, x, y, radius, Palette.Gold);
        }
    }
}
