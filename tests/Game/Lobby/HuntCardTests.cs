namespace Quellin.Game.Tests;

public class HuntCardTests
{
    [Fact]
    public async Task An_event_that_begins_while_the_player_is_in_a_room_is_introduced_when_he_has_left_it()
    {
        const int solo = 6;
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await player.EnterTable(solo);
        world.Server.Do("hunt next");
        await player.Run(1);
        player.Get<LeaveTableRequestSignal>().Dispatch();
        await player.Until(() => player.Scene == QuellinScenes.LobbyScene);
        for (int i = 0; i < 10; i++)
        {
            await player.Run(0.5);
            Assert.Null(player.Find<FancyCarouselItem>());
        }
        await player.Until(player.Dismiss);
        player.Snapshot("lobby-tables");
        await player.Click("All rooms");
        await player.Until(() => player.Find<FancyCarousel>() is { IsRevealing: true });
        await player.Until(() => player.Find<FancyCarousel>() is { IsRevealing: false } rooms && rooms.Hunt.Awake);
    }

    [Fact]
    public async Task A_new_event_waits_until_the_player_has_chosen_his_stake_and_lobby_updates_leave_its_card_alone()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await player.Click("Classic");
        await player.Run(1);
        world.Server.Do("hunt next");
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
        Assert.Equal(place, card.Middle);
    }

    [Fact]
    public async Task Whoever_signs_in_to_another_account_in_the_lobby_still_sees_the_event()
    {
        await using var world = await World.Open();
        var player = world.Join(hasFacebook: true);
        await player.EnterLobby();
        var card = player.Find<FancyCarousel>()!.Hunt;
        await player.Until(() => card.Awake);
        player.Get<StartLoginSignal>().Dispatch(LoginSettings.Facebook_Switch);
        await player.Fill("Name", "Robin");
        await player.Click("Log in");
        await player.Click("Not now");
        await player.Run(5);
        Assert.True(card.Awake);
    }

    [Fact]
    public async Task No_card_jumps_while_a_new_event_is_presented()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        player.Stage.Move(player.Find<Controls.ScrollView>()!.Middle);
        player.Stage.Wheel(new(0, -3));
        await player.Run(1);
        world.Server.Do("hunt next");
        await player.Until(() => player.Find<FancyCarousel>() is { IsRevealing: true });
        while (player.Find<FancyCarousel>()!.IsRevealing)
        {
            var before = player.All<FancyCarouselItem>().ToDictionary(card => card, card => card.Middle.X);
            double time = player.Stage.Time;
            player.Get<LobbyUpdateSignal>().Dispatch();
            await player.Run(0.05);
            double farthest = 5000 * (player.Stage.Time - time);
            Assert.All(before.Where(place => place.Key.Alpha > 0.5f), place => Assert.InRange(place.Key.Middle.X - place.Value, -farthest, farthest));
        }
    }
}
