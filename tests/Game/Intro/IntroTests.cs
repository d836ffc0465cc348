namespace Quellin.Game.Tests;

public class IntroTests
{
    [Fact]
    public async Task One_click_leads_into_the_lobby_and_none_the_next_time()
    {
        await using var game = await LiveGame.Open();
        await game.Run(1);
        game.Press("Play as guest");
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
        Assert.True(game.Shows("Guest1001"));

        game.Restart();
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
    }
}
