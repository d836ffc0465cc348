/*
 * Draws the trump as a suit on a round coin. The constructor translates the protocol's suit and
 * rejects NONE and JOKER, so Draw needs no case for a missing trump.
 */
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The trump's suit on a coin of paper.</summary>
sealed class TrumpSign : Node
{
    readonly Suit suit;

    public TrumpSign(Suits trump)
    {
        suit = trump switch
        {
            Suits.HEART => Suit.Hearts,
            Suits.DIAMOND => Suit.Diamonds,
            Suits.CLUB => Suit.Clubs,
            Suits.SPADE => Suit.Spades,
            Suits.NONE or Suits.JOKER => throw new ArgumentException($"{trump} is no trump.")
        };
        Size = new(64);
    }

    protected override void Draw(SKCanvas canvas)
    {
        // Half the width serves as both centre and radius: at size 64 it is 32, and the suit gets
        // 35.2.
        float middle = Size.X / 2;
        Brush.Shadow(canvas, Brush.Around(middle, middle, middle), middle, 6);
        Brush.Disc(canvas, middle, middle, middle, Palette.Paper, Palette.Sand);
        canvas.DrawCircle(middle, middle, middle, Brush.Line(Palette.Gold, 3));
        SuitSigns.Draw(canvas, suit, middle, middle, middle * 1.1f, SuitSigns.Ink(suit));
    }
}
