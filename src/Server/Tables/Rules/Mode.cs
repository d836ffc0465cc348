using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The possible points at which a game ends. <c>Usual</c> is for tables whose creator hasn't chosen any.</summary>
readonly record struct Limit(int Least, int Most, int Usual)
{
    public int[] Range => [Least, Most];
    public bool Allows(int value) => value == 0 || value >= Least && value <= Most;
    public int Or(int value) => value == 0 ? Usual : value;
}

/// <summary>One of the four ways to play.</summary>
sealed record Mode
{
    public static readonly Mode Main = new()
    {
        Sides = 2,
        Par = 6,
        Lower = new(-21, -3, -7),
        Upper = new(3, 21, 7),
        Auction = new(3, 7, RankRule.UPTOWN, RankRule.DOWNTOWN, RankRule.NOTRUMP),
    };

    public static readonly Mode MainSolo = new()
    {
        Sides = 4,
        Lower = new(-50, -10, -21),
        Upper = new(10, 50, 21),
        Auction = new(1, 12, RankRule.TRUMP_SOLO, RankRule.NOTRUMP),
    };

    public static readonly Mode Plain = new() { Sides = 2, Par = 6, Upper = new(3, 21, 7) };
    public static readonly Mode PlainSolo = new() { Sides = 4, Upper = new(15, 50, 25) };

    /// <summary>The possible limits for a private table, and the default ones, in the order that the client expects.</summary>
    public static readonly int[][] GameEndScores =
        [Main.Lower.Range, Main.Upper.Range, Plain.Upper.Range, MainSolo.Lower.Range, MainSolo.Upper.Range, PlainSolo.Upper.Range];

    public static readonly int[] DefaultGameEnds =
        [MainSolo.Lower.Usual, MainSolo.Upper.Usual, PlainSolo.Upper.Usual, Main.Lower.Usual, Main.Upper.Usual, Plain.Upper.Usual];

    /// <summary>2 if partners sit opposite each other, 4 if everybody plays alone.</summary>
    public required int Sides { get; init; }

    /// <summary>The number of books that earn no points. A bid counts the books above it.</summary>
    public int Par { get; init; }

    /// <summary>Null for modes without bids. These have no kitty either, and the trump changes from round to round.</summary>
    public Auction? Auction { get; init; }

    /// <summary>A side with this number of points has lost. A usual limit of 0 means that there is none.</summary>
    public Limit Lower { get; init; }

    public required Limit Upper { get; init; }

    public bool IsSolo => Sides == 4;

    public static Mode Of(GameType game, bool isSolo) =>
        game is GameType.Tamble ? isSolo ? PlainSolo : Plain : isSolo ? MainSolo : Main;

    /// <summary>The points of a side for its books.</summary>
    /// <param name="books">The number of the side's books.</param>
    /// <param name="bid">The highest bid if it was this side's, or else null.</param>
    public int Points(int books, Bid? bid)
    {
        if (Auction is null) return Math.Max(0, books - Par);
        if (bid is not { } own) return 0;
        int points = books >= own.Amount + Par ? books - Par : -own.Amount;
        return own.Rule is RankRule.NOTRUMP ? 2 * points : points;
    }
}
