/*
 * Declares the signals that drive signing in, reconnecting and signing out; SessionBindings ties
 * commands to some of them, and others report results to listeners.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class AutoLoginSignal : Signal;
public sealed class StartLoginSignal : Signal<LoginSettings>;
public sealed class PlatformLinkRequestSignal : Signal<LoginSettings>;
public sealed class PlatformLinkResponseSignal : Signal<LoginSettings, bool>;
public sealed class LoginWithoutLinkSignal : Signal<LoginSettings>;
public sealed class ReconnectSignal : Signal<LoginSettings>;
public sealed class HttpLoginSuccessSignal : Signal;
public sealed class LoginResponseSignal : ResponseSignal<LoginResponse>;
/// <summary>
/// Follows the socket login, for a reconnect too, whereas HttpLoginSuccessSignal comes before the
/// socket is even connected.
/// </summary>
public sealed class LoginSuccessSignal : Signal<LoginPlatform, LoginResponse>;
public sealed class LoginFailedSignal : Signal<LoginSettings, string>;
public sealed class StartPostLoginProcedureSignal : Signal;
public sealed class DisplayConnectionErrorPopupSignal : Signal<ConnectionErrorPopup.PopupType>;
/// <summary>
/// True if the player asked to sign out, which also clears his drafts and the remembered platform;
/// false after a lost session.
/// </summary>
public sealed class UserLogoutSignal : Signal<bool>;

public sealed class ConnectionFromAnotherClientSignal : Signal, IResponseSignal
{
    Type IResponseSignal.ResponseType => typeof(ConnectionFromAnotherClientResponse);
    void IResponseSignal.Dispatch(Response response) => Dispatch();
}

public sealed class FacebookFriendPermissionSignal : Signal;
public sealed class FacebookFriendlistPermissionSuccessSignal : Signal;
