/*
 * Checks the rules of the game as plain functions, without a server or a running game. Ranking
 * decides who wins a trick and which cards may be thrown, the auction of a Mode compares bids, and
 * Mode.Points scores a round. The helpers at the end turn short texts such as "h5" and "4N" into
 * cards and bids.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class RuleTests
{
    const bool High = false, Low = true;

    /// <summary>
    /// An ace stays the highest card even if low cards win: "d9 dK d2 dA" goes to dA. Without
    /// trumps a joker can't win, and the first other card sets the suit, so "jB d2 cA d3" goes to
    /// d3.
    /// </summary>
    [Theory]
    [InlineData(Suits.NONE, High, "d9 dK dQ sA", "dK")]
    [InlineData(Suits.NONE, Low, "d9 dK d2 dA", "dA")]
    [InlineData(Suits.NONE, Low, "d9 dK d3 d2", "d2")]
    [InlineData(Suits.CLUB, High, "dA dK c2 c3", "c3")]
    [InlineData(Suits.CLUB, Low, "dA c9 c2 cK", "c2")]
    [InlineData(Suits.CLUB, Low, "cA jL jB c2", "jB")]
    [InlineData(Suits.CLUB, High, "hT sA h2 hJ", "hJ")]
    [InlineData(Suits.NONE, High, "jB jL d2 c3", "d2")]
    [InlineData(Suits.NONE, High, "jB d2 cA d3", "d3")]
    [InlineData(Suits.NONE, High, "d2 jB jL s4", "d2")]
    public void A_trick_goes_to_the_highest_trump_or_the_highest_card_of_the_leading_suit(Suits trump, bool isLow, string trick, string best) =>
        Assert.Equal(best, CardsHelper.GetName(new Ranking(trump, isLow).Best(Cards(trick))));

    /// <summary>
    /// Jokers count as trumps, so with hearts as trumps jB may follow h9. Without trumps they
    /// belong to no suit: after jL alone every card is allowed, after "jL h9" only hearts.
    /// </summary>
    [Theory]
    [InlineData(Suits.HEART, "s2 sA jB h3", "", "s2 sA jB h3")]
    [InlineData(Suits.HEART, "s2 sA jB h3", "s9", "s2 sA")]
    [InlineData(Suits.HEART, "s2 jB h3", "h9", "jB h3")]
    [InlineData(Suits.HEART, "s2 jB h3", "jL", "jB h3")]
    [InlineData(Suits.HEART, "s2 jB h3", "c9", "s2 jB h3")]
    [InlineData(Suits.NONE, "s2 jB h3", "s9", "s2")]
    [InlineData(Suits.NONE, "s2 jB h3", "c9", "s2 jB h3")]
    [InlineData(Suits.NONE, "s2 jB h3", "jL", "s2 jB h3")]
    [InlineData(Suits.NONE, "s2 jB h3", "jL h9", "h3")]
    public void Players_must_follow_suit_if_they_can(Suits trump, string hand, string trick, string allowed) =>
        Assert.Equal(Cards(allowed), new Ranking(trump).Allowed(Cards(hand), Cards(trick)));

    /// <summary>
    /// With partners, 4D beats 4U and 4N beats both, but 3N doesn't reach them. Nothing can follow
    /// 7N, so its list of allowed bids is empty.
    /// </summary>
    [Theory]
    [InlineData(false, "", "3U 7N", "2N 8U 3T 3?")]
    [InlineData(false, "4U", "4D 4N 5U", "4U 3N")]
    [InlineData(false, "4D", "4N 5U", "4D 4U")]
    [InlineData(false, "7N", "", "7N 8N")]
    [InlineData(true, "", "1T 12N", "0N 13T 1U")]
    [InlineData(true, "7T", "7N 8T", "7T 6N")]
    public void Bids_are_compared_by_amount_and_then_by_rule(bool isSolo, string highest, string allowed, string forbidden)
    {
        var auction = Mode.Of(GameType.Quellin, isSolo).Auction!;
        Bid? before = highest == "" ? null : ToBid(highest);
        Assert.All(Words(allowed), bid => Assert.True(auction.Allows(ToBid(bid), before), bid));
        Assert.All(Words(forbidden), bid => Assert.False(auction.Allows(ToBid(bid), before), bid));
    }

    /// <summary>
    /// With partners a bid counts the books above six: 5U needs 11, so 12 books give 6 points and
    /// 10 books cost 5. No trump doubles this: 4N with 11 books gives 10.
    /// </summary>
    [Theory]
    [InlineData(GameType.Quellin, false, "5U", 10, -5)]
    [InlineData(GameType.Quellin, false, "5U", 12, 6)]
    [InlineData(GameType.Quellin, false, "4N", 11, 10)]
    [InlineData(GameType.Quellin, false, "4N", 8, -8)]
    [InlineData(GameType.Quellin, false, "", 12, 0)]
    [InlineData(GameType.Quellin, true, "5T", 5, 5)]
    [InlineData(GameType.Quellin, true, "5T", 7, 7)]
    [InlineData(GameType.Quellin, true, "5N", 4, -10)]
    [InlineData(GameType.Tamble, false, "", 8, 2)]
    [InlineData(GameType.Tamble, false, "", 5, 0)]
    [InlineData(GameType.Tamble, false, "", 13, 7)]
    [InlineData(GameType.Tamble, true, "", 4, 4)]
    public void Books_are_converted_to_points(GameType game, bool isSolo, string bid, int books, int points) =>
        Assert.Equal(points, Mode.Of(game, isSolo).Points(books, bid == "" ? null : ToBid(bid)));

    /// <summary>
    /// Finds each card by trying the numbers 1 to 54 and keeps the order of the text. An unknown
    /// name makes First throw.
    /// </summary>
    internal static int[] Cards(string names) => [.. Words(names).Select(name => Enumerable.Range(1, 54).First(card => CardsHelper.GetName(card) == name))];

    /// <summary>
    /// The last character is the rule and the rest is the amount, so "12N" works too. Other
    /// letters, as in "3?", stand for a bid without a rule.
    /// </summary>
    static Bid ToBid(string text) => new(int.Parse(text[..^1]), text[^1] switch
    {
        'U' => RankRule.UPTOWN,
        'D' => RankRule.DOWNTOWN,
        'N' => RankRule.NOTRUMP,
        'T' => RankRule.TRUMP_SOLO,
        _ => RankRule.NOT_SELECTED,
    });

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
