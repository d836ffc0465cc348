/*
 * Sends messages faster than the table can show them and checks that it catches up. The tests tell
 * a ToldTable several messages at once, or run it only for a moment in between, and then compare
 * hand, trick, tricks and turn with what the server said last. Several also play a card at the
 * end, since a table can look right and still be blocked. The last three cover tables left behind
 * after sleeping, moving or a new login.
 */
using static Quellin.Game.Tests.CardTable;
using static Quellin.Game.Tests.ToldTable;

namespace Quellin.Game.Tests;

/// <summary>The server is ahead of the screen: after a short absence, on a slow connection, or because it chooses for the player.</summary>
public class LateNewsTests
{
    /// <summary>
    /// Compared with table.Held as it stands, so the cards must be written in the order in which
    /// the hand shows them, by suit and then by rank.
    /// </summary>
    const string NextHand = "c5 c6 c7 c8 d5 d6 d7 h5 h6 h7 s5 s6 s7";

    static readonly RoundResultResponse Sheet = new() { result = RoundResult.GetBlankTemplate(null) };

    /// <summary>
    /// The seconds are the time the screen gets before the next round arrives. With 0, the old
    /// deal, trick and sheet are all still waiting to be shown.
    /// </summary>
    [Theory]
    [InlineData(0, false), InlineData(0, true), InlineData(3, false), InlineData(9, false)]
    public void A_new_round_begins_even_if_the_last_one_is_still_shown(double head, bool inBatch)
    {
        using var table = new ToldTable(GameType.Tamble);
        table.Tell([Deal(trump: 1), .. Taken("s2 s8 s9 sA", winner: 3), new RoundResultResponse { result = Sheet.result, inBatch = inBatch }]);
        table.Run(head);
        table.Tell(Deal(NextHand, round: 2, trump: 2), Next(0, "s5"));
        table.Run(8);
        Assert.Equal((NextHand, "0 0 0 0", 0), (table.Held, table.Tricks, table.Turn));
        // The first round had trump 1, so a header that missed the new deal would still show the
        // old suit.
        Assert.Equal(Suits.SPADE, table.All<HeaderScoreController>().Single().Trump);
        Assert.Empty(table.All<RoundResultController>());
        table.Play("s5");
        Assert.Equal("s5", table.Trick);
    }

    [Fact]
    public void The_scoreboard_does_not_open_over_the_next_hand()
    {
        using var table = new ToldTable(GameType.Tamble);
        table.Tell([Deal(), .. Taken("s2 s8 s9 sA", winner: 3)]);
        table.Run(8);
        // The sheet and the next hand come together after the trick has settled. Three seconds
        // later the new hand must be in place, without a scoreboard shown first.
        table.Tell(Sheet, Deal(NextHand, round: 2), Next(1));
        table.Run(3);
        Assert.Equal((NextHand, 1), (table.Held, table.Turn));
    }

    /// <summary>
    /// The player never presses a card: his s2 is played by the server's message alone. It must
    /// leave the hand, so 11 of 12 cards remain. A watcher's hand is hidden, but must shrink in the
    /// same way.
    /// </summary>
    [Theory]
    [InlineData(false, "c2 c3 c4 d2 d3 d4 h2 h3 h4 s3 s4"), InlineData(true, "? ? ? ? ? ? ? ? ? ? ?")]
    public void A_card_played_for_the_player_leaves_with_its_trick(bool watches, string left)
    {
        using var table = new ToldTable(watches: watches);
        table.Tell([Deal(watches ? null : Dozen), .. Taken("s2 s8 s9 sA", winner: 3), Next(3)]);
        table.Run(7);
        Assert.Equal((left, "", "0 0 0 1", 3), (table.Held, table.Trick, table.Tricks, table.Turn));
    }

    public static TheoryData<string, double> Decisions => new() { { "bid", 0 }, { "bid", 3 }, { "trump", 0 }, { "kitty", 0 }, { "kitty", 1 }, { "kitty", 4 } };

    /// <summary>
    /// The seconds lie between the question and the server's own answer. With 0 the panel has had
    /// no time to open, with more it may be opening or fully open. In each case it must be gone
    /// afterwards.
    /// </summary>
    [Theory, MemberData(nameof(Decisions))]
    public void A_decision_made_by_the_server_does_not_block_the_table(string about, double seconds)
    {
        (Response Question, Response Answer) decision = about switch
        {
            "bid" => (new NextBidderResponse { bidSeconds = 15 }, new MakeBidResponse()),
            "trump" => (new ChooseTrumpTimerResponse { time = 15 }, new ChooseTrumpResponse { trump = 1 }),
            _ => (new ChooseKittyTimerResponse { time = 30, kittyCards = Ids("d9 dT dJ dQ dK dA") }, new CompleteKittyResponse { playerHand = Ids(Dozen) })
        };
        using var table = new ToldTable();
        table.Tell(Deal());
        table.Run(seconds > 0 ? 11 : 9);
        table.Tell(decision.Question);
        table.Run(seconds);
        table.Tell(decision.Answer, Next(0, "s2"));
        table.Run(6);
        // The kitty's answer brings a complete hand, so the cards held are the same in all cases,
        // and an empty Panel means that none is left open.
        Assert.Equal((Sorted(Dozen), ""), (table.Held, table.Panel));
        table.Play("s2");
        Assert.Equal("s2", table.Trick);
    }

    [Fact]
    public void After_a_long_sleep_no_cards_of_the_old_table_remain()
    {
        using var table = new ToldTable();
        table.Tell([Deal(), .. Taken("s2 s8 s9 sA", winner: 3)]);
        // Stops in the middle of the trick, so that cards are still on their way when the
        // application sleeps.
        table.Run(3);
        table.Get<ApplicationPausedSignal>().Dispatch();
        // The player returns to the lobby and joins again. The new deal must start from an empty
        // table, with 12 cards in hand and no tricks.
        table.Get<ApplicationResumedSignal>().Dispatch(310);
        table.Get<KeltraDirector>().ChangeScene(QuellinScenes.LobbyScene, loadingType: KeltraDirector.LoadingType.None);
        table.Join();
        table.Tell(Deal(), Next(2));
        table.Run(3);
        Assert.Equal((Sorted(Dozen), "", "0 0 0 0", 2), (table.Held, table.Trick, table.Tricks, table.Turn));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_watcher_who_changes_tables_sees_only_the_new_one(bool watchesAgain)
    {
        using var table = new ToldTable(watches: true);
        table.Tell([Deal(hand: null), .. Taken("s2 s8 s9 sA", winner: 3)]);
        table.Run(20);
        Assert.Equal(FsmState.TURN_FINISHED, table.Model.GameState);
        // This wish belongs to the old table. If it survived the move, the seats would turn at the
        // new one, which would show as a seat with an Alpha of 0.
        table.Model.sitViewPosition = 2; // he wanted to sit down here before
        var own = Person(1001);
        table.Tell(new JoinTableResponse
        {
            tableID = 2,
            roomID = 1,
            Players = [Person(5), watchesAgain ? null : own],
            Spectators = watchesAgain ? [own] : []
        });
        Assert.DoesNotContain(table.All<ProfileController>(), seat => seat.Alpha == 0); // nobody moves round this table
        // A watcher is dealt no visible hand, a player gets his own. Doubts stays 0 only if the
        // table knows which of the two it has now.
        table.Tell(Deal(watchesAgain ? null : Dozen));
        table.Run(1);
        Assert.Equal(0, table.Doubts);
    }

    [Fact]
    public void After_a_missed_end_of_a_game_the_table_is_empty()
    {
        using var table = new ToldTable();
        table.Tell([Deal(), .. Cards("s2 s8"), Next(2)]);
        table.Run(5);
        // The login claims a reconnection, but no game state follows the new join. The turn must
        // be gone right away, and the cards at the latest when the countdown to the next game
        // arrives.
        table.Get<LoginSuccessSignal>().Dispatch(LoginPlatform.GUEST, new() { IsReconnected = 1 });
        table.Join();
        Assert.Null(table.Turn);
        table.Tell(new GameStartCountdownResponse { time = 5 });
        Assert.Equal(("", "", false), (table.Held, table.Trick, table.Model.isGameInProgress));
    }
}
