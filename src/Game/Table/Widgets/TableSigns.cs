using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The signs for trumps and rank rules, which are the same everywhere at a table.</summary>
static class TableSigns
{
    /// <returns>Null if the suit can't be trump.</returns>
    public static Icon? Of(Suits trump) => trump switch
    {
        Suits.HEART => Icon.Hearts,
        Suits.SPADE => Icon.Spades,
        Suits.DIAMOND => Icon.Diamonds,
        Suits.CLUB => Icon.Clubs,
        Suits.NONE => Icon.NoTrump,
        Suits.JOKER => null
    };

    /// <returns>Null if the rule doesn't say which cards win.</returns>
    public static Icon? Of(RankRule rule) => rule switch
    {
        RankRule.NOTRUMP => Icon.NoTrump,
        RankRule.UPTOWN => Icon.Uptown,
        RankRule.DOWNTOWN => Icon.Downtown,
        RankRule.NOT_SELECTED or RankRule.TRUMP_SOLO => null
    };

    /// <summary>The sign's colour on paper.</summary>
    public static SKColor Ink(Icon sign) => sign switch
    {
        Icon.Hearts => Palette.Hearts,
        Icon.Spades => Palette.Spades,
        Icon.Diamonds => Palette.Diamonds,
        Icon.Clubs => Palette.Clubs,
        _ => Choices.Ink(sign)
    };
}
