using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The values of the jokers are their card ids.</summary>
public enum Ranks
{
    NONE, TWO, THREE, FOUR, FIVE, SIX, SEVEN, EIGHT, NINE, TEN, JACK, QUEEN, KING, ACE, LITTLEJOKER = 53, BIGJOKER = 54
}

/// <summary>
/// A card's suit, rank and weight. The id, as the server sends it, is 1 to 13 for the diamonds from two to ace; clubs, hearts and spades
/// follow, then the little and the big joker.
/// </summary>
public sealed class CardModel(int index)
{
    const int SuitSize = 13, JokerBase = 50_000, SuitBase = 100;

    public int Index { get; } = index;
    public Suits Suit { get; } = IndexToSuit(index);
    public Ranks Rank { get; } = IndexToRank(index);

    /// <summary>The hand is sorted by weight, lowest first.</summary>
    public int Weight { get; private set; }

    public static Suits IndexToSuit(int index) => index switch
    {
        53 or 54 => Suits.JOKER,
        > 0 and < 53 => (Suits)((index - 1) / SuitSize),
        _ => Suits.NONE
    };

    public static Ranks IndexToRank(int index) => index switch
    {
        53 or 54 => (Ranks)index,
        > 0 and < 53 => (Ranks)((index - 1) % SuitSize + 1),
        _ => Ranks.NONE
    };

    /// <summary>
    /// Suits follow one another in a fixed circle that ends with the trump. Without a trump, jokers are worth nothing and come first.
    /// </summary>
    public void AssignWeight(RankRule rankRule, Suits trump) => Weight = SuitWeight(rankRule, trump) + RankWeight(rankRule);

    /// <summary>The suit in the terms of <c>KeltraCard</c>.</summary>
    public SuitType GetSuitType() => Suit switch
    {
        Suits.NONE => SuitType.NONE,
        Suits.DIAMOND => SuitType.DIAMONDS,
        Suits.CLUB => SuitType.CLUBS,
        Suits.HEART => SuitType.HEARTS,
        Suits.SPADE => SuitType.SPADES,
        Suits.JOKER => SuitType.JOKER
    };

    public RankType GetRankType() => Rank switch
    {
        Ranks.NONE => RankType.NONE,
        Ranks.ACE => RankType.ACE,
        Ranks.LITTLEJOKER => RankType.LITTLEJOKER,
        Ranks.BIGJOKER => RankType.BIGJOKER,
        _ => (RankType)(Rank + 1)
    };

    public override string ToString() => $"{Rank} of {Suit}";

    int SuitWeight(RankRule rankRule, Suits trump)
    {
        if (Suit == Suits.JOKER) return trump == Suits.NONE && rankRule != RankRule.NOT_SELECTED ? 0 : JokerBase;
        int weight = ((int)Suit + 1) * SuitBase;
        if (trump == Suits.NONE || Suit > trump) return weight;
        return weight * (Suit == trump ? 100 : 10);
    }

    int RankWeight(RankRule rankRule)
    {
        if (Suit == Suits.JOKER) return (int)Rank;
        return rankRule switch
        {
            RankRule.NOTRUMP or RankRule.UPTOWN or RankRule.NOT_SELECTED => (int)Rank,
            RankRule.DOWNTOWN => Rank == Ranks.ACE ? 0 : -(int)Rank,
            RankRule.TRUMP_SOLO => 0
        };
    }
}
