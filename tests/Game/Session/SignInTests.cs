namespace Quellin.Game.Tests;

public class SignInTests
{
    [Fact]
    public async Task A_guest_is_in_the_game_after_one_login()
    {
        await using var game = await LiveGame.Open();
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Guest_Login);
        await game.Until(() => game.Get<UserModel>().IsUserLoggedIn);
        Assert.Equal("Guest1001", game.Get<UserModel>().user.fullName);
    }
}
