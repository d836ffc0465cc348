using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The signs for what is trump and how cards win: the same all over the table.</summary>
static class TableSigns
{
    /// <summary>None if the suit can't be trump.</summary>
    public static Icon? Of(Suits trump) => trump switch
    {
        Suits.HEART => Icon.Hearts,
        Suits.SPADE => Icon.Spades,
        Suits.DIAMOND => Icon.Diamonds,
        Suits.CLUB => Icon.Clubs,
        Suits.NONE => Icon.NoTrump,
        Suits.JOKER => null
    };

    /// <summary>None if the rule says nothing of the cards.</summary>
    public static Icon? Of(RankRule rule) => rule switch
    {
        RankRule.NOTRUMP => Icon.NoTrump,
        RankRule.UPTOWN => Icon.Uptown,
        RankRule.DOWNTOWN => Icon.Downtown,
        RankRule.NOT_SELECTED or RankRule.TRUMP_SOLO => null
    };

    /// <summary>On paper.</summary>
    public static SKColor Ink(Icon sign) => sign switch
    {
        Icon.Hearts => Palette.Hearts,
        Icon.Spades => Palette.Spades,
        Icon.Diamonds => Palette.Diamonds,
        Icon.Clubs => Palette.Clubs,
        _ => Choices.Ink(sign)
    };
}
