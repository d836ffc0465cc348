/*
 * Checks how the hand answers touches, throws ordered by the server and changes of trump.
 * CardTable.Turn deals a hand and names the allowed cards; taps and drags then go through the
 * stage, and table.Sent shows which requests they caused. Held reads the cards by their place on
 * the screen, so a test lets the animations run before it compares the order.
 */
using SkiaSharp;

namespace Quellin.Game.Tests;

public sealed class HandTests : IDisposable
{
    readonly CardTable table = new();

    public void Dispose() => table.Dispose();

    [Fact]
    public void Repeated_taps_play_a_raised_card_only_once()
    {
        table.Turn("s2 s9 hA", allowed: "s2 s9");
        table.Tap("s9");
        // The first tap only raises and selects the card; nothing is sent until the second one.
        Assert.Equal((table["s9"], 0), (table.Hand.SelectedCard, table.Sent.Count));
        table.Tap("s9");
        // The edge is worked out anew for each tap, so the taps follow the card on its way to the
        // pile.
        for (int i = 0; i < 3; i++) table.Tap(CardTable.Edge(table["s9"]));
        table.Run(1);
        Assert.Equal(["s9 1"], table.Sent);
        Assert.Equal(("hA s2", 1), (table.Held, table.Pile.PileSize));
    }

    [Fact]
    public void A_played_card_moves_in_the_next_frame()
    {
        table.Turn("s2 s9 hA", allowed: "s9");
        table.Tap("s9");
        table.Run(1);
        var before = table["s9"].Middle;
        table.Stage.Press(CardTable.Edge(table["s9"]));
        table.Stage.Step(1 / 60f);
        // Middle is a point on the stage, where a smaller Y is higher up, whereas the Position of
        // a card in the hand grows upwards.
        Assert.True(table["s9"].Middle.Y < before.Y - 0.5f);
    }

    [Fact]
    public void A_tap_on_a_disabled_card_or_beside_the_hand_lowers_the_raised_card()
    {
        table.Turn("s2 s9 hA", allowed: "s2 s9");
        var rest = table["s9"].Position;
        // One place is a card that is not allowed, the other lies beside the hand. The second
        // round also shows that a lowered card can be raised again.
        foreach (var elsewhere in (SKPoint[])[CardTable.Edge(table["hA"]), new(700, 300)])
        {
            table.Tap("s9");
            table.Run(0.5);
            Assert.True(table["s9"].Position.Y > rest.Y + 40);
            Assert.True(table["s9"].IsChosen);
            table.Tap(elsewhere);
            table.Run(0.5);
            Assert.Equal((null, rest), (table.Hand.SelectedCard, table["s9"].Position));
            Assert.False(table["s9"].IsChosen);
        }
        Assert.Empty(table.Sent);
    }

    [Fact]
    public void Sliding_along_the_hand_lifts_one_card_after_the_other_and_a_pull_upwards_plays_it()
    {
        table.Turn("s2 s5 s9 sJ", allowed: "s2 s5 s9 sJ");
        // Taken before the touch begins, because a lifted card no longer lies where it did.
        SKPoint[] edges = [CardTable.Edge(table["s2"]), CardTable.Edge(table["s5"]), CardTable.Edge(table["s9"])];
        table.Stage.Press(edges[0]);
        foreach (var edge in edges)
        {
            table.Stage.Move(edge);
            table.Run(0.1);
            Assert.Equal(table.Stage.At(edge), table.Hand.SelectedCard);
        }
        // The pull goes up in small moves, as a finger would. It plays the card lifted last,
        // without a second tap.
        for (int y = 640; y >= 400; y -= 40) table.Stage.Move(new(edges[2].X, y));
        table.Stage.Release(new(edges[2].X, 400));
        table.Run(1);
        Assert.Equal(["s9 1"], table.Sent);
        Assert.Equal("s2 s5 sJ", table.Held);
    }

    [Fact]
    public void A_card_that_is_pulled_out_of_the_window_is_not_played()
    {
        table.Turn("s2 s9", allowed: "s2 s9");
        var edge = CardTable.Edge(table["s9"]);
        table.Stage.Press(edge);
        table.Stage.Move(new(edge.X, 799));
        // The touch ends without a release, so the card is not thrown.
        table.Stage.Leave();
        table.Run(1);
        Assert.Empty(table.Sent);
        // One tap is enough here, because s9 is still raised from the broken-off drag.
        table.Tap("s9");
        Assert.Equal(["s9 1"], table.Sent);
    }

    [Fact]
    public void A_second_tap_out_of_turn_lowers_the_card()
    {
        table.Turn("s2 s9", allowed: "s9");
        // Set after Turn, so s9 is still an allowed card and only the game's state forbids playing
        // it.
        table.Model.GameState = FsmState.PLAY_TURN_OPPONENT;
        table.Tap("s9");
        table.Tap("s9");
        Assert.Equal((null, 0), (table.Hand.SelectedCard, table.Sent.Count));
    }

    [Fact]
    public void A_card_played_by_the_server_leaves_the_hand()
    {
        int landed = 0;
        table.Turn("s2 s9 hA", allowed: "s2");
        // hA is not among the allowed cards: that list limits the player's touches, not what the
        // server plays.
        table.Hand.HandleCardThrowAnimationByCardId(table["hA"].model.Index, animate: true, () => landed++);
        table.Run(1);
        Assert.Equal(("s2 s9", 1, table["hA"]), (table.Held, landed, table.Pile.GetCardFromPile(table["hA"].model.Index)));
        // The card already lies on the pile, so nothing has to fly and the callback comes without
        // another step of the clock.
        table.Hand.HandleCardThrowAnimationByCardId(table["hA"].model.Index, animate: true, () => landed++);
        Assert.Equal(2, landed);
    }

    [Fact]
    public void A_refused_card_returns_to_the_hand()
    {
        table.Turn("s2 s9 hA", allowed: "s2 s9");
        table.Tap("s9");
        table.Tap("s9");
        table.Run(0.2);
        // Takes the path of a refusal: the thrown card leaves the pile for the hand, and the
        // server plays s2 in its place.
        table.Hand.AddCardToHand(table.Pile.RemoveCardFromPile(table["s9"].model.Index)!, isKitty: false);
        table.Hand.HandleCardThrowAnimationByCardId(table["s2"].model.Index, animate: true, null);
        table.Hand.ReorderHand(animate: true);
        table.Run(1);
        Assert.Equal(("hA s9", table["s2"].Parent), (table.Held, table.Pile));
        // Equal heights show that the returned card is no longer raised.
        Assert.Equal(table["hA"].Position.Y, table["s9"].Position.Y, 0.5f);
    }

    /// <summary>
    /// A spectator's hand holds 13 cards of unknown face. Throwing s9 uses up one of them, which
    /// leaves 12, and the real s9 goes from the pile back to the deck when the pile is cleared.
    /// </summary>
    [Fact]
    public void The_card_that_a_watched_player_throws_is_one_of_the_hidden_ones()
    {
        table.Hand.SetInitialCardsForSpectator(GameType.Tamble, 13);
        table.Hand.HandleSpectatorCardThrowAnimation(table["s9"].model.Index, animate: true, null);
        table.Run(1);
        Assert.Equal((12, 1), (table.Hand.HandModel.NumberOfCards, table.Pile.PileSize));
        table.Pile.ResetCards();
        Assert.Equal(table.Cards.Deck, table["s9"].Parent);
    }

    /// <summary>
    /// Both tables belong to the same game, so cards left in a shared model would turn up beside
    /// the new hand.
    /// </summary>
    [Fact]
    public void A_new_table_begins_with_an_empty_hand()
    {
        table.Turn("s2 s9", allowed: "s9");
        table.Change();
        table.Turn("hA h2", allowed: "hA");
        Assert.Equal("h2 hA", table.Held);
    }

    [Theory]
    [InlineData("d2 sA hK jB c3", Suits.HEART, RankRule.UPTOWN, "sA d2 c3 hK jB")]
    [InlineData("d2 sA hK jB c3", Suits.NONE, RankRule.UPTOWN, "jB d2 c3 hK sA")]
    [InlineData("dA d2 dK", Suits.NONE, RankRule.DOWNTOWN, "dK d2 dA")]
    public void The_hand_sorts_itself_by_trump_and_rule(string hand, Suits trump, RankRule rule, string sorted)
    {
        table.Hand.SetInitialCards(GameType.Quellin, CardTable.Ids(hand), isKitty: false);
        (table.Model.currentTrump, table.Model.currentRankRule) = (trump, rule);
        // Without a trump the bid's rule has to say NOTRUMP too. That puts jB first, while
        // currentRankRule still decides the order within a suit, as in dK d2 dA.
        if (trump == Suits.NONE) table.Model.currentBidRankRule = RankRule.NOTRUMP;
        table.Hand.ReorderHand(animate: true);
        table.Run(1);
        Assert.Equal(sorted, table.Held);
    }
}
