using Quellin.Controls;

namespace Quellin.Game.Tests;

public class LobbyTests
{
    [Fact]
    public async Task A_room_shows_its_tables_and_leads_back_to_all_rooms()
    {
        await using var game = await SignedIn();
        Tap(game, game.Find<FancyCarouselItem>(room => room.Name == "Solo")!);
        await game.Until(() => game.Shows("Sit"));
        game.Get<Stage>().Type(new KeyPress(Key.Escape));
        await game.Until(() => game.Find<FancyCarouselItem>() != null);
        Assert.Null(game.Get<GameModel>().Room);
    }

    [Fact]
    public async Task A_newcomer_is_offered_a_stake_of_a_quarter_of_his_chips()
    {
        await using var game = await SignedIn();
        Tap(game, game.Find<FancyCarouselItem>(room => room.Name == "Classic")!);
        await game.Run(1);
        Assert.Equal(1, game.Find<Slider>()!.Value); // 2,500 of 25,000; the next stake is 10,000
        Assert.True(game.Shows("Points: -7/7"));
        game.Get<Stage>().Type(new KeyPress(Key.Escape));
        await game.Run(1);
        Assert.Null(game.Find<Slider>());
        Assert.False(game.Shows("Keep playing")); // one press has done one thing
    }

    static async Task<LiveGame> SignedIn()
    {
        var game = await LiveGame.Open();
        await game.Run(1);
        game.Press("Play as guest");
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
        await game.Run(1);
        return game;
    }

    static void Tap(LiveGame game, Node node)
    {
        game.Stage.Press(node.Middle);
        game.Stage.Release(node.Middle);
    }
}
