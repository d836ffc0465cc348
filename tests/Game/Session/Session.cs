namespace Quellin.Game.Tests;

static class Session
{
    /// <summary>Signs in and returns when the player is in the game.</summary>
    public static async Task SignIn(this Client game, LoginSettings? settings = null)
    {
        bool isIn = false;
        game.Get<LoginSuccessSignal>().AddOnce((_, _) => isIn = true);
        game.Get<StartLoginSignal>().Dispatch(settings ?? LoginSettings.Guest_Login);
        await game.Until(() => isIn);
    }

    /// <summary>Tries to, and returns why it failed.</summary>
    public static async Task<string> FailToSignIn(this Client game)
    {
        string? why = null;
        game.Get<LoginFailedSignal>().AddOnce((_, error) => why = error);
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Guest_Login);
        await game.Until(() => why != null);
        return why!;
    }
}
