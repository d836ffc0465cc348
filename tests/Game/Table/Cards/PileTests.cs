/*
 * Checks the pile in the middle of the table: how thrown cards cover each other, fly to the winner
 * and return to the deck. Throw sends a card from a seat, and told counts the callbacks, which
 * have to come once per throw even if the flight is skipped or cancelled.
 */
namespace Quellin.Game.Tests;

public sealed class PileTests : IDisposable
{
    readonly CardTable table = new();
    int told;

    public void Dispose() => table.Dispose();

    void Throw(string card, int seat, bool animate = true) => table.Pile.ThrowCardToPile(table[card], seat, animate, () => told++);

    [Fact]
    public void Each_card_of_a_trick_covers_the_previous_ones()
    {
        foreach (bool animate in (bool[])[true, false])
        {
            Throw("s3", 2, animate);
            Throw("s4", 3, animate);
            Throw("s5", 0, animate);
            Throw("s6", 1, animate);
            table.Run(3);
            // A larger Z lies further down, so the descending order begins with the lowest card.
            var fromTheLowest = table.Pile.Children.OfType<Card>().OrderByDescending(card => card.Position.Z);
            Assert.Equal(["s3", "s4", "s5", "s6"], fromTheLowest.Select(card => CardsHelper.GetName(card.model.Index)));
            table.Pile.ResetCards();
            table.Pile.Reset();
        }
        // Four cards in each of two rounds, with and without animation.
        Assert.Equal(8, told);
    }

    [Fact]
    public void The_next_trick_can_begin_while_the_last_one_flies_to_its_winner()
    {
        string[] trick = ["s3", "s4", "s5", "s6"];
        for (int seat = 1; seat < 4; seat++) Throw(trick[seat], seat, animate: false);
        // Only the last card is animated, so the trick is sent to its winner while that card is
        // still on its way.
        Throw(trick[0], 0);
        table.Pile.MoveCardsToWinner(3, animate: true, () => Throw("h2", 3));
        table.Run(0.4);
        var places = trick.Select(card => table[card].Spot).ToList();
        table.Run(0.5);
        // The throw of h2 must not shift the old trick, which lies still at this stage before it
        // leaves for the deck.
        Assert.Equal(places, trick.Select(card => table[card].Spot));
        table.Run(1.5);
        Assert.All(trick, card => Assert.Equal(table.Cards.Deck, table[card].Parent));
        // Four throws and h2 make five callbacks. Only h2 is left on the pile, and the old trick's
        // departure has not faded it.
        Assert.Equal((5, 1, 1), (told, table.Pile.PileSize, table["h2"].Alpha));
    }

    [Fact]
    public void A_card_that_still_waits_for_its_flight_when_the_table_is_cleared_never_appears()
    {
        Throw("s3", 1);
        Throw("s4", 2);
        // No time has passed since the throws, so both flights are still to come. The pile is
        // cleared, and s4 is then laid down without a flight.
        table.Pile.ResetCards();
        Throw("s4", 2, animate: false); // the table as the server has it
        var place = table["s4"].Spot;
        table.Run(2);
        // The cancelled flight of s4 must not move the card now on the table. The two cancelled
        // throws still call back, which makes three with the last one.
        Assert.Equal((table.Cards.Deck, place, 3), (table["s3"].Parent, table["s4"].Spot, told));
    }
}
