/*
 * Draws the lobby's shop button and plays one animation at a time on it. Play stores the animation
 * and starts a tween, which passes its progress to Show; that keeps it in share and asks for a
 * redraw. Draw derives each position from animation and share alone.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The button that opens the shop in the lobby. It has some animations that draw attention to it.</summary>
public sealed class LobbyShopButton : Button
{
    const float Duration = 0.9f, Landing = 0.5f; // seconds; the part of them after which falling money is in the bag
    const float BagPlace = 46, BagSize = 32, TextPlace = 72;

    static readonly TextStyle Letters = new(24, Weight.Black);

    Animation animation;
    /// <summary>
    /// Progress from 0 to 1. At 1 each animation is at rest, so a button that hasn't played yet
    /// shows a still bag.
    /// </summary>
    float share = 1;

    public LobbyShopButton(Action open) : base("Shop", click: open, icon: Look.Icon.Shop) => Size = new(164, 60);

    public enum Animation { Cart, CartMask, Coin, Cash }

    public void Play(Animation animation)
    {
        this.animation = animation;
        _ = new Tween(this, Duration, Show, Ease.Linear);
    }

    protected override void Draw(SKCanvas canvas)
    {
        var ink = Buttons.Key(canvas, Area, 16, Kind, State);
        var face = Buttons.Face(Area, State);
        Look.Text.Draw(canvas, Text, TextPlace, face.MidY, Letters, ink);
        // The money comes before the bag, so the bag covers it as it lands. The shine comes after
        // and passes over both.
        if (animation is Animation.Coin or Animation.Cash) DrawMoney(canvas, face);
        DrawBag(canvas, face, ink);
        if (animation == Animation.CartMask && share < 1) DrawShine(canvas, face);
        DrawFocus(canvas, Area, 16);
    }

    void Show(float share)
    {
        this.share = share;
        Redraw();
    }

    // The bag swings, or jumps when money has fallen into it.
    void DrawBag(SKCanvas canvas, SKRect face, SKColor ink)
    {
        bool getsMoney = animation is Animation.Coin or Animation.Cash;
        // Two full swings that die away: at a share of 0.125 the bag leans by 18 * 1 * 0.875 =
        // 15.75 degrees, and at 1 by none.
        float swing = getsMoney ? 0 : 18 * MathF.Sin(share * 4 * MathF.PI) * (1 - share);
        // One bounce in the second half: at a share of 0.75 the jump is 1 and the bag 1.2 times
        // its size.
        float jump = getsMoney && share > Landing ? MathF.Sin((share - Landing) / (1 - Landing) * MathF.PI) : 0;
        canvas.Save();
        // It turns about its top edge, as if hung there, and below grows from its bottom edge, so
        // it seems to leap up.
        canvas.RotateDegrees(swing, BagPlace, face.MidY - BagSize / 2);
        canvas.Scale(1 + 0.2f * jump, 1 + 0.2f * jump, BagPlace, face.MidY + BagSize / 2);
        Icons.Draw(canvas, Look.Icon.Shop, BagPlace, face.MidY, BagSize, ink);
        canvas.Restore();
    }

    void DrawMoney(SKCanvas canvas, SKRect face)
    {
        if (share >= Landing) return;
        float fall = share / Landing;
        var token = animation == Animation.Coin ? Token.Chip : Token.Cash;
        // The square makes the fall speed up. Half way down the money is still 44 * 0.75 = 33
        // above the bag's middle, and its size has shrunk from 30 to 23.
        Tokens.Draw(canvas, token, BagPlace, face.MidY - 44 * (1 - fall * fall), 30 - 14 * fall);
    }

    void DrawShine(SKCanvas canvas, SKRect face)
    {
        const float width = 26;
        canvas.Save();
        Brush.Clip(canvas, face, 16);
        canvas.Skew(-0.4f, 0);
        // Runs from one width before the left edge to two widths past the right one. The skew
        // shifts the stripe left by 0.4 of its y, and the extra way makes up for that.
        float left = face.Left - width + share * (face.Width + 3 * width);
        canvas.DrawRect(Brush.Box(left, face.Top, width, face.Height), Brush.Fill(SKColors.White.Fade(0.45f)));
        canvas.Restore();
    }
}
