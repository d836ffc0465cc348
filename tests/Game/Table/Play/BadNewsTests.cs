/*
 * Confronts a table with messages that don't fit its state, and with a card lost on the way to the
 * server. Most cases start from InFirstTrick, tell the table one message and compare what it shows
 * before and after. Doubts counts how often the table has asked the server for its whole state.
 * The last test plays against a server instead, because it needs a real loss of connection and a
 * new login.
 */
using static Quellin.Game.Tests.CardTable;
using static Quellin.Game.Tests.ToldTable;

namespace Quellin.Game.Tests;

public class BadNewsTests
{
    // Seat 2 is asked for the third card of the first trick.
    static readonly Dictionary<string, Response> Nonsense = new()
    {
        ["an unknown card"] = new ThrowCardResponse { position = 2, cardID = 55 },
        ["a card of the player's hand"] = new ThrowCardResponse { position = 2, cardID = Ids("h2")[0] },
        ["a card of the trick"] = new ThrowCardResponse { position = 2, cardID = Ids("s8")[0] },
        ["a card out of turn"] = new ThrowCardResponse { position = 3, cardID = Ids("sA")[0] },
        ["a card of no seat"] = new ThrowCardResponse { position = 6, cardID = Ids("sA")[0] },
        ["a refused card"] = new ThrowCardResponse { error_code = 3 },
        ["a second turn"] = Next(0, "s3"),
        ["half a trick"] = new TurnResultResponse { position = 1 },
        ["a question for a bid"] = new NextBidderResponse { bidSeconds = 15 },
        ["another hand"] = Deal("dA dK", round: 2),
        ["a sheet"] = new RoundResultResponse { result = new() },
        ["the player's own leaving"] = new LeaveTableNotifyResponse { userLeft = 0 },
    };

    /// <summary>
    /// The rows carry only the names, and the test looks up the message itself. A new entry in the
    /// dictionary becomes a test case without further changes.
    /// </summary>
    public static TheoryData<string> Names => [.. Nonsense.Keys];

    [Theory, MemberData(nameof(Names))]
    public void An_impossible_message_is_ignored_and_the_whole_table_requested(string message)
    {
        using var table = InFirstTrick();
        // Taken after the first trick has settled, so any difference three seconds later comes
        // from the message. The table must look the same and have asked exactly once.
        var before = Seen();
        table.Tell(Nonsense[message]);
        table.Run(3);
        Assert.Equal((before, 1), (Seen(), table.Doubts));

        (string, string, string, int?, string) Seen() => (table.Held, table.Trick, table.Tricks, table.Turn, table.Panel);
    }

    [Fact]
    public void An_impossible_table_state_is_not_requested_again()
    {
        using var table = InFirstTrick();
        // The hand holds the same card twice. This is already a whole table state, so asking for
        // another could go round in circles. The table keeps its trick and Doubts stays 0.
        table.Tell(new GameDataUpdateResponse { gameData = new() { hand = [1, 1], gameState = (int)ServerGameState.PLAY } });
        Assert.Equal(("s2 s8", 0), (table.Trick, table.Doubts));
    }

    [Fact]
    public void Being_removed_from_a_table_for_an_unknown_reason_leads_to_the_lobby()
    {
        using var table = InFirstTrick();
        table.Tell(new LeaveTableResponse { leaveType = (LeaveType)3 });
        table.Run(4);
        Assert.Empty(table.All<TableScreen>());

        // A result that arrives after the table is gone must not touch the account: the chips stay
        // 0 instead of becoming 7.
        table.Tell(new GameResultResponse { results = [new() { position = 0, chipsUpdated = 7 }] });
        Assert.Equal(0, table.Get<UserModel>().user.chips);
    }

    [Fact]
    public async Task A_card_lost_with_the_connection_can_be_played_again()
    {
        await using var table = await PlayedTable.Join();
        var (game, network) = (table.Game, table.Game.Get<INetworkService>());
        game.AllowErrors(); // the lost connection logs errors
        await table.PlayUntil(() => table.Model.GameState == FsmState.PLAY_TURN_ME);
        // The first card is played while nothing can be sent, so the client waits for an answer
        // that can't come. Only the new login must bring it back to PLAY_TURN_ME.
        network.serverSendEnable = false;
        await Play();
        game.Server.Do("drop 1001");
        await game.Until(() => network.serverSendEnable); // the next login allows it
        await game.Until(() => table.Model.GameState == FsmState.PLAY_TURN_ME);
        await Play();
        await game.Run(0.5);
        // Still waiting here would mean that the second card got no answer either.
        Assert.NotEqual(FsmState.WAITING_PLAY_RESPONSE, table.Model.GameState);

        // Answers again at each check until the client waits for the server, and fails if that
        // takes more than a second.
        Task Play() => game.Until(() =>
        {
            table.Answer();
            return table.Model.GameState == FsmState.WAITING_PLAY_RESPONSE;
        }, seconds: 1);
    }

    /// <summary>
    /// Two cards lie in the trick and seat 2 is asked for the next. The five seconds let the deal
    /// and both cards finish, so that nothing moves while a test compares states. The caller
    /// disposes the table.
    /// </summary>
    static ToldTable InFirstTrick()
    {
        var table = new ToldTable();
        table.Tell([Deal(), .. Cards("s2 s8"), Next(2)]);
        table.Run(5);
        return table;
    }
}
