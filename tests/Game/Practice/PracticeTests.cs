/*
 * Plays at a practice table and checks that it waits for the player, keeps its results open and
 * survives a restart. Enter brings a signed-in client to the practice scene and returns it with
 * its world as a PlayedTable. The tests then drive the table with PlayUntil, look for a result
 * popup with Result and close it with Escape.
 */
namespace Quellin.Game.Tests;

public class PracticeTests
{
    [Theory]
    [InlineData(false), InlineData(true)]
    public async Task A_practice_table_has_no_time_limits(bool endsAfterOneRound)
    {
        await using var table = await Enter();
        var game = table.Game;
        await table.PlayUntil(() => game.Find<ChoicePanel>(panel => panel.IsOpen) != null);
        // The panel must outlast this idle stretch: a time limit would have decided for the player
        // or marked him inactive.
        await game.Run(40);
        Assert.NotNull(game.Find<ChoicePanel>(panel => panel.IsOpen));
        Assert.True(game.Get<UserModel>().IsActive);
        if (endsAfterOneRound) game.Get<CheatRequestSignal>().Dispatch(3);

        await table.PlayUntil(() => Result(game) != null);
        await game.Run(40);
        // Without the cheat the kind of popup depends on the play: GameResultPopup if the state is
        // GAME_FINISHED, otherwise the round's result.
        Assert.Equal(endsAfterOneRound || table.Model.GameState == FsmState.GAME_FINISHED, Result(game) is GameResultPopup);

        Escape(game);
        await table.PlayUntil(() => Result(game) == null && table.Model.GameState == FsmState.PLAY_TURN_ME, 300);
        Escape(game); // there is nothing to lose: no question
        await game.Until(() => game.IsInLobby);
    }

    [Theory]
    [InlineData(typeof(RoundResultController)), InlineData(typeof(GameResultPopup))]
    public async Task A_result_stays_open_when_the_connection_is_lost_for_a_moment(Type kind)
    {
        await using var table = await Enter();
        var game = table.Game;
        // IsInstanceOfType is false for null and for the other kind, so play goes on past results
        // that are not wanted.
        await table.PlayUntil(() => kind.IsInstanceOfType(Result(game)));
        var result = Result(game);

        game.Server.Do($"drop {game.UserId}");
        await game.Run(20);
        // Same compares references, so a result that was closed and opened anew would fail.
        Assert.Same(result, Result(game));
        Escape(game);
        await table.PlayUntil(() => Result(game) == null && table.Model.GameState == FsmState.PLAY_TURN_ME, 300);
    }

    [Fact]
    public async Task A_practice_goes_on_if_the_game_is_restarted_at_a_result()
    {
        await using var table = await Enter();
        await table.PlayUntil(() => Result(table.Game) != null);
        table.Game.Restart();
        await table.Game.Until(() => table.Game.Scene == QuellinScenes.PracticeScene);
        await table.PlayUntil(() => table.Model.GameState == FsmState.PLAY_TURN_ME, 300);
    }

    static Popup? Result(Client game) => game.Find<Popup>(popup => popup is RoundResultController or GameResultPopup);

    static async Task<PlayedTable> Enter()
    {
        var world = await World.Open(options => options with { Speed = 1 });
        var game = await world.SignedIn();
        game.ChooseRoom("Practice");
        await game.Until(() => game.Scene == QuellinScenes.PracticeScene);
        // The world is not disposed here; callers dispose just the table.
        return new(world, game);
    }

    static void Escape(Client game) => game.Stage.Type(new KeyPress(Key.Escape));
}
