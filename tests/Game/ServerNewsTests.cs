/*
 * Sends server commands to one signed-in client and checks the models, signals and banners that
 * follow. InitializeAsync opens a world and signs in before a test, and DisposeAsync closes the
 * world after it, so tests share no state. The commands name player 1001, the id that the first
 * guest of a world gets.
 */
namespace Quellin.Game.Tests;

/// <summary>Messages that the server sends in the lobby update the models and notify the listeners.</summary>
public sealed class ServerNewsTests : IAsyncLifetime
{
    World world = null!;
    Client game = null!;

    /// <summary>
    /// Looked up at each use, so neither property can be read before InitializeAsync has set game.
    /// </summary>
    UserModel Player => game.Get<UserModel>();
    LobbyModel Lobby => game.Get<LobbyModel>();

    public async ValueTask InitializeAsync()
    {
        world = await World.Open();
        game = world.Join();
        await game.SignIn();
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    [Fact]
    public async Task A_ban_closes_rooms_until_it_is_lifted()
    {
        game.Server.Do("ban 1001 solo 24");
        await game.Until(() => Lobby.ForbiddenRooms?.Length > 0);
        // The command takes hours and the model holds seconds: 24 becomes 86400.
        Assert.Equal(24 * 3600, Player.banModel.SoloTime);
        game.Server.Do("ban 1001 solo 2000");
        await game.Until(() => UserBanModel.IsPermaBanned(Player.banModel.SoloTime));
        game.Server.Do("ban 1001 solo 0");
        // The pattern [] does not match null, so an empty list has to arrive.
        await game.Until(() => Lobby.ForbiddenRooms is []);
        Assert.Equal(0, Player.banModel.SoloTime);
    }

    [Fact]
    public async Task A_new_balance_is_reported_with_the_old_one()
    {
        (long, long) old = default;
        game.Get<RefreshUserInfoSignal>().Add((chips, cash) => old = (chips, cash));
        // Read before the command changes them; the signal has to hand over these, not 123456.
        var (chips, cash) = (Player.user.chips, Player.user.Cash);
        game.Server.Do("chips 1001 123456");
        await game.Until(() => Player.user.chips == 123456);
        Assert.Equal((chips, cash), old);
    }

    [Theory]
    [InlineData("[10, 4]", "Table is full.")]
    [InlineData("[10, 3]", "You need to increase your level to unlock this room.")]
    [InlineData("[3, 3]", "You need to be at least Level 5 to play at VIP Tables.")]
    [InlineData("[60, 40, \"Robin\"]", "Robin is banned from playing with users on the same IP.")]
    [InlineData("[28, 2]", QuellinConstants.NotSentText)] // a message to the table
    [InlineData("[40, 2]", QuellinConstants.ErrorText)] // a gift
    [InlineData("[36, 2]", QuellinConstants.ErrorText)] // a profile
    public async Task A_refused_request_shows_its_reason_once(string refusal, string reason)
    {
        game.Server.Do($"send 1001 {refusal}");
        await game.Until(() => game.Shows(reason));
        // A reason that was queued twice would show its second banner within the run that follows.
        game.Get<INotificationService>().HideNotification();
        await game.Run(1);
        Assert.Null(game.Find<DefaultNotificationView>(banner => banner.IsVisible));
    }

    [Theory]
    [InlineData("[5, 2]")] // the list of tables, which the game fetches by itself
    [InlineData("[14, 2]")] // a card, which returns to the hand
    [InlineData("[44, 2]")] // news that nobody has asked for
    [InlineData("[101, 2]")] // a purchase, which has its own words
    public async Task A_refusal_that_needs_no_words_shows_no_banner(string refusal)
    {
        game.Server.Do($"send 1001 {refusal}");
        // An absence cannot be awaited, so the test gives a banner time to appear.
        await game.Run(1);
        Assert.Null(game.Find<DefaultNotificationView>(banner => banner.IsVisible));
    }

    [Fact]
    public async Task One_fault_that_refuses_several_requests_shows_one_banner()
    {
        for (int i = 0; i < 5; i++) game.Server.Do("send 1001 [40, 2]");
        await game.Until(() => game.Shows(QuellinConstants.ErrorText));
        await game.Run(1);
        // Hiding the first banner would let a queued one for the other four refusals appear.
        game.Get<INotificationService>().HideNotification();
        await game.Run(1);
        Assert.Null(game.Find<DefaultNotificationView>(banner => banner.IsVisible));
    }
}
