using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The cards of the one game that the tutorial tells. What the hostess says is true of them: clubs become trump.</summary>
static class TutorialCards
{
    public static readonly int LittleJoker = (int)Ranks.LITTLEJOKER, BigJoker = (int)Ranks.BIGJOKER;

    /// <summary>As the player is dealt them.</summary>
    public static readonly int[] Dealt =
    [
        Diamond(Ranks.THREE), Diamond(Ranks.SIX),
        Club(Ranks.FIVE), Club(Ranks.SEVEN), Club(Ranks.KING), Club(Ranks.ACE),
        Spade(Ranks.TWO), Spade(Ranks.SIX), Spade(Ranks.EIGHT), Spade(Ranks.NINE), Spade(Ranks.JACK),
        LittleJoker
    ];

    /// <summary>The same cards in the order that they get when clubs are trump.</summary>
    public static readonly int[] Sorted =
    [
        Spade(Ranks.TWO), Spade(Ranks.SIX), Spade(Ranks.EIGHT), Spade(Ranks.NINE), Spade(Ranks.JACK),
        Diamond(Ranks.THREE), Diamond(Ranks.SIX),
        Club(Ranks.FIVE), Club(Ranks.SEVEN), Club(Ranks.KING), Club(Ranks.ACE),
        LittleJoker
    ];

    public static readonly int[] Kitty =
        [Heart(Ranks.TWO), Spade(Ranks.KING), Heart(Ranks.FOUR), Club(Ranks.NINE), Club(Ranks.TEN), BigJoker];

    public static readonly int[] Discarded =
        [Diamond(Ranks.THREE), Diamond(Ranks.SIX), Spade(Ranks.TWO), Spade(Ranks.NINE), Heart(Ranks.TWO), Heart(Ranks.FOUR)];

    /// <summary>What the player begins the first trick with.</summary>
    public static readonly int[] Kept =
    [
        Spade(Ranks.SIX), Spade(Ranks.EIGHT), Spade(Ranks.JACK), Spade(Ranks.KING),
        Club(Ranks.FIVE), Club(Ranks.SEVEN), Club(Ranks.NINE), Club(Ranks.TEN), Club(Ranks.KING), Club(Ranks.ACE),
        LittleJoker, BigJoker
    ];

    /// <summary>From the player clockwise. The partner wins.</summary>
    public static readonly int[] FirstTrick = [Spade(Ranks.KING), Spade(Ranks.FOUR), Spade(Ranks.ACE), Spade(Ranks.SEVEN)];

    /// <summary>From the partner clockwise. The player wins with a trump.</summary>
    public static readonly int[] SecondTrick = [Diamond(Ranks.QUEEN), Diamond(Ranks.ACE), Club(Ranks.FIVE), Diamond(Ranks.EIGHT)];

    public static readonly int[] AfterFirstTrick = [.. Kept.Except(FirstTrick)];
    public static readonly int[] AfterSecondTrick = [.. AfterFirstTrick.Except(SecondTrick)];

    static int Diamond(Ranks rank) => Id(Suits.DIAMOND, rank);
    static int Club(Ranks rank) => Id(Suits.CLUB, rank);
    static int Heart(Ranks rank) => Id(Suits.HEART, rank);
    static int Spade(Ranks rank) => Id(Suits.SPADE, rank);

    static int Id(Suits suit, Ranks rank) => 13 * (int)suit + (int)rank;
}
