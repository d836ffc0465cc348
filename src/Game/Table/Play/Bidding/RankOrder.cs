using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The order of suits and rank rules on the choice panels.</summary>
static class RankOrder
{
    const string High = "A  K  Q  J  ...  2", Low = "A  2  3  4  ...  K";

    public static void Draw(SKCanvas canvas, SKRect area, RankRule rule, bool on, Press press)
    {
        if (rule == RankRule.DOWNTOWN) Choices.Rule(canvas, area, Icon.Downtown, "Downtown", Low, on, press);
        else Choices.Rule(canvas, area, Icon.Uptown, "Uptown", High, on, press);
    }

    /// <summary>The trump's number in messages.</summary>
    public static int Code(this Suit suit) => suit switch
    {
        Suit.Hearts => 1,
        Suit.Spades => 2,
        Suit.Diamonds => 3,
        Suit.Clubs => 4
    };
}
