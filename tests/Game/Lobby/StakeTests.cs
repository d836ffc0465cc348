/*
 * Checks the panel of the classic room on a bare stage, without server: the bet it suggests, the
 * bet it keeps and the button it offers. Open loads the rooms, shows the panel and returns the
 * slider's position. Calling it twice in a test shows the same panel again.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public sealed class StakeTests : IDisposable
{
    readonly Stage stage = new();
    readonly LobbyModel lobby = new();
    readonly ClassicRoomController panel = new();
    readonly FancyCarouselItem card = new(RoomType.Classic, _ => { });

    public StakeTests() => stage.Root.Add(panel);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The choice is a position on the slider, counted from 0. With 50 chips even 100 is too much,
    /// and the first bet is still suggested.
    /// </summary>
    [Theory]
    [InlineData(5, 10_000, new int[] { 500, 1000, 2500, 5000 }, 2)] // a quarter
    [InlineData(10, 10_000, new int[] { 500, 1000, 2500, 5000 }, 3)] // half
    [InlineData(12, 1000, new int[] { 100, 5000, 200 }, 0)]
    [InlineData(12, 50, new int[] { 100, 5000 }, 0)]
    public void The_first_suggested_bet_is_a_small_part_of_the_balance(int level, long chips, int[] bets, int choice) =>
        Assert.Equal(choice, Open(new() { level = level, chips = chips }, bets));

    [Fact]
    public void The_chosen_bet_is_kept_while_the_player_can_pay_it()
    {
        Open(new() { chips = 10_000 }, 100, 200, 300, 400);
        panel.Find<Slider>()!.Value = 3;
        // 400 chips just pay the bet at position 3, while 299 pay no more than 200, at position 1.
        Assert.Equal(3, Open(new() { chips = 400 }, 100, 200, 300, 400));
        Assert.Equal(1, Open(new() { chips = 299 }, 100, 200, 300, 400));
        panel.Find<Slider>()!.Value = 3;
        // Position 3 no longer exists among three bets, so the last one is taken.
        Assert.Equal(2, Open(new() { chips = 10_000 }, 100, 200, 300));
    }

    [Theory]
    [InlineData(500, false, "Play now")]
    [InlineData(499, false, "Buy coins")]
    [InlineData(500, true, null)]
    public void A_room_that_is_too_expensive_or_closed_cannot_be_joined(long chips, bool isClosed, string? offered)
    {
        // Open numbers the rooms from 1, so this closes its only room.
        lobby.ForbiddenRooms = isClosed ? [1] : [];
        Open(new() { chips = chips }, 500);
        Assert.Equal(offered, panel.Body.Children.OfType<Button>().SingleOrDefault(button => button.Text != "" && button.InUse)?.Text);
    }

    float Open(User user, params int[] bets)
    {
        lobby.SetRooms([.. bets.Select((bet, i) => new Room { roomID = i + 1, betAmount = bet })], user.level);
        panel.Show(lobby, user, card);
        stage.Step(1);
        return panel.Find<Slider>()!.Value;
    }
}
