/*
 * Builds the popup that names the step the player had reached, with a single button to dismiss it.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The event has ended while the player was away.</summary>
public sealed class TreasureHuntExpiredPopup : Popup
{
    /// <summary>
    /// TreasureHuntOver passes only steps above 0 and hands its done callback over as onDismiss, so
    /// that arrival step lasts until the dismissal.
    /// </summary>
    public TreasureHuntExpiredPopup(int step) : base("Treasure Hunt", 680, 420)
    {
        ClosesWithScene = true;
        Paper.Add(new Drawing(140, 140, (canvas, area) => Tokens.Draw(canvas, Token.Chest, area.MidX, area.MidY, 140)), Place.Top(80));
        string text = $"YOU WERE IN STEP {step} BUT TREASURE HUNT IS OVER.\nTRY TO WIN NEXT TIME.";
        Paper.Add(new Label(text, Text.Heading, Palette.Ink, width: Paper.Size.X, align: Align.Center), Place.Top(200));
        Paper.Add(new Button("OK", Kind.Go, Dismiss) { Size = new(280, 64) }, Place.Bottom(32));
    }
}
