/*
 * Checks which card a computer player throws in small, hand-made situations. The test overwrites
 * the hands, the trick and the known voids of a Round, lets its Ranking find the allowed cards and
 * asks a CardStrategy to choose one. Cards are written as names and converted by RuleTests.Cards.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class CardStrategyTests
{
    /// <summary>Hearts are trumps. The first seat leads, the second has shown that it has no clubs.</summary>
    [Theory]
    [InlineData("h5 hK hA c2", "d3 dA", "dK hQ", "h5", "the lowest trump that wins")]
    [InlineData("dQ d5", "d9 d3", "d4 dT", "dQ", "third hand takes over from a card that isn't safe")]
    [InlineData("dQ d5", "dA d3", "d4 dT", "d5", "third hand leaves a safe card to the partner")]
    [InlineData("dK d5", "dT d9 d2", "d4 dA", "dK", "last hand takes what it can")]
    [InlineData("dK d5", "d9", "d4 dA", "d5", "second hand keeps a king from the ace")]
    [InlineData("hK dA d5", "", "hQ d4", "hK", "the bidder draws trumps")]
    [InlineData("hK dA d5", "", "d4 dK", "dA", "but not when nobody else has one")]
    [InlineData("cA dA c5", "", "d4 h2", "dA", "an ace that can't be trumped")]
    [InlineData("h2 hJ dA d5", "", "hK d4", "dA", "the last two trumps are kept if they don't win")]
    [InlineData("d7 s9 h2", "cK cA c2", "d4 sJ", "s9", "a card that nobody can beat is kept, and so are trumps")]
    public void Computer_players_choose_sensible_cards(string hand, string trick, string others, string expected, string reason)
    {
        var round = new Round(Mode.Main, number: 1, dealer: 3, new Random(1)) { Ranking = new(Suits.HEART) };
        // The first seat leads, so the number of cards on the table is also the seat whose turn it
        // is: after "d3 dA" it is seat 2.
        int seat = RuleTests.Cards(trick).Length;
        round.Bidder = seat;
        round.Voids[1].Add(Suits.CLUB);
        Array.ForEach(round.Hands, other => other.Clear());
        round.Hands[seat].AddRange(RuleTests.Cards(hand));
        // Only the next seat gets the other cards; the remaining two hands stay empty after the
        // clearing above.
        round.Hands[(seat + 1) % Table.Seats].AddRange(RuleTests.Cards(others));
        round.Trick.AddRange(RuleTests.Cards(trick));
        int[] allowed = [.. round.Ranking.Allowed(round.Hands[seat], round.Trick)];
        string chosen = CardsHelper.GetName(new CardStrategy(round, seat).Choose(allowed));
        Assert.True(chosen == expected, $"{reason}: {chosen}");
    }
}
