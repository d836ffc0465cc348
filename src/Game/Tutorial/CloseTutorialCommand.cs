using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>
/// Back to the lobby, or into the game by the login that the player has chosen. A login that fails leads to the intro by itself.
/// </summary>
public sealed class CloseTutorialCommand(TutorialView.ClosedFor reason, KeltraDirector director, TutorialModel tutorial,
    UserModel userModel, LoadingWidgetService waiting, StartLoginSignal startLogin, LoginWithoutLinkSignal loginWithoutLink,
    LoginSuccessSignal success, LoginFailedSignal failed, JoinTableSignal joinTable) : Command
{
    const float Timeout = 30;

    public override void Execute()
    {
        tutorial.IsActive = false;
        switch (reason)
        {
            case TutorialView.ClosedFor.GuestLogin:
                LogIn(LoginSettings.Guest_Login);
                break;
            case TutorialView.ClosedFor.FacebookLogin:
                LogIn(LoginSettings.Facebook_Login);
                break;
            case TutorialView.ClosedFor.AppleLogin:
                LogIn(LoginSettings.Apple_Login);
                break;
            case TutorialView.ClosedFor.LeaveTutorial:
                director.ChangeScene(QuellinScenes.LobbyScene);
                break;
        }
    }

    void LogIn(LoginSettings settings)
    {
        Retain();
        Listen(success, (_, _) => OnLoginSuccess());
        Listen(failed, (_, _) => Release());
        // Other platforms ask the player first, and the coin would lie above their question.
        if (settings.platform == LoginPlatform.GUEST) Wait(settings);
        else Listen(loginWithoutLink, Wait);
        startLogin.Dispatch(settings);
    }

    void Wait(LoginSettings settings)
    {
        void GiveUp() => failed.Dispatch(settings, "The login takes too long.");
        waiting.ShowCanvas(Timeout, delay: 0, hideSignals: [success, failed], onTimeout: GiveUp);
    }

    // A player who was in a game goes on there: the table's message is on its way.
    void OnLoginSuccess()
    {
        if (userModel.reconnectedWhilePlaying)
        {
            Listen(joinTable, table =>
            {
                Release();
                director.GoToTable(table);
            });
            return;
        }
        Release();
        director.ChangeScene(QuellinScenes.LobbyScene);
    }
}
