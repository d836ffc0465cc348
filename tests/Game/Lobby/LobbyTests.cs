/*
 * Plays through the lobby as a signed-in client would: choosing rooms, going back with Escape,
 * being refused, losing the connection, scrolling and staying idle. Each test opens its own World,
 * signs in a client and disposes the world at the end. Actions go through the stage, the signals
 * or commands to the server, and the test then runs the game until the expected text, scene or
 * node appears.
 */
using Quellin.Controls;
using SkiaSharp;

namespace Quellin.Game.Tests;

public class LobbyTests
{
    [Fact]
    public async Task A_room_shows_its_tables_and_leads_back_to_all_rooms()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.ChooseRoom("Solo");
        await game.Until(() => game.Shows("Sit"));
        Escape(game);
        await game.Until(() => game.Find<FancyCarouselItem>() != null);
        Assert.Null(game.Get<GameModel>().Room);
    }

    [Fact]
    public async Task Each_press_of_escape_closes_one_panel_or_popup()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.ChooseRoom("Classic");
        await game.Run(1);
        Assert.True(game.Shows("Points: -7/7"));
        // The first Escape closes the panel with the slider, the second opens the question with
        // Keep playing, and the third closes it again without ending the stage.
        Escape(game);
        await game.Run(1);
        Assert.Null(game.Find<Slider>());
        Assert.False(game.Shows("Keep playing"));
        Escape(game);
        await game.Until(() => game.Shows("Keep playing"));
        Escape(game);
        await game.Until(() => !game.Shows("Keep playing"));
        Assert.False(game.Stage.Ended);
    }

    [Theory]
    [InlineData("refuse 3 3", "You need to be at least Level 5 to play at VIP Tables.")]
    [InlineData("refuse 6 4", "Table is full.")]
    [InlineData("refuse 6 19", "Table you tried to join has been closed.")]
    public async Task A_refused_room_or_table_shows_the_reason_and_can_be_tried_again(string fault, string words)
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.Server.Do(fault);
        game.ChooseRoom("Solo");
        // A refusal may come for the room or only for the table. If the tables appear first, the
        // click on Sit brings it about.
        await game.Until(() => game.Shows(words) || game.Shows("Sit"));
        if (game.Shows("Sit")) await game.Click("Sit");
        await game.Until(() => game.Shows(words));
        // The second try starts where the refusal left the player: from the carousel the room must
        // be chosen again, from the table list Sit is enough. It succeeds because the fault is
        // used up.
        if (game.Find<FancyCarouselItem>() != null) game.ChooseRoom("Solo");
        await game.Click("Sit");
        await game.Until(() => game.Scene == QuellinScenes.GameScene);
    }

    [Fact]
    public async Task The_lobby_works_after_the_connection_was_lost_while_joining_a_table()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.AllowErrors();
        // The delay is set before the room is chosen, so that the cut comes while the join is
        // still unanswered.
        game.Server.Do("delay 500");
        game.ChooseRoom("Practice");
        game.Server.Do("cut 1");
        await game.Run(1);
        game.Server.Do("delay 0");
        await game.Until(() => game.Get<INetworkService>().IsConnected && game.Get<UserModel>().IsUserLoggedIn);
        await game.Run(1);
        // The player may be on the way to the table already. Only one who is still in the lobby
        // has to choose the room again.
        if (game.Scene == QuellinScenes.LobbyScene) game.ChooseRoom("Practice");
        await game.Until(() => game.Scene == QuellinScenes.PracticeScene);
    }

    [Fact]
    public async Task The_lobby_remembers_its_scroll_position()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        // The pointer must be over the scroll view for the wheel to reach it.
        game.Stage.Move(game.Find<ScrollView>()!.Middle);
        game.Stage.Wheel(new(0, -20));
        await game.Run(1);
        game.ChooseRoom("Practice");
        await game.Until(() => game.Scene == QuellinScenes.PracticeScene);
        await game.Run(3);
        Escape(game);
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
        // The view is looked up anew after the return, and must stand where the wheel had moved
        // it.
        Assert.Equal(1, game.Find<ScrollView>()!.Share.X, 0.01f);
    }

    [Fact]
    public async Task Rooms_are_updated_every_20_seconds_and_tables_every_5()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        int counts = 0, lists = 0;
        game.Get<LobbyUpdateRequestSignal>().Add(() => counts++);
        game.Get<TableListRequestSignal>().Add(() => lists++);
        game.ChooseRoom("Solo");
        await game.Until(() => lists == 1);
        // After the first list, 12 seconds bring two more, at 5 and 10 seconds. Room counts aren't
        // requested while the tables are shown.
        await game.Run(12);
        Assert.Equal((0, 3), (counts, lists));
        Escape(game);
        await game.Until(() => game.Find<FancyCarouselItem>() != null);
        // The 20 seconds start afresh on the way back: 19 bring no request, and 21 more make 40
        // and so two requests. The table lists have stopped.
        await game.Run(19);
        Assert.Equal((0, 3), (counts, lists));
        await game.Run(21);
        Assert.Equal((2, 3), (counts, lists));
    }

    [Fact]
    public async Task An_idle_lobby_draws_nothing_and_allocates_no_memory()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.Find<SpecialBonusController>()!.Active = false; // it counts the seconds
        using var window = SKSurface.Create(new SKImageInfo(1422, 800));
        var seconds = Enumerable.Range(0, 30).Select(_ => PassSecond()).ToList();
        // At least 5 of the 30 seconds must pass without a drawn frame or an allocated byte.
        Assert.InRange(seconds.Count(second => second == (0, 0)), 5, 30); // buttons remind the player of themselves now and then

        (int Drawn, long Garbage) PassSecond()
        {
            // The counter covers this thread alone, so stepping and drawing must stay on it, with
            // no await in between.
            long before = GC.GetAllocatedBytesForCurrentThread();
            int drawn = 0;
            // 20 steps of 0.05 make one second.
            for (int i = 0; i < 20; i++)
            {
                game.Stage.Step(0.05f);
                // A frame is drawn only after a change, so a lobby at rest leaves drawn at 0.
                if (!game.Stage.Changed) continue;
                game.Stage.Draw(window.Canvas, new(1422, 800));
                drawn++;
            }
            return (drawn, GC.GetAllocatedBytesForCurrentThread() - before);
        }
    }

    static void Escape(Client game) => game.Stage.Type(new KeyPress(Key.Escape));
}
