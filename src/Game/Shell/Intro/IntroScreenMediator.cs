using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Signs in a returning player automatically, and explains failures.</summary>
public sealed class IntroScreenMediator(IntroScreen view, KeltraDirector director, PopupManager popups, LoginExplainer explainer, Preferences preferences,
    UserModel userModel, AppModel app, GameServer server, SettingsModel settings, IAudioManager audio, INotificationService notifications, IKeltraLogger logger,
    AutoLoginSignal autoLogin, StartLoginSignal startLogin, LoginSuccessSignal success, LoginFailedSignal failed, JoinTableSignal joinTable,
    UserLogoutSignal logout, BackButtonSignal backButton, TutorialModel tutorial) : Mediator
{
    protected override void OnRegister()
    {
        view.LoginClicked += startLogin.Dispatch;
        view.LinkClicked += link => view.Stage!.Browser.Open(app.LegalPage(link));
        Listen(startLogin, _ => view.ShowLoginProgress());
        Listen(success, OnLoginSuccess);
        Listen(failed, OnLoginFailed);
        Listen(joinTable, director.GoToTable);
        Listen(logout, _ => ShowLoginButtons());
        Listen(backButton, () => PopupExit.FromApp(view.Stage!.End).Show(popups));
        audio.StopMusic();
        Begin();
    }

    [SceneEvent(QuellinScenes.IntroScene, SceneEventType.Shown)]
    public void CheckForLoginFail()
    {
        if (director.ConsumeParameter<string>("error") is { } error && director.GetParameter<LoginSettings>("LoginSettings") is { } settings)
            explainer.Explain(settings, error);
    }

    [SceneEvent(QuellinScenes.IntroScene, SceneEventType.Unloading)]
    public void ClearNotifications() => notifications.ClearNotifications();

    void Begin()
    {
        if (!server.IsWithinReach)
        {
            logger.W("No internet connection");
            LoginErrorPopup.OfConnection().Show(popups);
            ShowLoginButtons();
            return;
        }
        if (tutorial.GroupId == 0)
        {
            view.ShowTutorial();
            return;
        }
        var last = preferences.GetEnum(QuellinConstants.LastLoginTypeKey, LoginPlatform.NONE);
        if (last is LoginPlatform.NONE or LoginPlatform.LOGOUT) ShowLoginButtons();
        else autoLogin.Dispatch();
    }

    void ShowLoginButtons() => view.ShowLoginButtons(withLegal: !settings.IsLegalShown);

    // A player who was in a game isn't sent to the lobby, because the message of his table follows.
    void OnLoginSuccess(LoginPlatform platform, LoginResponse response)
    {
        if (!userModel.reconnectedWhilePlaying) director.ChangeScene(QuellinScenes.LobbyScene, loadingType: KeltraDirector.LoadingType.None);
    }

    void OnLoginFailed(LoginSettings settings, string error)
    {
        logger.D($"OnLoginFailed: {error}");
        if (settings.IsReconnecting()) return;
        explainer.Explain(settings, error);
        ShowLoginButtons();
    }
}
