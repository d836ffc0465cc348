using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The cards of the tutorial's game. They fit what the hostess says: for example, clubs become trump.</summary>
static class TutorialCards
{
    public static readonly int LittleJoker = (int)Ranks.LITTLEJOKER, BigJoker = (int)Ranks.BIGJOKER;

    /// <summary>The player's cards, in the order in which he gets them.</summary>
    public static readonly int[] Dealt =
    [
        Diamond(Ranks.THREE), Diamond(Ranks.SIX),
        Club(Ranks.FIVE), Club(Ranks.SEVEN), Club(Ranks.KING), Club(Ranks.ACE),
        Spade(Ranks.TWO), Spade(Ranks.SIX), Spade(Ranks.EIGHT), Spade(Ranks.NINE), Spade(Ranks.JACK),
        LittleJoker
    ];

    /// <summary>The same cards, sorted for clubs as trump.</summary>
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

    /// <summary>The player's cards before the first trick.</summary>
    public static readonly int[] Kept =
    [
        Spade(Ranks.SIX), Spade(Ranks.EIGHT), Spade(Ranks.JACK), Spade(Ranks.KING),
        Club(Ranks.FIVE), Club(Ranks.SEVEN), Club(Ranks.NINE), Club(Ranks.TEN), Club(Ranks.KING), Club(Ranks.ACE),
        LittleJoker, BigJoker
    ];

    /// <summary>Clockwise from the player. The partner wins.</summary>
    public static readonly int[] FirstTrick = [Spade(Ranks.KING), Spade(Ranks.FOUR), Spade(Ranks.ACE), Spade(Ranks.SEVEN)];

    /// <summary>Clockwise from the partner. The player wins with a trump.</summary>
    public static readonly int[] SecondTrick = [Diamond(Ranks.QUEEN), Diamond(Ranks.ACE), Club(Ranks.FIVE), Diamond(Ranks.EIGHT)];

    public static readonly int[] AfterFirstTrick = [.. Kept.Except(FirstTrick)];
    public static readonly int[] AfterSecondTrick = [.. AfterFirstTrick.Except(SecondTrick)];

    static int Diamond(Ranks rank) => Id(Suits.DIAMOND, rank);
    static int Club(Ranks rank) => Id(Suits.CLUB, rank);
    static int Heart(Ranks rank) => Id(Suits.HEART, rank);
    static int Spade(Ranks rank) => Id(Suits.SPADE, rank);

    static int Id(Suits suit, Ranks rank) => 13 * (int)suit + (int)rank;
}
