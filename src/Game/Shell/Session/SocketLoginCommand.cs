/*
 * Sends the login request over the connected socket and waits for the answer, a lost connection or
 * the timeout. A good answer is loaded into the models before other requests are enabled and
 * success is announced. A new login then begins a session, while a reconnect continues the
 * existing one.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Signs in at the connected server. This is the last step before the player enters the game.</summary>
public sealed class SocketLoginCommand(LoginSettings settings, LoginTools tools, INetworkService network, UserModel userModel,
    ServerModel servers, LoginDataLoader loader, Preferences preferences, LoginResponseSignal answered, LoginSuccessSignal success,
    SettingsModel settingsModel, UserSettingsRequestSignal settingsRequest, StartPostLoginProcedureSignal postLogin,
    OnlineFriendsStatusRequestSignal friendsRequest) : LoginStep(settings, tools)
{
    public override void Execute()
    {
        Logger.I("SocketLoginCommand started.");
        Begin();
        StartListeningSocketChanges();
        // Listening starts before the request is sent, so that the answer can't be missed.
        ListenOnce(answered, OnLoginEstablished);
        userModel.hasAnotherConnection = false;
        SendLoginRequest();
    }

    protected override void CommandTimeouted() => GiveUp("Command timeouted.");
    protected override void SocketDisconnected(SocketState state) => FailWith($"{Settings.platform} Socket disconnected.");

    void SendLoginRequest()
    {
        var user = userModel.user;
        // Ordinary sending is still disabled by SocketConnectCommand, so the login itself has to
        // go out at once.
        network.SendAtOnce(new LoginRequest(user.first_name, servers.Secret, reconnect: 1, Utils.GetDeviceType(BuildInfo.DeviceType), user.longUID));
    }

    void OnLoginEstablished(LoginResponse answer)
    {
        if (answer.user == null || !answer.isSuccess())
        {
            GiveUp("Java server response error.");
            return;
        }
        // The order matters: listeners of the success signal find the new data loaded and can
        // already send requests.
        loader.Load(answer);
        network.serverSendEnable = true;
        success.Dispatch(Settings.platform, answer);
        // A reconnect sends the settings only if the local ones are ahead, and skips the steps
        // that belong to a new session.
        if (!Settings.IsReconnecting()) BeginSession();
        else if (settingsModel.IsAhead) settingsRequest.Dispatch(true);
        Logger.I($"{Settings.platform} {(Settings.IsReconnecting() ? "reconnect" : "login")} command successful.");
        userModel.IsUserLoggedIn = true;
        Release();
    }

    // Disconnects at once, because the connection is useless without a login, and its later end would show another error.
    void GiveUp(string why)
    {
        network.Disconnect();
        FailWith($"{Settings.platform} {why}");
    }

    void BeginSession()
    {
        settingsRequest.Dispatch(settingsModel.IsAhead);
        postLogin.Dispatch();
        // Remembers the platform only after a complete login; UserLogoutCommand overwrites it with
        // LOGOUT when the player signs out himself.
        preferences.SetEnum(QuellinConstants.LastLoginTypeKey, Settings.platform);
        friendsRequest.Dispatch();
    }
}
