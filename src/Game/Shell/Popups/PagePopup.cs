/*
 * Builds a popup from a title, a text, a line about the player and a callback that opens the page.
 * Both buttons dismiss it, but only the wide one goes on to run the callback. The picture of a
 * browser window is drawn in code by DrawPage.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Describes a web page and offers to open it in the player's browser.</summary>
public sealed class PagePopup : Popup
{
    const float Gap = 12, CloseButtonWidth = 220;

    public PagePopup(string title, string text, string player, Action open) : base(title, 720, 470)
    {
        ClosesWithScene = true;
        Priority = PopupPriority.IMMEDIATE; // the popup from which it was opened returns afterwards
        Paper.Add(new Drawing(140, 104, DrawPage), Place.Top(12).ByEdge);
        Paper.Add(new Label(text, Text.Message, width: 500, align: Align.Center), Place.Top(181));
        Paper.Add(new Label(player, Text.Label, Palette.Clay), Place.Top(256));
        Paper.Add(new Button("Close", Kind.Secondary, Dismiss) { Size = new(CloseButtonWidth, 66) }, Place.BottomLeft(0, 0).ByEdge);
        // The width is what the close button and the gap leave over, so the two buttons fill the
        // row whatever the paper's width is.
        var button = new Button("Open in browser", Kind.Go, () => Open(open), Icon.Globe) { Size = new(Paper.Size.X - CloseButtonWidth - Gap, 66) };
        Paper.Add(button, Place.BottomRight(0, 0).ByEdge);
    }

    void Open(Action page)
    {
        Dismiss();
        page();
    }

    static void DrawPage(SKCanvas canvas, SKRect sign)
    {
        Brush.Shadow(canvas, sign, 14, 6);
        Brush.Shade(canvas, sign, 14, SKColors.White, Palette.Cream);
        // Drawn over the white sheet as its title bar, so it has to come after it. The dots sit at
        // half its height of 24.
        Brush.Shade(canvas, new(sign.Left, sign.Top, sign.Right, sign.Top + 24), 12, Palette.Slate, Palette.Dusk);
        for (int i = 0; i < 3; i++) canvas.DrawCircle(sign.Left + 16 + i * 14, sign.Top + 12, 4, Brush.Fill(Palette.Mist));
        // The shift of 12 centres the globe below the title bar: on a sheet 104 high, the free
        // part from 24 to 104 has its middle at 52 + 12 = 64.
        Icons.Draw(canvas, Icon.Globe, sign.MidX, sign.MidY + 12, 54, Palette.Sky);
    }
}
