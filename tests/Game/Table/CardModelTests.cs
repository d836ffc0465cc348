/*
 * Checks how CardModel derives suit and rank from a card id, and how the weight from AssignWeight
 * orders a hand. Weights depend on trump and rank rule, so they are assigned to each card before
 * sorting.
 */
namespace Quellin.Game.Tests;

public class CardModelTests
{
    const string Hand = "d2 dT dA c3 cA h2 hK hA s3 sA jL jB";

    /// <summary>
    /// The expected hands run from the lowest weight to the highest. DOWNTOWN turns the ranks round
    /// but leaves the ace on top (hK h2 hA), and NOTRUMP moves the jokers from the end to the
    /// front.
    /// </summary>
    [Theory]
    [InlineData(Suits.HEART, RankRule.UPTOWN, "s3 sA d2 dT dA c3 cA h2 hK hA jL jB")]
    [InlineData(Suits.SPADE, RankRule.UPTOWN, "d2 dT dA c3 cA h2 hK hA s3 sA jL jB")]
    [InlineData(Suits.CLUB, RankRule.DOWNTOWN, "hK h2 hA s3 sA dT d2 dA c3 cA jL jB")]
    [InlineData(Suits.NONE, RankRule.NOTRUMP, "jL jB d2 dT dA c3 cA h2 hK hA s3 sA")]
    [InlineData(Suits.NONE, RankRule.NOT_SELECTED, "d2 dT dA c3 cA h2 hK hA s3 sA jL jB")]
    public void Trumps_are_sorted_to_the_end_of_the_hand(Suits trump, RankRule rankRule, string sorted)
    {
        // OrderBy keeps the order of equal weights, so the reversed input exposes cards that would
        // only seem sorted because they were given in that order.
        var cards = Hand.Split(' ').Select(name => new CardModel(IdOf(name))).Reverse().ToList();
        cards.ForEach(card => card.AssignWeight(rankRule, trump));
        Assert.Equal(sorted, string.Join(' ', cards.OrderBy(card => card.Weight).Select(card => CardsHelper.GetName(card.Index))));
    }

    /// <summary>
    /// A suit takes 13 ids, so 13 ends the diamonds and 14 begins the clubs. The ids 0 and 55 lie
    /// just outside the deck and give NONE instead of an exception.
    /// </summary>
    [Theory]
    [InlineData(13, "ACE of DIAMOND")]
    [InlineData(14, "TWO of CLUB")]
    [InlineData(52, "ACE of SPADE")]
    [InlineData(53, "LITTLEJOKER of JOKER")]
    [InlineData(0, "NONE of NONE")]
    [InlineData(55, "NONE of NONE")]
    public void Suit_and_rank_are_derived_from_the_card_id(int id, string card) => Assert.Equal(card, new CardModel(id).ToString());

    static int IdOf(string name) => Enumerable.Range(1, 54).First(id => CardsHelper.GetName(id) == name);
}
