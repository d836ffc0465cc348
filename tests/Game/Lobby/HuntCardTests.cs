/*
 * Tests how the lobby presents a new hunt event on its card in the carousel, and when it has to
 * wait. The tests start an event through a server command while the player is at a table, in the
 * bet panel or in the lobby. They then poll the carousel's IsRevealing, the flash effect or the
 * card itself. Others check the card after an account switch and the countdown on the event's last
 * day.
 */
namespace Quellin.Game.Tests;

public class HuntCardTests
{
    [Fact]
    public async Task A_new_event_is_presented_after_the_player_has_left_the_room()
    {
        const int solo = 6;
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await player.EnterTable(solo);
        world.Server.Do("hunt next");
        await player.Run(1);
        player.Get<LeaveTableRequestSignal>().Dispatch();
        await player.Until(() => player.Scene == QuellinScenes.LobbyScene);
        // For five seconds after the return no carousel card may appear; the lobby holds them back
        // until the player dismisses what is in front.
        for (int i = 0; i < 10; i++)
        {
            await player.Run(0.5);
            Assert.Null(player.Find<FancyCarouselItem>());
        }
        // Dismiss is itself the condition: it is tried again and again until it reports success.
        await player.Until(player.Dismiss);
        player.Snapshot("lobby-tables");
        await player.Click("All rooms");
        // Both waits are needed. The second alone could be met before the presentation has begun.
        await player.Until(() => player.Find<FancyCarousel>() is { IsRevealing: true });
        await player.Until(() => player.Find<FancyCarousel>() is { IsRevealing: false } rooms && rooms.Hunt.Awake);
    }

    [Fact]
    public async Task A_new_event_is_presented_after_the_bet_panel_was_closed()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await player.Click("Classic");
        await player.Run(1);
        world.Server.Do("hunt next");
        // While the bet panel is open, five seconds must pass without the flash. It may come after
        // Escape has closed the panel.
        for (int i = 0; i < 10; i++)
        {
            await player.Run(0.5);
            Assert.Null(player.Find<BackgroundFlashEffect>());
        }
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Until(() => player.Find<BackgroundFlashEffect>() != null, 5);
        Assert.Null(player.Find<ClassicRoomController>());

        await player.Run(1);
        var card = player.Find<FancyCarousel>()!.Hunt;
        var place = card.Middle;
        player.Get<LobbyUpdateSignal>().Dispatch();
        // Compared without letting time run, so a card that the lobby update puts elsewhere is
        // caught before it can move back.
        Assert.Equal(place, card.Middle);
    }

    [Fact]
    public async Task The_event_is_still_shown_after_switching_accounts_in_the_lobby()
    {
        await using var world = await World.Open();
        var player = world.Join(hasFacebook: true);
        await player.EnterLobby();
        var card = player.Find<FancyCarousel>()!.Hunt;
        await player.Until(() => card.Awake);
        // The switch starts in the lobby without a restart, so the card has to survive the change
        // of user.
        player.Get<StartLoginSignal>().Dispatch(LoginSettings.Facebook_Switch);
        await player.Fill("Name", "Robin");
        await player.Click("Log in");
        await player.Click("Not now");
        await player.Run(5);
        Assert.True(card.Awake);
    }

    [Fact]
    public async Task On_the_last_day_of_the_event_its_clock_counts_each_second()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        // 50000 seconds are 13 hours, 53 minutes and 20 seconds, hence the text that is awaited
        // next.
        world.Server.Do("hunt end 50000");
        await player.Until(() => player.Texts.Any(text => text.StartsWith("Ends in 13:", StringComparison.Ordinal)));
        HashSet<string> seen = [];
        for (int i = 0; i < 5; i++)
        {
            await player.Run(1);
            seen.UnionWith(player.Texts.Where(text => text.StartsWith("Ends in", StringComparison.Ordinal)));
        }
        // Five waits of a second must yield five different texts; a clock that skips or repeats a
        // second yields fewer.
        Assert.Equal(5, seen.Count);
    }

    [Fact]
    public async Task Cards_keep_their_places_while_a_new_event_is_presented()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        // The pointer has to be over the scroll view, or the wheel would not reach it.
        player.Stage.Move(player.Find<Controls.ScrollView>()!.Middle);
        player.Stage.Wheel(new(0, -3));
        await player.Run(1);
        world.Server.Do("hunt next");
        await player.Until(() => player.Find<FancyCarousel>() is { IsRevealing: true });
        while (player.Find<FancyCarousel>()!.IsRevealing)
        {
            var before = player.All<FancyCarouselItem>().ToDictionary(card => card, card => card.Middle.X);
            double time = player.Stage.Time;
            // A lobby update in each round tries to disturb the running presentation.
            player.Get<LobbyUpdateSignal>().Dispatch();
            await player.Run(0.05);
            // Cards may glide but not jump: at most 5000 units a second, or 250 in 0.05 seconds.
            // The stage's own time is used, as the run may last a little longer than asked.
            double farthest = 5000 * (player.Stage.Time - time);
            // Cards that were at most half visible are left out, so they may change places unseen.
            Assert.All(before.Where(place => place.Key.Alpha > 0.5f), place => Assert.InRange(place.Key.Middle.X - place.Value, -farthest, farthest));
        }
    }
}
