/*
 * Checks how the player picks the six cards to discard from a hand of eighteen. Open deals the
 * hand, switches game and hand to the kitty state and shows the panel; after that, touches move
 * cards between hand and panel, and table.Sent records a "+" or "-" for each. The variable closed
 * counts the panel's callbacks. Several tests vary the time between two clicks, because a card
 * that leaves the hand makes room for its neighbour under the same point.
 */
namespace Quellin.Game.Tests;

public sealed class KittyTests : IDisposable
{
    const string Eighteen = "d2 d3 d4 d5 d6 d7 c2 c3 c4 c5 c6 c7 h2 h3 h4 h5 h6 h7";

    readonly CardTable table = new();
    int closed;

    public void Dispose() => table.Dispose();

    KittyPanel Open()
    {
        table.Hand.SetInitialCards(GameType.Quellin, CardTable.Ids(Eighteen), isKitty: true);
        table.Model.GameState = FsmState.KITTY_CHOOSE_ME;
        table.Hand.SetState(HandState.KITTY);
        table.Cards.KittyPanel.Show(15, () => closed++);
        table.Run(0.6);
        return table.Cards.KittyPanel;
    }

    void Choose(string cards)
    {
        foreach (string card in cards.Split(' '))
        {
            // Tap looks up the card's place only now, after the previous card has left and the
            // hand has had time to close the gap.
            table.Tap(card);
            table.Run(0.6);
        }
    }

    [Fact]
    public void A_click_discards_a_card_and_another_takes_it_back()
    {
        var panel = Open();
        var button = panel.Find<Controls.Button>()!;
        Choose("d2 h7 c3");
        // h7 lies on the panel by now, so it is touched in its middle instead of at the edge kept
        // free in the hand.
        table.Tap(table["h7"].Middle);
        table.Run(0.6);
        Assert.Equal(["+d2", "+h7", "+c3", "-h7"], table.Sent);
        Assert.Equal((2, 16, false), (panel.KittyCount(), table.Hand.HandModel.NumberOfCards, button.Usable));
        Choose("d3 d4 d5 d6 d7"); // no place is left for the last one
        // Two cards were chosen and four more fit, so d7 stays in the hand: 18 - 6 = 12. Only a
        // full panel makes the button usable.
        Assert.Equal((6, 12, true), (panel.KittyCount(), table.Hand.HandModel.NumberOfCards, button.Usable));
        table.Tap(button.Middle);
        panel.Hide();
        // The click and Hide together call back only once.
        Assert.Equal(("discard", 1), (table.Sent[^1], closed));
    }

    /// <summary>
    /// Both taps hit the same point. Once h2 is gone its neighbour c7 lies there; up to 0.6 the
    /// second tap is ignored, and at 0.7 it counts as a new choice.
    /// </summary>
    [Theory, InlineData(0.02, "+h2"), InlineData(0.08, "+h2"), InlineData(0.2, "+h2"), InlineData(0.5, "+h2"), InlineData(0.6, "+h2")]
    [InlineData(0.7, "+h2 +c7")]
    public void A_double_click_discards_only_one_card_but_slower_clicks_its_neighbour_too(double between, string sent)
    {
        Open();
        var point = CardTable.Edge(table["h2"]);
        table.Tap(point);
        table.Run(between);
        table.Tap(point);
        Assert.Equal(sent, string.Join(' ', table.Sent));
    }

    /// <summary>
    /// The block against double clicks must not outlast its purpose: even 0.15 after the second
    /// click on one card, the next card has to be accepted.
    /// </summary>
    [Theory, InlineData(0.15), InlineData(0.3), InlineData(0.45), InlineData(0.6)]
    public void Two_clicks_on_each_of_several_cards_discard_none_of_their_neighbours(double between)
    {
        Open();
        foreach (string card in (string[])["h2", "c5", "d3"])
        {
            var point = CardTable.Edge(table[card]);
            for (int click = 0; click < 2; click++)
            {
                table.Tap(point);
                table.Run(between);
            }
        }
        Assert.Equal(["+h2", "+c5", "+d3"], table.Sent);
    }

    [Fact]
    public void Dragging_a_card_upwards_discards_it()
    {
        Open();
        var edge = CardTable.Edge(table["h2"]);
        table.Stage.Press(edge);
        // Releasing over another card of the hand is neither a click nor a pull upwards, so
        // nothing is sent.
        table.Stage.Release(CardTable.Edge(table["h4"]));
        Assert.Empty(table.Sent);
        table.Stage.Press(edge);
        for (float y = edge.Y; y > 400; y -= 40) table.Stage.Move(new(edge.X, y));
        table.Stage.Release(new(edge.X, 400));
        Assert.Equal(["+h2"], table.Sent);
    }

    [Fact]
    public void After_the_time_limit_the_server_discards_for_the_player()
    {
        const string left = "c2 c3 c4 c5 c6 c7 h2 h3 h4 h5 h6 h7";
        var panel = Open();
        Choose("d2 d3");
        // Longer than the 15 given to Show. The panel must stay open, because it is the server
        // that ends the choice.
        table.Run(20);
        Assert.True(panel.IsOpen);
        panel.Hide();
        // These cards were chosen by the server, so adding them must not send requests; Sent keeps
        // only the player's two.
        foreach (int id in CardTable.Ids("d4 d5 d6 d7")) panel.AddCardToKittyPanel(table.Hand.FindCardByID(id)!, animated: true, autoSelected: true);
        table.Run(0.9);
        // The argument lists the cards that stay in the hand, not the discarded ones.
        table.Cards.CardDealController.DiscardKittyCardsWithAnimation(CardTable.Ids(left));
        table.Run(3);
        Assert.Equal((1, left), (closed, table.Held));
        Assert.Equal(["+d2", "+d3"], table.Sent);
        Assert.All(CardTable.Ids("d2 d3 d4 d5 d6 d7"), id => Assert.Equal(table.Cards.Deck, table.Cards.Deck.FindCardByIndex(id)!.Parent));
    }
}
