/*
 * Maps numbers by fixed switches that keep no state. The trump conversions have to stay inverse
 * for the four suits, and unknown numbers give NONE or "None" instead of an exception.
 */
namespace Quellin.Protocol;

/// <summary>Converts trumps and rank rules to the numbers that messages use.</summary>
public static class Trumps
{
    /// <summary>
    /// 1 gives HEART, which converts back to 1, but 0 gives NONE, which converts back to -1.
    /// </summary>
    public static Suits ConvertIntegerToTrump(int trump) => trump switch
    {
        1 => Suits.HEART,
        2 => Suits.SPADE,
        3 => Suits.DIAMOND,
        4 => Suits.CLUB,
        _ => Suits.NONE
    };

    /// <summary>-1 if this can't be trump.</summary>
    public static int ConvertTrumpToInteger(Suits trump) => trump switch
    {
        Suits.HEART => 1,
        Suits.SPADE => 2,
        Suits.DIAMOND => 3,
        Suits.CLUB => 4,
        Suits.NONE or Suits.JOKER => -1
    };

    public static string ConvertIntegerToTrumpString(int trump) => trump switch
    {
        1 => "Hearts",
        2 => "Spades",
        3 => "Diamonds",
        4 => "Clubs",
        _ => "None"
    };

    public static string ConvertIntegerToRankRuleString(int rankRule) => rankRule switch
    {
        1 => "Uptown",
        2 => "Downtown",
        _ => "None"
    };
}
