/*
 * Connects the intro screen with the login. On registration it turns the view's clicks into
 * signals and browser pages, listens for the start and failure of a login and for a logout, and
 * then lets Begin choose what the player sees first: the login buttons, the tutorial or an
 * automatic login. A failure arrives either through the failed signal or as parameters of the
 * scene, and LoginExplainer words it in both cases.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Signs in a returning player automatically, and explains failures.</summary>
public sealed class IntroScreenMediator(IntroScreen view, IntroExits exits, LoginExplainer explainer, KeltraDirector director, Preferences preferences,
    TutorialModel tutorial, AppModel app, SettingsModel settings, IAudioManager audio, INotificationService notifications, AutoLoginSignal autoLogin,
    StartLoginSignal startLogin, LoginFailedSignal failed, UserLogoutSignal logout) : Mediator
{
    protected override void OnRegister()
    {
        exits.AddTo(view);
        view.LoginClicked += startLogin.Dispatch;
        view.LinkClicked += link => view.Stage!.Browser.Open(app.LegalPage(link));
        Listen(startLogin, _ => explainer.Close());
        Listen(startLogin, _ => view.ShowLoginProgress());
        Listen(failed, OnLoginFailed);
        Listen(logout, _ => ShowLoginButtons());
        audio.StopMusic();
        // Comes last, so that the listeners above are in place before an automatic login can start
        // or fail.
        Begin();
    }

    [SceneEvent(QuellinScenes.IntroScene, SceneEventType.Shown)]
    public void CheckForLoginFail()
    {
        // The error is consumed, unlike the settings, so that showing the scene again doesn't
        // explain it twice.
        if (director.ConsumeParameter<string>("error") is { } error && director.GetParameter<LoginSettings>("LoginSettings") is { } settings)
            explainer.Explain(settings, error);
    }

    [SceneEvent(QuellinScenes.IntroScene, SceneEventType.Unloading)]
    public void ClearNotifications() => notifications.ClearNotifications();

    void Begin()
    {
        var last = preferences.GetEnum(QuellinConstants.LastLoginTypeKey, LoginPlatform.NONE);
        // CheckConnection has already told the player about a missing connection, so this branch
        // just has to offer the buttons for another attempt.
        if (!explainer.CheckConnection()) ShowLoginButtons();
        else if (tutorial.GroupId == 0) view.ShowTutorial();
        else if (last is LoginPlatform.NONE or LoginPlatform.LOGOUT) ShowLoginButtons();
        else autoLogin.Dispatch();
    }

    void ShowLoginButtons() => view.ShowLoginButtons(withLegal: !settings.IsLegalShown);

    void OnLoginFailed(LoginSettings settings, string error)
    {
        // A failed reconnection leaves the screen as it is, with neither an explanation nor the
        // buttons.
        if (settings.IsReconnecting()) return;
        explainer.Explain(settings, error);
        ShowLoginButtons();
    }
}
