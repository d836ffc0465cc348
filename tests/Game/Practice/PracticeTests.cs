namespace Quellin.Game.Tests;

public class PracticeTests
{
    [Theory]
    [InlineData(false), InlineData(true)]
    public async Task The_table_waits_for_whoever_practises(bool endsAfterOneRound)
    {
        await using var table = await Enter();
        var game = table.Game;
        await table.PlayUntil(() => game.Find<ChoicePanel>(panel => panel.IsOpen) != null);
        await game.Run(40);
        Assert.NotNull(game.Find<ChoicePanel>(panel => panel.IsOpen));
        Assert.True(game.Get<UserModel>().IsActive);
        if (endsAfterOneRound) game.Get<CheatRequestSignal>().Dispatch(3);

        await table.PlayUntil(() => Result() != null);
        await game.Run(40);
        Assert.Equal(endsAfterOneRound || table.Model.GameState == FsmState.GAME_FINISHED, Result() is GameResultPopup);

        Escape(game);
        await table.PlayUntil(() => Result() == null && table.Model.GameState == FsmState.PLAY_TURN_ME, 300);
        Escape(game); // there is nothing to lose: no question
        await game.Until(() => game.IsInLobby);

        Popup? Result() => game.Find<Popup>(popup => popup is RoundResultController or GameResultPopup);
    }

    static async Task<PlayedTable> Enter()
    {
        var world = await World.Open(options => options with { Speed = 1 });
        var game = await world.SignedIn();
        game.ChooseRoom("Practice");
        await game.Until(() => game.Scene == QuellinScenes.PracticeScene);
        return new(world, game);
    }

    static void Escape(Client game) => game.Stage.Type(new KeyPress(Key.Escape));
}
