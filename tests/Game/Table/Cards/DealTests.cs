/*
 * Checks the animated deal: cards reach the hand one by one, the kitty is laid down, and the hand
 * is sorted. Deal starts it, the table's clock is moved on by Run, and the tests then compare the
 * number of callbacks, the hand and the kitty. The callback has to come exactly once, whether the
 * deal runs to its end or is cut short by a pause or by Reset.
 */
namespace Quellin.Game.Tests;

public sealed class DealTests : IDisposable
{
    const string Twelve = "d2 sA hK jB c3 c4 c5 h2 h3 s2 s3 s4";

    readonly CardTable table = new();
    int dealt;

    public void Dispose() => table.Dispose();

    /// <summary>
    /// Null stands for a deal without known cards and is passed on as an empty list; the hand still
    /// has to reach its full size.
    /// </summary>
    void Deal(string? cards, int dealer = 1, GameType type = GameType.Quellin) =>
        table.Cards.CardDealController.StartShuffle(dealer, cards == null ? [] : CardTable.Ids(cards), type, () => dealt++);

    /// <summary>
    /// Counts the cards under awake nodes only, so cards in a hidden node are not taken for a kitty
    /// on the table.
    /// </summary>
    int Kitty => table.Cards.CardDealController.Find<Card>() == null
        ? 0
        : table.Cards.CardDealController.Children.Sum(node => node.Awake ? node.Children.Count : 0);

    [Fact]
    public void The_hand_can_be_used_after_it_was_dealt_and_sorted()
    {
        Deal(Twelve);
        table.Run(4);
        // In the middle of the deal the hand holds only some cards, still in the order dealt, and
        // a tap selects nothing. A range is used because the exact number depends on the
        // animation's timing.
        Assert.InRange(table.Hand.HandModel.NumberOfCards, 4, 7);
        Assert.Contains("d2 sA hK jB", table.Held);
        table.Tap("d2");
        Assert.Null(table.Hand.SelectedCard);
        table.Run(6);
        Assert.Equal((1, "d2 c3 c4 c5 h2 h3 hK s2 s3 s4 sA jB"), (dealt, table.Held));
        Assert.Equal(6, Kitty);
        table.Tap("d2");
        Assert.Equal(table["d2"], table.Hand.SelectedCard);
    }

    [Theory]
    [InlineData(Twelve, GameType.Quellin, 12, 6)]
    [InlineData(null, GameType.Quellin, 12, 6)]
    [InlineData(null, GameType.Tamble, 13, 0)]
    public void Pausing_the_game_completes_the_deal(string? cards, GameType type, int held, int kitty)
    {
        Deal(cards, type: type);
        table.Run(3);
        table.Stage.Pause();
        Assert.Equal((1, held, kitty), (dealt, table.Hand.HandModel.NumberOfCards, Kitty));
        table.Stage.Resume();
        table.Run(10);
        // Had the pause left steps of the animation behind, they would add cards or call back
        // again in these ten seconds.
        Assert.Equal((1, held, kitty), (dealt, table.Hand.HandModel.NumberOfCards, Kitty));
        table.Stage.Pause(); // nothing is dealt now
        Assert.Equal((1, held), (dealt, table.Hand.HandModel.NumberOfCards));
    }

    [Fact]
    public void The_deal_ends_at_once_when_the_server_goes_on()
    {
        Deal(Twelve);
        table.Run(3);
        // Reset has to report the end of the deal itself, and no step left over may bring the
        // twelve cards back over the two set next.
        table.Cards.CardDealController.Reset();
        table.Hand.SetInitialCards(GameType.Quellin, CardTable.Ids("s2 s3"), isKitty: false);
        table.Run(10);
        Assert.Equal((1, "s2 s3", 0), (dealt, table.Held, Kitty));
    }

    [Fact]
    public void The_kitty_comes_into_the_hand_even_if_it_does_not_lie_on_the_table()
    {
        const string kitty = "hA h4 h5 h6 h7 h8";
        foreach (bool lies in (bool[])[true, false])
        {
            int shown = 0;
            table.Hand.SetInitialCards(GameType.Quellin, CardTable.Ids(Twelve), isKitty: false);
            if (lies) table.Cards.CardDealController.CreateDummyKittyCards(1, animate: false);
            table.Cards.CardDealController.AddKittyCardsToHand(CardTable.Ids(kitty), () => shown++);
            // With cards on the table their flight is awaited; without them the callback must come
            // almost at once.
            table.Run(lies ? 2.6 : 0.1);
            Assert.Equal((1, 18, 0), (shown, table.Hand.HandModel.NumberOfCards, Kitty));
            // The six cards from the kitty take the first six places, 12 + 6 = 18 in all, and
            // stand out by more than 40 above jB, which was in the hand before.
            Assert.Equal(6, table.Hand.HandModel.cards.Take(6).Count(card => card!.Position.Y > table["jB"].Position.Y + 40));
        }
    }
}
