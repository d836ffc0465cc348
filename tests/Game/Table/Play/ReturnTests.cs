/*
 * Interrupts a game by a lost connection, a sleeping computer, a restart or a request for the
 * whole table, and checks that the screen still fits the state of the server. Two of the tests end
 * in Compare, which waits for the player's turn to answer, reads PlayedTable.Seen, requests the
 * whole table and expects to read the same again. The test of the dealer button needs an exact
 * message instead, so it builds the state with ToldTable.
 */
namespace Quellin.Game.Tests;

public class ReturnTests
{
    /// <summary>
    /// A sleep of zero seconds would be no interruption, so this value selects the server's drop
    /// command in the loop below.
    /// </summary>
    const int LostConnection = 0;

    // A moment of the game, and how many seconds the player's computer sleeps then.
    static readonly (string Name, int Away, Func<PlayedTable, bool> IsNow)[] Moments =
    [
        ("deal", 5, table => table.Held.Length is > 2 and < 12 && table.Model.GameState == FsmState.GAME_START),
        ("bid", LostConnection, table => table.Asks<BidPanel>() && table.Model.currentHighestBidAmount > 0),
        ("trump", 25, table => table.Asks<TrumpPanel>()),
        ("kitty", LostConnection, table => table.Asks<KittyPanel>() && table.Game.Find<KittyPanel>()!.KittyCount() == 3),
        ("turn", 5, table => table.Model.GameState == FsmState.PLAY_TURN_ME),
        ("trick", LostConnection, table => table.Model.GameState == FsmState.TURN_FINISHED),
        ("sheet", 25, table => table.Model.GameState == FsmState.ROUND_FINISHED),
    ];

    [Fact]
    public async Task The_table_matches_the_server_after_any_interruption()
    {
        await using var table = await PlayedTable.Join();
        table.Game.Server.Do("limit 300"); // the server doesn't choose for the player during the test
        table.IsBold = true;
        foreach (var (name, away, isNow) in Moments)
        {
            // PlayUntil checks the condition before it answers, so a panel that a moment waits for
            // is still open here. The moments are listed in the order of a round, because one
            // table passes through them in turn.
            await table.PlayUntil(() => isNow(table));
            // If this comparison fails, the request alone has changed the screen, and the
            // interruption isn't to blame.
            if (table.Asks<ChoicePanel>()) await Compare(table, $"{name}, without an interruption");
            if (away == LostConnection) table.Game.Server.Do("drop 1001");
            else await table.Sleep(away);
            await Compare(table, name);
        }
    }

    [Fact]
    public void The_dealer_button_is_hidden_behind_the_kitty_after_a_reconnection()
    {
        using var table = new ToldTable();
        table.Tell(new GameDataUpdateResponse
        {
            gameData = new() { gameState = (int)ServerGameState.KITTY, hand = [.. Enumerable.Range(1, 18)], dealerPosition = 0, remainingTime = 30 }
        });
        table.Run(1);
        Assert.Equal(("KittyPanel", 0), (table.Panel, table.All<DealerToken>().Single().Children[0].Alpha));
    }

    [Fact]
    public async Task The_players_card_returns_if_the_server_plays_another_one()
    {
        await using var table = await PlayedTable.Join();
        // With a single allowed card there would be no other one to play.
        await table.PlayUntil(() => table.Model.GameState == FsmState.PLAY_TURN_ME && table.Game.Get<HandModel>().cardsAllowedToPlay!.Length > 1);
        table.Game.Server.Do("card 1001");
        await table.PlayUntil(() => table.Model.GameState != FsmState.PLAY_TURN_ME);
        // Read before Compare, which lets the game run on, so that a later card can't take its
        // place.
        int thrown = table.Model.lastThrownCard;
        await Compare(table, "other card");
        Assert.Contains(thrown, table.Held);
    }

    [Fact]
    public async Task Restarting_the_game_between_rounds_keeps_the_bet()
    {
        await using var table = await PlayedTable.Join();
        await table.PlayUntil(() => table.Model.GameState == FsmState.ROUND_FINISHED);
        table.Game.Restart();
        await table.Game.Until(() => table.Game.Scene == QuellinScenes.GameScene && table.Game.Find<GameScreen>() != null);
        Assert.True(table.Model.isGameInProgress);
        Assert.False(table.Game.Shows(GameTableInfoController.Waiting));
    }

    [Fact]
    public async Task The_result_is_shown_even_if_the_table_was_requested_after_the_last_trick()
    {
        await using var table = await PlayedTable.Join();
        await table.PlayUntil(() => table.Model.GameState == FsmState.PLAY_TURN_ME);
        table.Game.Get<CheatRequestSignal>().Dispatch(3); // ends the game with the next trick
        await table.PlayUntil(() => table.Model.GameState == FsmState.TURN_FINISHED);
        table.Game.Get<GameDataUpdateRequestSignal>().Dispatch();
        // Until doesn't answer questions as PlayUntil does, so the result has to appear without
        // another move.
        await table.Game.Until(() => table.Game.Shows("YOU WIN!"));
    }

    // The test requests the whole table when the server waits for the player. Nothing may change on the screen then.
    static async Task Compare(PlayedTable table, string moment)
    {
        await table.Game.Run(2);
        // Only waiting, not answering, keeps the question open for both readings. While the server
        // waits for this player, the others can't change the table between them.
        await table.Game.Until(() => table.Asks<ChoicePanel>() || table.Model.GameState == FsmState.PLAY_TURN_ME);
        await table.Game.Run(1);
        string seen = table.Seen;
        table.Game.Get<GameDataUpdateRequestSignal>().Dispatch();
        await table.Game.Run(1);
        // The moment is part of both strings so that a failure in the loop names it.
        Assert.Equal($"{moment}: {table.Seen}", $"{moment}: {seen}");
    }
}
