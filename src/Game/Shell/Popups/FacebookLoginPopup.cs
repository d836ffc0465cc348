/*
 * Builds a popup whose connect button dismisses it and then runs the callback passed to the
 * constructor, while DrawGains paints one row above the button for each entry of Gains.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Invites a guest to sign in with Facebook, and lists the advantages.</summary>
public sealed class FacebookLoginPopup : Popup
{
    /// <summary>
    /// Three rows end at 12 + 2 * 100 + 88 = 300. A fourth would reach down to 400, so check it
    /// against the button at the bottom edge.
    /// </summary>
    static readonly (Token Token, string Words)[] Gains =
    [
        (Token.Chip, "Keep your coins on every device"),
        (Token.Heart, "Play with your friends"),
        (Token.Gift, "Collect a bonus every few hours")
    ];

    public FacebookLoginPopup(Action connect) : base("Play with friends", 640, 520)
    {
        ClosesWithScene = true;
        Paper.Add(new Drawing(DrawGains), Place.All());
        Paper.Add(new Button("Connect with Facebook", Kind.Go, () => Connect(connect), Icon.Facebook) { Size = new(Paper.Size.X, 66) }, Place.Bottom(0).ByEdge);
    }

    void Connect(Action connect)
    {
        Dismiss();
        connect();
    }

    static void DrawGains(SKCanvas canvas, SKRect paper)
    {
        for (int i = 0; i < Gains.Length; i++)
        {
            // Rows start 100 apart and are 88 high, which leaves a gap of 12.
            var row = Brush.Box(0, 12 + i * 100, paper.Width, 88);
            Surfaces.Plate(canvas, row);
            Tokens.Draw(canvas, Gains[i].Token, 58, row.MidY, 62);
            Text.Draw(canvas, Gains[i].Words, 112, row.MidY, Text.Message, Palette.Ink);
        }
    }
}
