/*
 * Gets the platform's consent before any game server is asked. Facebook is initialised first and
 * asks the player only if it has no access token yet; Apple starts its sign-in directly. Both
 * retain the command until a callback releases or cancels it, while a guest's login passes
 * straight through because nothing is retained.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Signs in with Facebook or Apple, before the login at the game's server. Guests skip this step.</summary>
public sealed class PlatformLoginCommand(LoginSettings settings, LoginFailedSignal loginFailed, IFacebookService facebook, AppleSignInManager apple,
    INotificationService notifications, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        logger.I($"PlatformLoginCommand: {settings}");
        if (settings.platform == LoginPlatform.FACEBOOK) StartFacebookLogin();
        else if (settings.platform == LoginPlatform.APPLE) StartAppleLogin();
    }

    void StartFacebookLogin()
    {
        logger.I("PlatformLoginCommand: Facebook login started.");
        Retain();
        facebook.Init(OnFacebookInitComplete);
    }

    void OnFacebookInitComplete()
    {
        logger.I("PlatformLoginCommand: Facebook init complete.");
        // An access token that is already there counts as a finished login, so the player sees no
        // dialog.
        if (facebook.AccessTokenString != null) OnFacebookLoginComplete();
        else facebook.ReadLogin(OnFacebookLoginComplete, OnFacebookLoginError);
    }

    void OnFacebookLoginComplete()
    {
        logger.I("PlatformLoginCommand: Facebook login complete.");
        Release();
    }

    void OnFacebookLoginError(FacebookError error)
    {
        logger.I($"PlatformLoginCommand: Facebook login error ({error.errorCode}) {error.errorText}");
        facebook.Logout();
        bool isCancelled = error.errorCode == FacebookError.kErrorCancelled;
        // A failed login must dispatch LoginFailedSignal, with LoginCancelledError as its text if
        // the player cancelled. A failed switch ends without that signal, since the guest is still
        // signed in: cancelling shows nothing, and another error only a notification.
        if (!settings.IsSwitching())
        {
            FailWith(isCancelled ? QuellinConstants.LoginCancelledError : $"PlatformLoginCommand:: {settings}");
            return;
        }
        Cancel();
        if (!isCancelled) notifications.AddNotification(QuellinConstants.LoginErrorText);
    }

    void StartAppleLogin()
    {
        Retain();
        apple.SignIn(OnAppleLoginComplete, error => FailWith($"PlatformLoginCommand:: {settings}, {error}"));
    }

    void OnAppleLoginComplete()
    {
        logger.I("PlatformLoginCommand: Apple login complete.");
        Release();
    }

    void FailWith(string text)
    {
        Cancel();
        loginFailed.Dispatch(settings, text);
    }
}
