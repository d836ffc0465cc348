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
        if (settings.platform is not (LoginPlatform.FACEBOOK or LoginPlatform.APPLE)) return;
        Retain();
        if (settings.platform == LoginPlatform.APPLE) apple.SignIn(Release, error => FailWith($"PlatformLoginCommand:: {settings}, {error}"));
        else if (facebook.AccessTokenString != null) Release();
        else facebook.ReadLogin(Release, OnLoginError);
    }

    void OnLoginError(FacebookError error)
    {
        logger.I($"PlatformLoginCommand: Facebook login error ({error.errorCode}) {error.errorText}");
        bool isCancelled = error.errorCode == FacebookError.kErrorCancelled;
        if (!settings.IsSwitching()) FailWith(isCancelled ? QuellinConstants.LoginCancelledError : $"PlatformLoginCommand:: {settings}");
        else
        {
            Cancel();
            if (!isCancelled) notifications.AddNotification(QuellinConstants.LoginErrorText);
        }
    }

    void FailWith(string text)
    {
        Cancel();
        loginFailed.Dispatch(settings, text);
    }
}
