/*
 * Checks that a logout leaves nothing of the last player behind, neither in the models nor on the
 * screen. The first test fills the models of an offline game by hand; the others use a test
 * server, which can hold back an answer until the player is gone. A last test covers a
 * notification that outlives the connection.
 */
namespace Quellin.Game.Tests;

public class LogoutTests
{
    [Fact]
    public void After_a_logout_no_data_of_the_last_player_remain()
    {
        using var game = new OfflineGame();
        // Each value is moved away from its default first, since one that was never set would pass
        // the check without being cleared.
        var user = game.Get<UserModel>();
        (user.user.uid, user.user.chips) = ("7", 900);
        user.friends.Add(new());
        user.usersIBlocked.Add("8");
        user.experiencePercentage = 50;
        game.Model.betAmount = 500;
        game.Get<UserLogoutSignal>().Dispatch(false);
        Assert.Equal((null, 0, 0, 0, 0), (user.user.uid, user.user.chips, user.friends.Count, user.usersIBlocked.Count, user.experiencePercentage));
        Assert.Equal(0, game.Model.betAmount);
    }

    [Fact]
    public async Task Friends_that_arrive_after_the_logout_are_not_kept()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do($"crowd {player.UserId} 5");
        // The answer takes three seconds and the logout comes after one, so the friends arrive
        // about two seconds too late. The five seconds at the end include that moment.
        world.Server.Do("http installed_friends slow 3000");
        player.Get<FacebookFriendlistPermissionSuccessSignal>().Dispatch(); // fetches them again
        await player.Run(1);
        player.Get<UserLogoutSignal>().Dispatch(true);
        await player.Run(5);
        Assert.Empty(player.Get<UserModel>().friends);
    }

    [Fact]
    public async Task The_login_screen_offers_no_notification_of_the_last_player()
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        ben.Get<AddFriendRequestSignal>().Dispatch(ann.UserId);
        await ann.Until(() => ann.Offers("Accept"));
        // Three notifications are in play at the logout: the request on the screen, this instant
        // one, and one whose delayed answer arrives only afterwards.
        ann.Get<INotificationService>().AddNotification(new NotificationModel("Copied.") { priority = NotificationPriority.Instant });
        world.Server.Do("http get_online_notification slow 3000");
        world.Server.Do($"mail {ann.UserId} gift notice");
        await ann.Run(1);
        ann.Get<UserLogoutSignal>().Dispatch(true);
        await ann.Run(5);
        Assert.Null(ann.Find<NotificationView>());
    }

    [Fact]
    public async Task A_friend_request_can_not_be_answered_without_a_connection()
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        ben.Get<AddFriendRequestSignal>().Dispatch(ann.UserId);
        await ann.Until(() => ann.Offers("Accept"));
        world.Server.Do($"second {ann.UserId}");
        // Reconnect is offered when the connection is gone, so this wait keeps the press below
        // from coming too early.
        await ann.Until(() => ann.Offers("Reconnect"));
        Assert.False(ann.TryPress("Accept"));
    }
}
