/*
 * Plays whole card sequences on the small Table: dealing, throwing, collecting a trick, taking up
 * the kitty and playing with the pointer. Routines set the pace with waits, while timelines chain
 * motions and callbacks that move cards between Deck, Hand and Pile. stage.Run plays a number of
 * seconds, after which the tests compare the lists and the cards' spots with the places that Table
 * computes. Those places depend on the lists, so a list has to change before LayOut is called.
 */
using SkiaSharp;

namespace Quellin.Engine.Tests;

/// <summary>Card movements that are difficult for motions and routines.</summary>
public sealed class TableTests : IDisposable
{
    readonly Stage stage = new();
    readonly Table table;
    /// <summary>
    /// The stage's time when Deal is through; it stays 0 if the deal is broken off.
    /// </summary>
    double dealt;

    public TableTests() => table = stage.Root.Add(new Table(), Place.All());

    public void Dispose() => stage.Dispose();

    static bool Near(Spot a, Spot b) => Vector3.Distance(a.Position, b.Position) < 0.01f && Vector3.Distance(a.Angles, b.Angles) < 0.01f;

    IEnumerator<Wait> Deal()
    {
        // One card leaves every 0.1 seconds, 48 of 54, so six remain as the kitty. Every fourth
        // one is the player's own, twelve in all; the others fade out on their way to seats 1 to
        // 3.
        for (int i = 0; i < 48; i++)
        {
            var card = table.Deck[^1];
            table.Deck.Remove(card);
            if (i % 4 == 3) DealToSelf(card);
            else new Timeline(card).Append(card.MoveTo(Table.Seat(i % 4 + 1), 0.4f, Ease.Linear)).Join(card.FadeTo(0, 0.4f));
            yield return Wait.For(0.1);
        }
        yield return Wait.For(1);
        dealt = stage.Time;
    }

    /// <summary>
    /// The card joins the hand only 0.5 seconds after it started. LayOut then moves the whole hand,
    /// because one more card shifts its centre.
    /// </summary>
    void DealToSelf(Card card) => new Timeline(card)
        .Append(card.MoveTo(new Spot(new(0, -200, -150)), 0.4f, arc: new(0, 0, -100)))
        .Wait(0.1f)
        .Call(() =>
        {
            table.Hand.Add(card);
            table.LayOut();
        });

    [Fact]
    public void The_hand_makes_room_for_each_dealt_card()
    {
        table.Run(Deal());
        stage.Run(3);
        // Own cards start at 0.3, 0.7 and so on and join 0.5 seconds later: the sixth at 2.8, the
        // seventh at 3.2.
        Assert.InRange(table.Hand.Count, 5, 7);
        stage.Run(4);
        // 48 waits of 0.1 seconds and one of 1 make 5.8.
        Assert.InRange(dealt, 5.7, 5.9);
        Assert.Equal(12, table.Hand.Count);
        Assert.All(table.Hand, card => Assert.Equal(table.Held(card), card.Spot, Near));
    }

    [Fact]
    public void A_deal_can_be_reset_halfway_and_the_table_goes_on_when_its_time_is_over()
    {
        double next = 0;
        table.Run(Deal());
        stage.Root.After(15, () => next = stage.Time);
        stage.Run(2);

        // This has to end Deal for good, so that dealt is still 0 after the table is active again.
        // The timer belongs to the root and still fires at 15.
        table.Active = false;
        // Without their callbacks, cards in flight finish but don't join the hand, so its count
        // can't grow.
        foreach (var card in table.Children) card.CompleteMotions(callbacks: false);
        int held = table.Hand.Count;
        table.Active = true;
        stage.Run(14);
        Assert.Equal((held, 0), (table.Hand.Count, dealt));
        Assert.Equal(15, next, 3);
    }

    void Throw(Card card)
    {
        // The lists change first, since the pile's count picks the place of the thrown card and
        // LayOut closes the gap in the hand.
        table.Hand.Remove(card);
        table.Pile.Add(card);
        // Ends a lift or flight that is still running, so that it can't compete with the throw and
        // the distance is measured from its end.
        card.CompleteMotions();
        float height = 0.15f * Vector3.Distance(card.Position, Table.Thrown(0).Position);
        card.MoveTo(Table.Thrown(table.Pile.Count), 0.5f, Ease.SineInOut, arc: new(0, height, 0));
        table.LayOut();
    }

    [Fact]
    public void A_thrown_card_comes_back_when_the_server_plays_another_one()
    {
        table.Hand.AddRange(table.Deck[..5]);
        table.LayOut();
        stage.Run(1);
        Card own = table.Hand[1], other = table.Hand[3];
        own.MoveYTo(-250, 0.35f); // it is still being lifted when it is thrown
        stage.Run(0.1);
        Throw(own);
        stage.Run(0.2);
        // Takes the card back 0.2 seconds into its flight of 0.5. No motion is started for it
        // here: the LayOut in the next Throw brings it home.
        table.Pile.Remove(own);
        table.Hand.Insert(1, own);
        Throw(other);
        stage.Run(1);
        Assert.Equal(Table.Thrown(1), other.Spot, Near);
        Assert.All(table.Hand, card => Assert.Equal(table.Held(card), card.Spot, Near));
    }

    /// <summary>
    /// Needs four cards in the pile. They are picked before any callback removes one, so the
    /// indices stay right; the cards land 0.4 to 0.7 seconds later.
    /// </summary>
    void SendToWinner(int seat)
    {
        for (int i = 0; i < 4; i++)
        {
            var card = table.Pile[i];
            new Timeline(card).Wait(i * 0.1f)
                .Append(card.MoveTo(Table.Seat(seat), 0.4f, Ease.SineIn)).Join(card.FadeTo(0, 0.4f, Ease.ExpoIn))
                .Call(() =>
                {
                    table.Pile.Remove(card);
                    table.Deck.Add(card);
                });
        }
    }

    [Fact]
    public void The_next_trick_begins_while_the_last_one_is_on_its_way()
    {
        IEnumerator<Wait> Tricks()
        {
            for (int trick = 0; trick < 2; trick++)
            {
                foreach (var card in table.Hand[..4])
                {
                    Throw(card);
                    yield return Wait.For(0.1);
                }
                if (trick == 1) yield break;
                SendToWinner(2);
                yield return Wait.For(0.4); // the fourth card lands at 0.7
            }
        }
        var cards = table.Deck[..8];
        table.Deck.Clear();
        table.Hand.AddRange(cards);
        table.Run(Tricks());
        stage.Run(3);
        Assert.Equal(cards[..4], table.Deck);
        Assert.Equal(cards[4..], table.Pile);
        // The first trick's fades were still running when these cards were thrown, and must not
        // have touched them.
        Assert.All(cards[4..], card => Assert.Equal(1, card.Alpha));
    }

    [Fact]
    public void The_kitty_changes_hands_turns_over_and_opens_its_panel_afterwards()
    {
        double opened = 0;
        var panel = stage.Root.Add(new Node { Size = new(600, 270), Scale = new(0.9f) }, Place.Center(0, 30));
        var slot = panel.Add(new Node { Size = new(85, 119) }, Place.Center(-240));
        var kitty = table.Deck[^6..];
        // The flights start 0.2 seconds apart, so the last one leaves at 1 and lands at 1.5; a
        // wait of 1.5 more gives 3. ToList creates all timelines now and once, as Select alone is
        // lazy.
        var flights = kitty.Select((card, i) => new Timeline(card).Wait(i * 0.2f).Append(card.MoveTo(new Spot(new(0, -200, -100 - i)), 0.5f)).Call(() =>
        {
            table.Hand.Add(card);
            table.LayOut();
        })).ToList();
        flights[^1].Wait(1.5f).Call(() => opened = stage.Time);
        // FaceUp is set while a card is drawn, so the test has to draw before it looks.
        Draw();
        Assert.All(kitty, card => Assert.False(card.FaceUp));
        stage.Run(4);
        Draw();
        Assert.All(kitty, card => Assert.True(card.FaceUp));
        Assert.Equal(3, opened, 3);

        var put = table.Hand[0];
        put.MoveTo(put.SpotOn(slot), 0.4f);
        stage.Run(0.5);
        AssertCovers(put, slot);

        panel.Take(put); // it doesn't move, but closes with the panel
        AssertCovers(put, slot);
        // The card is now a child of the panel like the slot, so both must move together.
        panel.Position += new Vector3(0, 100, 0);
        AssertCovers(put, slot);
    }

    [Fact]
    public void Sliding_along_the_hand_lifts_one_card_after_the_other_and_a_pull_upwards_plays_it()
    {
        var hand = stage.Root.Add(new Hand(), Place.Bottom(60));
        var cards = table.Deck[..5];
        for (int i = 0; i < 5; i++)
        {
            hand.Add(cards[i]);
            cards[i].Spot = new(new(50 * i, 0, 0), new(0, -1, 5 - 2 * i));
        }
        // A point 20 from the left side of a card, where the right neighbour, 50 further on,
        // doesn't cover it.
        SKPoint Edge(int card) => cards[card].IntoView(new(20, 60));
        stage.Press(Edge(0));
        for (int i = 1; i < 4; i++)
        {
            stage.Move(Edge(i));
            Assert.Equal(cards[i], hand.Lifted);
        }
        stage.Move(new(700, 400));
        stage.Move(new(700, 300));
        stage.Release(new(700, 300));
        // Play clears Lifted, so further drags at that height can't add the card again.
        Assert.Equal([cards[3]], hand.Played);
    }

    void Draw()
    {
        using var window = SKSurface.Create(new SKImageInfo(1422, 800));
        stage.Draw(window.Canvas, new(1422, 800));
    }

    static void AssertCovers(Node card, Node slot)
    {
        // Corners are shares of each node's own size, because the card is 130 x 182 and the slot
        // 85 x 119. Three of them reveal a wrong position, size or tilt.
        foreach (var corner in (SKPoint[])[new(0, 0), new(1, 0), new(1, 1)])
        {
            var there = slot.IntoView(new(corner.X * slot.Size.X, corner.Y * slot.Size.Y));
            var here = card.IntoView(new(corner.X * card.Size.X, corner.Y * card.Size.Y));
            Assert.True((there - here).Length < 0.5f, $"{here} instead of {there}");
        }
    }
}
