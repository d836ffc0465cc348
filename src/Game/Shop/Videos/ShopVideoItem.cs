/*
 * Draws a shop card that offers a video, with a play sign on the left and heading, amount and
 * button on the right. The constructor splits the given size into two areas, which place the
 * button and guide Draw, so a later change of Size would not move them.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A rewarded video among the packages of the shop.</summary>
sealed class ShopVideoItem : Node
{
    readonly int reward;
    readonly SKRect picture, side;

    public ShopVideoItem(int reward, SKSize size, Action watch)
    {
        this.reward = reward;
        Size = new(size.Width, size.Height);
        // At a width of 400 the picture runs from 10 to 194 and the side from 208 to 384, which
        // makes the button 176 wide.
        picture = new(10, 10, 10 + size.Width * 0.46f, size.Height - 10);
        side = new(picture.Right + 14, 0, size.Width - 16, size.Height);
        var button = new Button("Watch", Kind.Secondary, watch, Icon.Video) { Size = new(side.Width, 58) };
        // The button is 58 high and starts 74 above the bottom edge, which leaves 16 below it.
        Add(button, Place.TopLeft(side.Left, side.Bottom - 74).ByEdge);
    }

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Paper(canvas, new(0, 0, Size.X, Size.Y), 24);
        Felt.Swatch(canvas, picture, 14, Felt.Colors[4]);
        Brush.Disc(canvas, picture.MidX, picture.MidY, 52, Palette.Paper, Palette.Sand);
        Icons.Draw(canvas, Icon.Play, picture.MidX + 4, picture.MidY, 70, Felt.Colors[4].Shade);
        Text.Draw(canvas, "Free coins", side.MidX, 62, Text.Heading, Palette.Clay, Align.Center);
        string amount = reward.ToString("N0", CultureInfo.InvariantCulture);
        Text.Draw(canvas, amount, side.MidX, side.MidY - 12, Text.Title with { Size = 34 }, Palette.Ink, Align.Center);
    }
}
