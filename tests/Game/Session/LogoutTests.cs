namespace Quellin.Game.Tests;

public class LogoutTests
{
    [Fact]
    public void The_next_player_of_the_computer_finds_nothing_of_the_last_one()
    {
        using var game = new OfflineGame();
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
}
