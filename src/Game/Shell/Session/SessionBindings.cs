/*
 * Connects the session's signals to the commands that they run, in order, and registers the models
 * that these commands share. An interactive login takes two chains: StartLoginSignal covers the
 * steps up to the check of the platform account, then PlatformLinkResponseSignal or
 * LoginWithoutLinkSignal starts the one that signs in at the servers. A reconnect has a shorter
 * chain of its own.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

static class SessionBindings
{
    public static void Bind(BindingTable bindings)
    {
        BindModels(bindings);
        bindings.On<AutoLoginSignal>().Run<AutoLoginCommand>();
        bindings.On<StartLoginSignal>().Run<ReachServerCommand>().Then<DeviceIdManagerCommand>()
            .Then<PlatformLoginCommand>().Then<CheckPlatformAccountCommand>();
        LogIn(bindings.On<PlatformLinkResponseSignal>().Run<PlatformLinkCommand>().Then<WebServerLoginCommand>());
        LogIn(bindings.On<LoginWithoutLinkSignal>().Run<WebServerLoginCommand>());
        // Without an HTTP login, this chain relies on the server list and the secret that
        // ServerModel still holds from the last one, and on the player's data in UserModel.
        bindings.On<ReconnectSignal>().Run<SocketConnectCommand>().Then<SocketLoginCommand>().Then<RetrieveFriendsCommand>();
        bindings.On<SocketDisconnectedSignal>().Run<SocketDisconnectedCommand>();
        bindings.On<UserLogoutSignal>().Run<UserLogoutCommand>();
        bindings.On<ConnectionFromAnotherClientSignal>().Run<ConnectionFromAnotherClientCommand>();
        bindings.On<AcceptLegalAndLoginSignal>().Run<AcceptLegalCommand>();
        bindings.On<ShowLegalPolicySignal>().Run<ShowLegalPolicyCommand>();
        bindings.On<HalvexPinRequestSignal>().Run<HalvexPinCommand>();
    }

    static void BindModels(BindingTable bindings)
    {
        // The steps must share one object: its waiting field is how a new step abandons that of an
        // earlier login.
        bindings.AddSingleton<LoginTools>();
        bindings.AddSingleton<LoginDataLoader>();
        bindings.AddSingleton<ReconnectTools>();
        bindings.AddSingleton<ServerModel>();
        bindings.AddSingleton<HalvexModel>();
        bindings.AddSingleton<LegalModel>();
        bindings.AddSingleton<CcpaManager>();
        bindings.AddSingleton<NotificationFacade>();
        bindings.AddSingleton<DropReporter>();
        bindings.AddSingleton<AppleSignInManager>();
        bindings.AddStarted<FacebookPopupLogic>();
        bindings.AddStarted<ConnectionErrors>();
        bindings.AddStarted<DailyLogin>();
        bindings.AddSingleton<HalvexPackageProvider>();
        bindings.AddSingleton<IExperimentsVaroService, ExperimentsVaroService>();
    }

    // All ways to sign in continue with these steps.
    static void LogIn(SignalRow chain) =>
        chain.Then<CheckCcpaStatusCommand>().Then<AssetBundleCommand>().Then<SocketConnectCommand>().Then<SocketLoginCommand>();
}
