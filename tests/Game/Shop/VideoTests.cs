/*
 * Drives a signed-in client through the places that offer a rewarded video and checks the chips it
 * earns there. xUnit creates a new instance for each test, so InitializeAsync opens a separate
 * world with one player, and DisposeAsync closes it. The player acts through buttons and signals,
 * while text commands to world.Server.Do set up faults and server state. A test notes Chips before
 * the videos and then waits for an exact total, so it depends on what the server credited and on
 * the client having taken it over.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

/// <summary>Rewarded videos that bring coins, at all places that offer them.</summary>
public sealed class VideoTests : IAsyncLifetime
{
    World world = null!;
    Client player = null!;

    /// <summary>
    /// Read from the client's model at each access, so a test has to store the old value before it
    /// starts a video.
    /// </summary>
    long Chips => player.Get<UserModel>().user.chips;

    public async ValueTask InitializeAsync()
    {
        world = await World.Open();
        player = await world.SignedIn();
        await player.Run(1);
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    /// <summary>
    /// The first video is skipped and pays nothing; the second press starts the first of the five
    /// that pay. The sixth payment then comes from the shop, which still has a video when the
    /// lobby's are used up.
    /// </summary>
    [Fact]
    public async Task After_five_lobby_videos_the_shop_offers_another_one()
    {
        long before = Chips;
        player.Press("GET 250");
        await player.Click("Skip");
        await player.Run(3);
        Assert.Equal(before, Chips);

        player.Press("GET 250");
        await player.Until(() => player.Offers("Skip"));
        await player.Run(9);
        player.Snapshot("shop-video");
        for (int i = 1; i <= 5; i++)
        {
            await player.Until(() => Chips == before + i * 250);
            await player.Run(1);
            if (i == 1) player.Snapshot("shop-video-again");
            // Four clicks are enough for five videos, because the first one already runs when the
            // loop begins.
            if (i < 5) await player.Click("WATCH");
        }
        // A skipped video counts as started too: 1 skipped + 5 watched = 6.
        Assert.Equal(6, player.Get<TrackRecorder>().Reports.Count(report => report.Taxonomy?.Phylum == "ad_start"));
        Assert.False(player.Shows("GET 250"));
        await player.Click("SHOP");
        await player.Run(1);
        player.Snapshot("shop-coins-video");
        await player.Click("Watch");
        // Five lobby videos at 250 make 1250, and the shop's video adds 250, which gives 1500.
        await player.Until(() => Chips == before + 1500);

        // The restart shows that the used-up offer does not depend on what the running client
        // remembers.
        player.Restart();
        await player.EnterLobby();
        player.Press("Free coins");
        await player.Run(0.5);
        Assert.True(player.Shows("No more videos here today"));
    }

    /// <summary>
    /// An empty text marks the case in which the coins must still arrive: when the end of a video
    /// cannot be reported at first, the 250 are paid later. The other rows expect a popup with the
    /// reason and no coins.
    /// </summary>
    [Theory]
    [InlineData("videos 1001 15", "There is no available video at the moment.")]
    [InlineData("http video_start fail 500", "Unexpected error.")]
    [InlineData("http video_end fail 500", "")] // is tried again
    public async Task A_failed_video_shows_the_reason(string fault, string words)
    {
        player.AllowErrors();
        long before = Chips;
        await player.Click("Buy Chip");
        world.Server.Do(fault);
        await player.Click("Watch");
        await player.Until(() => words == "" ? Chips == before + 250 : player.Popup.Contains(words));
        // The long wait after the first result would reveal a late payment in the failed cases, or
        // a second one where the report is repeated.
        await player.Run(20);
        Assert.Equal(words == "" ? before + 250 : before, Chips);
    }

    [Fact]
    public async Task A_video_that_comes_late_does_not_cover_a_game()
    {
        world.Server.Do("http video_start slow 12000");
        await player.Click("GET 250");
        await player.Run(6); // the loading overlay is gone
        await player.EnterTable();
        // The client stays at the table long enough for the delayed answer to arrive there;
        // checking earlier would prove nothing.
        await player.Run(12);
        Assert.False(player.Offers("Skip"));
    }

    [Fact]
    public async Task Each_video_in_a_room_pays_more_than_the_one_before()
    {
        long before = Chips;
        player.Get<JoinRoomRequestSignal>().Dispatch(15);
        await player.Run(2);
        player.Press("Free coins");
        // These are running totals, not single payments: the videos pay 100, 150, 250, 400 and
        // 600, and the fifth brings the sum to 1500.
        int[] sums = [100, 250, 500, 900, 1500];
        foreach (int sum in sums)
        {
            await player.Click("WATCH");
            await player.Until(() => Chips == before + sum);
            await player.Run(1);
            if (sum == 250) player.Snapshot("shop-video-steps");
        }
        Assert.Contains("You collected all free coins", player.Popup);
        await player.Click("Thanks");
        await player.Until(() => player.Offers("SHOP"));
        player.Snapshot("shop-video-limit");
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Run(1);
        Assert.False(player.Offers("Free coins"));
    }

    [Fact]
    public async Task Four_videos_after_a_game_earn_a_prize()
    {
        await player.LoseGame(world);
        player.AllowErrors();
        world.Server.Do("http video_start fail 500");
        await player.Click("WATCH");
        await player.Until(() => player.Popup.Contains("Unexpected error.")); // not only when the offer is closed
        Assert.True(player.Get<Arrival>().IsUnderWay, "the offer is over, and the shop may open behind it");
        await player.Click("CLOSE");
        await player.Until(() => player.Offers("WATCH"));
        // Taken only after the failed video, so that the four successful ones are counted from
        // here: 4 * 250 = 1000.
        long before = Chips;
        for (int i = 1; i <= 4; i++)
        {
            await player.Click("WATCH");
            await player.Until(() => Chips == before + i * 250);
            await player.Run(2);
            if (i == 2) player.Snapshot("shop-video-progress");
        }
        await player.Click("COLLECT");
        await player.Until(() => player.IsInLobby);
    }

    [Fact]
    public async Task A_video_increases_the_daily_bonus()
    {
        world.Server.Do("days 1");
        player.Restart();
        await player.Click("SPIN");
        await player.Until(() => player.Offers("Video"));
        await player.Run(3);
        player.Snapshot("lobby-wheel-video");
        long before = Chips;
        // Read before the video starts, since the expected payment is worked out from the bonus
        // without the increase.
        int total = player.Get<UserModel>().popupData!.dailybonus!.total_amount;
        player.Press("Video");
        // The video adds half of the bonus, rounded up: a total of 300 pays 450, and 301 pays 452.
        await player.Until(() => Chips == before + (long)Math.Ceiling(total * 1.5));
        await player.Until(() => player.IsInLobby);
    }

    [Fact]
    public async Task The_daily_wheel_shows_the_increased_bonus_after_a_restart()
    {
        world.Server.Do($"bonus {player.UserId} 1 yellow1"); // 200 + 100
        player.Restart();
        await player.Click("SPIN");
        await player.Click("Video");
        // The restart must not come before the video has been watched to its end, or there would
        // be no increase to find afterwards.
        await player.Until(() => player.Get<TrackRecorder>().Reports.Any(report => report.Taxonomy?.Phylum == "ad_watch_complete"));
        player.Restart();
        // 200 + 100 = 300, and half of it on top gives 450. The client has just restarted, so it
        // must have learned the increased sum from the server.
        await player.Until(() => player.Shows("450") && player.Offers("Collect"));
        long before = Chips;
        player.Press("Collect");
        await player.Until(() => Chips == before + 450);
    }

    [Fact]
    public async Task A_message_offers_three_videos()
    {
        long before = Chips;
        await player.Click("Inbox");
        // The pattern yields false while no such button exists, so the wait goes on until the
        // message list is there and its last "Read" button accepts the press.
        await player.Until(() => player.All<Button>().LastOrDefault(button => button.Text == "Read") is { } button && player.TryPress(button));
        for (int i = 1; i <= 3; i++)
        {
            await player.Click("WATCH");
            await player.Until(() => Chips == before + i * 300);
            await player.Run(1);
        }
        // After its third video the opened message no longer counts as unread; the one "Read"
        // button left belongs to another message.
        await player.Until(() => player.Shows("UNREAD (1)"));
        Assert.Equal(1, player.All<Button>().Count(button => button.Text == "Read"));
    }
}
