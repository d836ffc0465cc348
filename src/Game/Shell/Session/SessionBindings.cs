using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of signing in, staying connected and signing out.</summary>
static class SessionBindings
{
    public static void Bind(BindingTable table)
    {
        BindModels(table);
        table.On<AutoLoginSignal>().Run<AutoLoginCommand>();
        table.On<StartLoginSignal>().Run<ReachServerCommand>().Then<DeviceIdManagerCommand>().Then<PlatformLoginCommand>().Then<CheckPlatformAccountCommand>();
        table.On<PlatformLinkRequestSignal>();
        LogIn(table.On<PlatformLinkResponseSignal>().Run<PlatformLinkCommand>().Then<WebServerLoginCommand>());
        LogIn(table.On<LoginWithoutLinkSignal>().Run<WebServerLoginCommand>());
        table.On<ReconnectSignal>().Run<SocketConnectCommand>().Then<SocketLoginCommand>();
        table.Extend<SocketDisconnectedSignal>().Run<SocketDisconnectedCommand>();
        table.On<DisplayConnectionErrorPopupSignal>();
        table.On<HttpLoginSuccessSignal>();
        table.On<LoginResponseSignal>();
        table.On<LoginSuccessSignal>();
        table.On<LoginFailedSignal>();
        table.On<StartPostLoginProcedureSignal>();
        table.On<UserLogoutSignal>().Run<UserLogoutCommand>();
        table.On<ConnectionFromAnotherClientSignal>().Run<ConnectionFromAnotherClientCommand>();
        table.On<AcceptLegalAndLoginSignal>().Run<AcceptLegalCommand>();
        table.On<ShowLegalPolicySignal>().Run<ShowLegalPolicyCommand>();
        table.On<LegalModelUpdateSignal>();
        table.On<HalvexPinRequestSignal>().Run<HalvexPinCommand>();
        table.On<HalvexPinRetrievedSignal>();
        table.On<FacebookFriendPermissionSignal>().Run<FacebookFriendPermissionCommand>();
        table.On<FacebookFriendlistPermissionSuccessSignal>();
    }

    static void BindModels(BindingTable table)
    {
        table.AddSingleton<LoginTools>();
        table.AddSingleton<ReconnectTools>();
        table.AddSingleton<ServerModel>();
        table.AddSingleton<HalvexModel>();
        table.AddSingleton<LegalModel>();
        table.AddSingleton<CcpaManager>();
        table.AddSingleton<NotificationFacade>();
        table.AddSingleton<DropReporter>();
        table.AddSingleton<AppleSignInManager>();
        table.AddSingleton<IFacebookService, FacebookService>();
        table.AddSingleton<FacebookPopupLogic>();
        table.AddSingleton<IExperimentsVaroService, ExperimentsVaroService>();
    }

    // Each way of signing in goes on like this.
    static void LogIn(SignalRow chain) =>
        chain.Then<CheckCcpaStatusCommand>().Then<AssetBundleCommand>().Then<SocketConnectCommand>().Then<SocketLoginCommand>();
}
