/*
 * RulesText splits these strings at empty lines, joins the lines of a paragraph with spaces, and
 * turns a part that contains "|" into rows, one for each line. So prose can't contain "|", and a
 * row needs its three fields. The digits of the signs and the numbers in the sprite tags are both
 * indexes into RulesText.Pictures. The source needs plain \n line ends, because a raw string keeps
 * those of its file and the split looks for \n\n.
 */
namespace Quellin.Game;

/// <summary>
/// The rules, a page for each chapter of each mode. Paragraphs are separated by empty lines; a line of a list has its sign, its name and
/// its text separated by "|". Signs: 0 uptown, 1 downtown, 2 no trump, 3 to 6 hearts, spades, diamonds and clubs, 7 "then", 8 a star.
/// </summary>
static class RulesStrings
{
    public const string QuellinIntro = """
        Quellin is a trick-taking game for four players in two teams. Partners sit opposite each other.

        It is played with a standard deck of 52 cards and two jokers, a big one and a little one: 54 cards.

        The players bid for the right to name the trump suit. The team with the highest bid tries to reach 7 points or more.
        The other team tries to push it down to minus 7 or worse.

        You score points by bidding and by winning tricks. A trick that has been won is called a book.
        """;

    /// <summary>
    /// 4 × 12 = 48 cards are dealt, and 54 − 48 = 6 are left for the kitty.
    /// </summary>
    public const string QuellinDeal = """
        Each player gets 12 cards, 48 in all.

        The remaining six cards lie face down in the corner. They are the kitty, and go to whoever wins the bidding.
        """;

    /// <summary>
    /// A bid of 5 means 6 + 5 = 11 books, and 7 means 6 + 7 = 13. The line with the sprite tags
    /// shows the order: at the same number uptown is below downtown and downtown below no trump,
    /// then the next number follows. It has no "|", so it is drawn as a paragraph and not as a row.
    /// </summary>
    public const string QuellinBidding = """
        The player to the left of the dealer begins, and the bidding goes clockwise. Either pass, or bid higher than the last bid.

        A bid is a number from 3 to 7. It counts the books above six: whoever bids 5 promises 11 of the 13 books, and 7 means all of them.
        Together with the number you say how cards win:

        0|Uptown|There is a trump suit, and high cards win.
        1|Downtown|There is a trump suit, and low cards win.
        2|No trump|No suit is trump. The winner of the bidding chooses high or low.

        From the lowest bid to the highest:

        <size=28><b>3</b> <sprite=0>  <size=20><sprite=7></size>  <b>3</b> <sprite=1>  <size=20><sprite=7></size>  <b>3</b> <sprite=2>  <size=20><sprite=7></size>  <b>4</b> <sprite=0>  <size=20><sprite=7></size>  …  <size=20><sprite=7></size>  <b>7</b> <sprite=2></size>

        If the first three players pass, the dealer has to bid, usually 3. The trump suit is only named when the bidding is over.
        """;

    /// <summary>
    /// The winner of the bidding holds 12 + 6 = 18 cards and discards 6, so everybody has 12 cards
    /// for 12 tricks. The discarded cards are one more book, which gives the 13 of the scoring.
    /// </summary>
    public const string QuellinPlay = """
        Press a card to raise it, and press it again to play it.

        The winner of the bidding names the trump suit or, without trump, chooses uptown or downtown. They take the six cards of the kitty and
        discard any six cards, which count as their team's first book. Then they lead.

        Follow suit if you can; otherwise play any card. The best trump wins the trick, or the best card of the suit that was led
        if there is no trump. The winner leads next.

        From high to low:

        0|Uptown|Trumps: big joker, little joker, A, K, Q, J, 10 … 2. Other suits: A, K … 2.
        1|Downtown|Trumps: big joker, little joker, A, 2, 3 … K. Other suits: A, 2 … K.
        2|No trump|Jokers can't win. You can play them when you can't follow suit.

        If a joker is led when no suit is trump, the next player can play anything: the first card that isn't a joker sets the suit.
        """;

    /// <summary>
    /// The first row: 1 + 11 = 12 books are 12 − 6 = 6 points, enough for the bid of 5. 1 + 9 = 10
    /// books are 4 points, too few, so the 5 are lost. The second row: (11 − 6) × 2 = 10, while 8
    /// books are only 2 of the 4 promised, so 4 × 2 = 8 are lost.
    /// </summary>
    public const string QuellinScoring = """
        Both teams begin at 0. The game ends when a team has 7 points or more and wins, or minus 7 or worse and loses.

        There are 13 books: 12 tricks, and the kitty, which counts for the bidder's team. Each book above six is worth a point.
        Only the team with the highest bid wins or loses points. If it keeps its bid, it scores all the points it made; otherwise it loses what it bid.

        0|5 Uptown|The kitty and 11 books are 6 points: +6. The kitty and 9 books are only 4: −5.
        2|4 No Trump|Without trump everything counts double: 11 books give +10, and 8 books −8.

        At solo tables everybody plays alone. A bid from 1 to 12 says how many of the 12 tricks you will win, and the kitty doesn't count.
        """;

    public const string TambleIntro = """
        Tamble is a trick-taking game for four players in two teams. Partners sit opposite each other.

        It is played with a standard deck of 52 cards.

        The first team with 7 points or more wins. You score points by winning tricks.
        """;

    /// <summary>
    /// 4 × 13 = 52, so there is no kitty. The player to the dealer's left begins and then deals the
    /// next round, which moves the deal one seat clockwise.
    /// </summary>
    public const string TambleDeal = """
        Each player gets 13 cards, 52 in all.

        The first dealer is chosen at random. The player to the dealer's left begins, and play goes clockwise.
        Whoever began a round deals the next one.
        """;

    /// <summary>
    /// The chapter is needed although there is nothing to explain: both modes share the same five
    /// tabs, and without it Play and Scoring would appear under the wrong ones.
    /// </summary>
    public const string TambleBidding = "There is no bidding in Tamble.";

    /// <summary>
    /// The sprites show the order of the trump suits: 3 to 6 are hearts, spades, diamonds and
    /// clubs, 2 is no trump for the fifth round, and 7 stands between them.
    /// </summary>
    public const string TamblePlay = """
        Press a card to raise it, and press it again to play it.

        Each round has its trump suit, and every fifth round has none:

        <size=28><sprite=3> <sprite=7> <sprite=4> <sprite=7> <sprite=5> <sprite=7> <sprite=6> <sprite=7> <sprite=2></size>

        The player to the left of the dealer leads. Follow suit if you can; otherwise play a trump or any other card.
        The highest trump wins the trick. If there is none, the highest card of the suit that was led wins. The winner leads next.

        In every suit the cards rank A, K, Q, J, 10 … 2. In a round without trump all suits are equal.
        """;

    /// <summary>
    /// 8 tricks are 8 − 6 = 2 points and leave 5 for the other team, which is not above six. 13 − 6
    /// = 7 points reach the goal at once. The rows have the star, sign 8, because they concern no
    /// suit.
    /// </summary>
    public const string TambleScoring = """
        Both teams begin at 0. The first to reach 7 points wins the game.

        A round has 13 tricks, and each one above six is worth a point. So only one team scores, the one with at least 7 tricks;
        the other neither wins nor loses points.

        8|8 tricks|against 5 give 2 points, and the other team gets none.
        8|13 tricks|win the game in one round.

        At solo tables everybody plays alone, and each trick is worth a point.
        """;
}
