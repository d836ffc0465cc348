/*
 * Checks the four seats around the table: who sits there, their colours, tricks, bids and chips,
 * and the turning of the table. There are two ways to count seats. The players array uses the
 * server's positions, while PlayerViewManager counts views from the player's own seat, so view =
 * (position - own position + 4) % 4. Tests change the array first and then call SetupPlayerViews,
 * which brings the views up to date. The last test needs only the model.
 */
using Quellin.Look;

namespace Quellin.Game.Tests;

public sealed class SeatTests : IDisposable
{
    /// <summary>
    /// The server's position of the player. Ben is therefore at view 0, Cleo at 1, Dan at 2 and Ann
    /// at 3.
    /// </summary>
    const int Own = 1;

    readonly OfflineGame game = new();
    /// <summary>
    /// The model gets this same array, so a test that changes an entry changes the model's player
    /// too.
    /// </summary>
    readonly User?[] players = [Person("Ann", 5), Person("Ben", 6), Person("Cleo", 7), Person("Dan", 8)];
    readonly PlayerViewManager seats;

    public SeatTests()
    {
        seats = game.Show<PlayerViewManager>();
        (game.Model.players, game.Model.MyPosition) = (players, Own);
        game.Run(0.1);
    }

    string Names => string.Join(' ',
        seats.playerViews.Select(seat => seat.State == PlayerViewState.PROFILE ? seat.profileController.UserName : $"{seat.State}"));

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Position 2 is free and 3 has a computer player, which are views 1 and 2. A watcher may take
    /// both; a player can invite only to the free one.
    /// </summary>
    [Theory]
    [InlineData(false, "Ben INVITE Computer Ann")]
    [InlineData(true, "Ben SIT SIT Ann")]
    public void Watchers_can_take_seats_and_players_can_invite_to_them(bool isWatcher, string expected)
    {
        (players[2], players[3]) = (null, new(isBot: true));
        seats.SetupPlayerViews(players, Own, isWatcher);
        Assert.Equal(expected, Names);
    }

    [Fact]
    public void A_click_on_a_free_seat_reports_its_position()
    {
        players[3] = null;
        seats.SetupPlayerViews(players, Own, isSpectator: true);
        int wanted = -1;
        seats.SitButtonPressed += seat => wanted = seat;
        // Position 3 is free, which is view (3 - 1) % 4 = 2. The event reports this view and not
        // the server's position.
        game.Tap(seats.GetPlayerView(2).Find<Controls.DrawnButton>("Sit")!);
        Assert.Equal(2, wanted);
    }

    /// <summary>
    /// Teams alternate, so positions 1, 2, 3, 0 give the colours 1 0 1 0. In a solo game each
    /// position has its own colour.
    /// </summary>
    [Theory]
    [InlineData(false, "1 0 1 0")]
    [InlineData(true, "1 2 3 0")]
    public void Seats_are_coloured_by_team_or_position(bool isSolo, string colors)
    {
        game.Model.isSolo = isSolo;
        Assert.Equal(colors, string.Join(' ', seats.playerViews.Select((seat, place) => Array.IndexOf(Palette.Players, seat.GetProfileColor(place)))));
    }

    /// <summary>
    /// Each step of the turn takes half a second, and the table turns by 4 - viewSeat steps: three
    /// for view 1, one for view 3.
    /// </summary>
    [Theory]
    [InlineData(1, 1.5)]
    [InlineData(3, 0.5)]
    public void The_table_turns_when_a_watcher_sits_down(int viewSeat, double seconds)
    {
        // With own position 0, views and server positions are the same before the turn.
        seats.SetupPlayerViews(players, 0, isSpectator: false);
        seats.IncreaseTurnWins(0);
        seats.AnimatePlayerViews(players, viewSeat, myServerPosition: viewSeat);
        game.Run(seconds - 0.1);
        // A tenth of a second before the end, the pictures that travel between the seats are still
        // there.
        int[] tricks = [.. seats.Children.OfType<SeatPicture>().Select(traveller => traveller.TurnWins)];
        Assert.Equal(4, tricks.Length);
        // The player from position 0 ends at view 4 - viewSeat, for example at view 3 when the
        // watcher sits down at 1.
        Assert.Equal(1, tricks[4 - viewSeat]); // he takes his trick along
        game.Run(0.2);
        Assert.Empty(seats.Children.OfType<SeatPicture>());
        Assert.Equal(players[viewSeat]!.first_name, seats.GetPlayerView(0).profileController.UserName);
        Assert.All(seats.playerViews, seat => Assert.Equal((1, 0), (seat.profileController.Alpha, seat.profileController.TurnWins)));
    }

    [Fact]
    public void Players_who_left_a_treasure_hunt_table_are_still_shown()
    {
        game.Get<LobbyModel>().SetRooms([Room.TreasureHunt], level: 1);
        game.Model.RoomId = Room.TreasureHunt.roomID;
        seats.SetupPlayerViews(players, Own, isSpectator: false);
        seats.ChangeState(1, PlayerViewEvent.SWITCH_TO_INVITE);
        // The seat is free, yet the profile of the player who left stays active.
        Assert.Equal((PlayerViewState.INVITE, true), (seats.GetPlayerView(1).State, seats.GetPlayerView(1).profileController.Active));
    }

    [Fact]
    public void Bids_are_shown_one_after_the_other()
    {
        seats.SetupPlayerViews(players, Own, isSpectator: false);
        seats.ShowBidTooltip(1, 7, RankRule.UPTOWN, isConfirmed: 1);
        // A bid that isn't confirmed is shown as a pass.
        seats.ShowBidTooltip(2, 0, RankRule.NOTRUMP, isConfirmed: 0);
        game.Run(0.5);
        Assert.Equal(["", "BID : 7", "PASS", ""], Said());
        seats.ShowChoosingTrumpTooltip(1);
        game.Run(1);
        // The choice of trump clears the bids of the other seats as well.
        Assert.Equal(["", "Choosing Trump...", "", ""], Said());
        seats.ShowChoosingTrumpTooltip(0);
        game.Run(1);
        Assert.Equal(["", "", "", ""], Said()); // the own choice is seen anyway
    }

    [Fact]
    public void Gains_and_losses_at_a_seat_are_shown_one_after_the_other()
    {
        players[Own]!.chips = 1000;
        seats.SetupPlayerViews(players, Own, isSpectator: false);
        game.Run(0.1);
        players[Own]!.chips = 1500;
        seats.UpdateProfileChips(0, animate: true);
        players[Own]!.chips = 1300;
        seats.UpdateProfileChips(0, animate: true);
        players[Own]!.chips = 1300;
        seats.UpdateProfileChips(0, animate: true);
        game.Run(0.95);
        // The chips first rise from 1,000 to 1,500, and this step is nearly over after 0.95
        // seconds. The loss mustn't have begun, or the number would already be on its way to
        // 1,300.
        Assert.InRange(int.Parse(seats.GetPlayerView(0).profileController.Chips.Replace(",", "")), 1450, 1500);
        game.Run(0.95);
        // The third update changes nothing, so it must not delay the end of the second one.
        Assert.Equal("1,300", seats.GetPlayerView(0).profileController.Chips);
    }

    [Fact]
    public void A_click_on_a_player_opens_the_plate_and_a_second_click_the_profile()
    {
        long asked = 0;
        game.Get<UserProfileRequestSignal>().Add(uid => asked = uid);
        seats.SetupPlayerViews(players, Own, isSpectator: false);
        var plate = seats.GetPlayerView(1).Find<SeatPlate>()!;
        game.Tap(plate);
        Assert.False(plate.IsOpen); // not before a hand is dealt
        seats.SetAllProfileWingsSpreadable(true);
        game.Run(1);
        game.Tap(plate);
        Assert.True(plate.IsOpen);
        // The plate closes by itself within this time, so the next tap opens it again.
        game.Run(10.1);
        Assert.False(plate.IsOpen);
        game.Tap(plate);
        game.Tap(plate);
        // View 1 is position 2, where Cleo with id 7 sits. The second tap asks for her profile and
        // closes the plate.
        Assert.Equal((7, false), (asked, plate.IsOpen));
    }

    [Fact]
    public void A_seat_keeps_its_tricks_and_its_bid_when_somebody_takes_it_from_a_computer()
    {
        var guest = players[2]!;
        players[2] = new(isBot: true);
        seats.SetupPlayerViews(players, Own, isSpectator: true);
        seats.IncreaseTurnWins(1);
        seats.ActivateBidIndicator(1, 7, RankRule.UPTOWN);
        // Only the person changes here. The trick and the bid were given to the seat while the
        // computer had it, and must outlast the switch.
        seats.ChangeState(1, PlayerViewEvent.SWITCH_TO_PROFILE, guest);
        var seat = seats.GetPlayerView(1).profileController;
        Assert.Equal(("Cleo", 1, true), (seat.UserName, seat.TurnWins, seat.Find<BidIndicator>()!.IsOpen));
    }

    [Fact]
    public void A_watcher_stays_when_the_friend_leaves()
    {
        const int friend = 7, watcher = 99;
        var model = game.Model;
        game.Get<UserModel>().user.uid = $"{watcher}";
        model.joinedFriendUid = $"{friend}";
        model.Load(new() { Players = [ToldTable.Person(5), null, ToldTable.Person(friend)], Spectators = [ToldTable.Person(watcher)] }, $"{watcher}");
        // The watcher has no seat of his own and takes the position of the friend he follows.
        Assert.Equal(2, model.MyPosition);
        model.Leave(new() { userLeft = 2 });
        // The position is kept while the friend is away, so the view of the table doesn't turn.
        Assert.Equal(2, model.MyPosition);
        model.Join(new() { position = 3, User = ToldTable.Person(friend) });
        // When the friend sits down elsewhere, the watcher's position follows him.
        Assert.Equal(3, model.MyPosition);
    }

    string[] Said() => [.. seats.playerViews.Select(seat => seat.profileController.Said)];

    static User Person(string name, int id) => new() { uid = $"{id}", first_name = name, platform = LoginPlatform.GUEST };
}
