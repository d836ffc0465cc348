/*
 * Checks gifts at the table with one or more clients connected to a test server: sending, paying,
 * refusing, and loading the catalogue and its pictures. Seat signs in two players and puts them at
 * one table; PressSpot opens the gifts for a seat as the player sees it. Some tests dispatch the
 * request signals directly where the buttons do not matter. Results are often read from the other
 * client, which proves that the server has passed them on.
 */
using Quellin.Controls;
using SkiaSharp;

namespace Quellin.Game.Tests;

public class GiftTests
{
    /// <summary>
    /// Seats as the player sees them, with the player's own as 0. They differ from the seat numbers
    /// used by the server and in GameModel.
    /// </summary>
    const int Left = 1, Own = 0;

    [Fact]
    public async Task A_gift_flies_to_its_receiver_and_is_paid()
    {
        await using var world = await World.Open(options => options with { Speed = 0.2 }); // no bid comes in between
        var (anna, ben) = await Seat(world);
        await PressSpot(anna, Left);
        await anna.Run(1);
        anna.Snapshot("table-gifts");
        await anna.Click("Rose");
        await PressSpot(anna, Own);
        await anna.Run(1);
        anna.Find<TabBar>()!.Selected = 0;
        await anna.Click("Coffee");
        // Looks at the receiver's screen, where both gifts must have their picture and have come
        // to rest.
        await ben.Until(() => ben.All<GiftObject>().Count(gift => gift is { Image: not null, Moving: false }) == 2);
        Assert.Equal(25_000 - 600, anna.Get<UserModel>().user.chips);
        // Rose and Coffee cost 600 together. Ben's copy of Anna's chips has to agree with her own.
        Assert.Equal(25_000 - 600, ben.Get<GameModel>().players!.First(player => player?.uid == $"{anna.UserId}")!.chips);
    }

    [Fact]
    public async Task A_gift_that_cannot_be_sent_shows_the_reason_or_is_disabled()
    {
        await using var world = await World.Open(options => options with { Speed = 0.2 }); // no bid comes in between
        var (anna, ben) = await Seat(world);
        world.Server.Do($"chips {ben.UserId} 6000");
        world.Server.Do($"chips {anna.UserId} 1000");
        int seat = ben.Get<GameModel>().MyPosition;
        ben.Get<SendGiftRequestSignal>().Dispatch(10, (short)seat);
        // Anna's client must know of Ben's gift before she tries to replace it; otherwise the
        // refusal would not be tested.
        await anna.Until(() => anna.Get<GameModel>().gifts![seat] == 10);
        await PressSpot(anna, Left);
        await anna.Click("Rose");
        // Ben signs in second, which makes him Guest1002.
        await anna.Until(() => anna.Shows("Guest1002 already bought a Permanent Gift.\nYou cannot change it."));
        anna.Find<TabBar>()!.Selected = 2;
        await anna.Run(1);
        // Of Anna's 1000 chips 500 are kept back, so a gift may cost no more than the other 500.
        Assert.Equal((true, false), (anna.Offers("Clover"), anna.Offers("Dice"))); // the next game costs 500
        // Copied into a list first, because the loop changes the objects it searches for. The loop
        // asserts nothing: it passes if clearing and waking a gift does not throw.
        foreach (var gift in anna.All<GiftObject>().ToList()) // somebody leaves, and another one takes his seat
        {
            gift.Clear();
            gift.Active = false;
            gift.Active = true;
        }
        ben.Get<LeaveTableRequestSignal>().Dispatch();
        // The panel was opened for Ben's seat, so it has to close when he leaves.
        await anna.Until(() => anna.Find<GiftsPanel>() == null);
    }

    [Fact]
    public async Task A_bid_does_not_cover_the_prices_of_gifts()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await player.EnterTable();
        await player.Until(() => player.Offers("Pass"));
        await PressSpot(player, Left);
        await player.Run(1);
        var gift = player.Find<DrawnButton>(gift => gift.Name == "Chocolates")!;
        // Presses 10 above the lower edge of the gift, where the bid's buttons could lie over it;
        // the press succeeds only if the gift itself can be reached there.
        Assert.True(player.TryPress(gift, new SKPoint(gift.Size.X / 2, gift.Size.Y - 10)));
    }

    [Fact]
    public async Task An_impatient_player_does_not_pay_twice_and_hears_of_a_lost_gift()
    {
        await using var world = await World.Open(options => options with { Speed = 0.2 }); // no bid comes in between
        var (anna, _) = await Seat(world);
        anna.AllowErrors();
        // Keeps the first gift unanswered while Anna tries to open the spot again one second
        // later.
        world.Server.Do("delay 3000");
        await PressSpot(anna, Own);
        await anna.Click("Rose");
        await anna.Run(1);
        Assert.False(anna.TryPress(SpotOf(anna, Own)));
        world.Server.Do("delay 0");
        // PressSpot repeats the press until the answer to the first gift has freed the spot.
        await PressSpot(anna, Own);
        await anna.Click("Rose");
        // The connection is cut right after the second order, so its answer cannot come and the
        // player has to be told.
        world.Server.Do($"drop {anna.UserId}");
        await anna.Until(() => anna.Shows(QuellinConstants.NoAnswerText));
    }

    [Theory]
    [InlineData("[40,0,5,9,1,100,\"\"]")]
    [InlineData("[40,0,99,0,1,100,\"\"]")]
    [InlineData("[40,0,5,0,4,100,\"\"]")]
    [InlineData("[28,0,3,\"Hello\"]")]
    [InlineData("[28,0,-7,null]")]
    [InlineData("[102,0,1001,999]")]
    public async Task Invalid_gift_and_chat_messages_are_ignored(string message)
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        // Each message is sent twice, first in the lobby and then during a game, since a handler
        // may rely on a table that does not exist yet. The client must still be in the game
        // afterwards.
        world.Server.Do($"send {player.UserId} {message}"); // nobody is at a table
        await player.Run(1);
        await player.EnterTable();
        world.Server.Do($"send {player.UserId} {message}");
        await player.Run(5);
        Assert.Equal(QuellinScenes.GameScene, player.Scene);
    }

    [Fact]
    public async Task The_catalogue_is_fetched_once_and_survives_a_broken_answer()
    {
        const string file = "GiftsResponse.json";
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await player.Until(() => player.Get<GiftsModel>().IsInitialized);
        byte[] catalogue = player.Get<DataFolder>().Read(file)!;

        world.Server.Do("http gifts fail 500");
        player.Restart();
        await player.EnterLobby();
        // The server refuses the catalogue, so these twelve gifts come from the stored file.
        Assert.Equal(12, player.Get<GiftsModel>().Gifts!.Length);
        world.Server.Do("http gifts slow 0");

        player.AllowErrors();
        // A file cut off after its first character cannot be parsed. The client has to fetch the
        // catalogue again and store it as it was.
        player.Get<DataFolder>().Write(file, "{"u8.ToArray());
        player.Restart();
        await player.EnterLobby();
        await player.Until(() => player.Get<GiftsModel>().IsInitialized);
        Assert.Equal(catalogue, player.Get<DataFolder>().Read(file));

        // A different version makes the stored file count as outdated, and the new answer is
        // unusable. The catalogue then stays uninitialized, but the old file must not be
        // overwritten.
        player.Get<Preferences>().Set(QuellinConstants.CurrentGiftsVersion, "another server's");
        world.Server.Do("http gifts garbage");
        player.Restart();
        await player.EnterLobby();
        await player.EnterTable();
        Assert.False(player.Get<GiftsModel>().IsInitialized);
        Assert.Equal(catalogue, player.Get<DataFolder>().Read(file));
        await PressSpot(player, Left);
        await player.Until(() => player.Shows(QuellinConstants.ErrorText));
    }

    /// <summary>
    /// The rows describe gift 5 with impossible frame numbers, with a picture that does not fit or
    /// with none. The last row leaves 5 out of the catalogue altogether.
    /// </summary>
    [Theory]
    [InlineData("""{"id":5,"framecount":1000000,"total_row":1000,"total_column":1000,"version":"1"}""")]
    [InlineData("""{"id":5,"framecount":8,"total_row":0,"total_column":0,"version":"1"}""")]
    [InlineData("""{"id":5,"framecount":8,"total_row":2,"total_column":4,"version":"1"}""")] // its picture has one frame
    [InlineData("""{"id":5,"version":"2"}""")] // there is no such picture
    [InlineData("""{"id":6}""")]
    public async Task A_gift_without_a_picture_does_not_block_the_table(string gift)
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        string host = $"{world.Server.HttpBase}gifts";
        const string teddy = """{"id":7,"framecount":8,"total_row":2,"total_column":4,"version":"1"}""";
        string gifts = $"[null,{gift},{teddy}]";
        // With three dollar signs only triple braces insert a value, so the single braces of the
        // JSON stay as they are. The null entries check that gaps in the lists are tolerated as
        // well.
        world.Server.Do($$$"""http gifts says {"gifts":{"image_host":"{{{host}}}","version":"x","categories":[null],"gifts":{{{gifts}}}}}""");
        var player = await world.SignedIn();
        player.AllowErrors();
        await player.EnterTable();
        int seat = player.Get<GameModel>().MyPosition;
        // The broken gift goes first to the same seat. The picture of 7 can appear only if the
        // client gets past 5.
        foreach (int id in (int[])[5, 7]) player.Get<SendGiftRequestSignal>().Dispatch(id, (short)seat);
        await player.Until(() => player.Find<GiftObject>(shown => shown is { Image: not null, Moving: false }) != null, seconds: 8);
    }

    [Fact]
    public async Task A_delayed_gift_is_not_given_to_the_next_player_at_the_seat()
    {
        await using var world = await World.Open(options => options with { Speed = 0.2 });
        var (anna, ben) = await Seat(world);
        var carl = await world.SignedIn();
        var table = anna.Get<GameModel>();
        int seat = ben.Get<GameModel>().MyPosition;
        // Looked up while Ben still sits there and kept to the end, so that the same spot is
        // examined after Carl has taken the seat.
        var spot = anna.Find<TableScreen>()!.SeatSlot(Utils.ConvertServerPositionToViewPosition(table.MyPosition, seat)).Find<GiftSpot>()!;
        int gift = anna.Get<GiftsModel>().Gifts!.MinBy(gift => gift!.Price)!.Id;
        // Two gifts to Anna's own seat come first and hold up the third, which is then still
        // waiting to be shown when Ben leaves. The cheapest gift keeps the price of all three low.
        foreach (int receiver in (int[])[table.MyPosition, table.MyPosition, seat]) anna.Get<SendGiftRequestSignal>().Dispatch(gift, (short)receiver);
        await anna.Until(() => table.gifts![seat] == gift);
        ben.Get<LeaveTableRequestSignal>().Dispatch();
        // Carl may join only after Anna's client has cleared the seat, or the old gift could be
        // mistaken for his.
        await anna.Until(() => table.gifts![seat] == 0);
        carl.Get<JoinTableRequestSignal>().Dispatch(new(table.tableId, seat));
        await anna.Until(() => table.players![seat]?.uid == $"{carl.UserId}");
        await anna.Run(10);
        // A sleeping spot would show no gift anyway, so the missing picture proves something only
        // while the spot is awake.
        Assert.True(spot.Awake);
        Assert.Null(spot.Find<GiftObject>()!.Image);
    }

    static async Task<(Client, Client)> Seat(World world)
    {
        var anna = await world.SignedIn();
        var ben = await world.SignedIn();
        await world.SeatTogether(anna, ben);
        await anna.Run(2);
        return (anna, ben);
    }

    /// <summary>
    /// Tries again until the press is accepted, so it also waits for a spot that is blocked for the
    /// moment. The table must already be on the screen, because SpotOf does not check for a missing
    /// one.
    /// </summary>
    static Task PressSpot(Client player, int viewSeat) => player.Until(() => player.TryPress(SpotOf(player, viewSeat)));

    static GiftSpot SpotOf(Client player, int viewSeat) => player.Find<TableScreen>()!.SeatSlot(viewSeat).Find<GiftSpot>()!;
}
