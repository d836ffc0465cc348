using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>
/// Returns to the lobby, or signs in if the tutorial was opened from the login screen. A failed login leads back to that screen.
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
        // Other platforms show a dialog first, which the loading overlay would cover.
        if (settings.platform == LoginPlatform.GUEST) Wait(settings);
        else Listen(loginWithoutLink, Wait);
        startLogin.Dispatch(settings);
    }

    void Wait(LoginSettings settings)
    {
        void GiveUp() => failed.Dispatch(settings, "The login takes too long.");
        waiting.ShowCanvas(Timeout, delay: 0, hideSignals: [success, failed], onTimeout: GiveUp);
    }

    // A player who was in a game isn't sent to the lobby, because the message of his table follows.
    void OnLoginSuccess()
    {
        if (userModel.reconnectedWhilePlaying)
        {
            Listen(joinTable, table =>
            {
                Release();
                bool isStillHere = director.TopScene == QuellinScenes.TutorialScene; // he may have returned to the treasure hunt's map
                if (isStillHere) director.GoToTable(table);
            });
            return;
        }
        Release();
        director.ChangeScene(QuellinScenes.LobbyScene);
    }
}
