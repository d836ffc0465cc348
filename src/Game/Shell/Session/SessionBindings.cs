using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of signing in, staying connected and signing out.</summary>
static class SessionBindings
{
    public static void Bind(BindingTable table)
    {
        table.On<AutoLoginSignal>();
        table.On<StartLoginSignal>();
        table.On<PlatformLinkRequestSignal>();
        table.On<PlatformLinkResponseSignal>();
        table.On<LoginWithoutLinkSignal>();
        table.On<ReconnectSignal>();
        table.On<HttpLoginSuccessSignal>();
        table.On<LoginResponseSignal>();
        table.On<LoginSuccessSignal>();
        table.On<LoginFailedSignal>();
        table.On<StartPostLoginProcedureSignal>();
        table.On<UserLogoutSignal>();
        table.On<ConnectionFromAnotherClientSignal>();
        table.On<AcceptLegalAndLoginSignal>();
        table.On<LegalModelUpdateSignal>();
        table.On<HalvexPinRequestSignal>();
        table.On<HalvexPinRetrievedSignal>();
        table.On<FacebookFriendPermissionSignal>();
        table.On<FacebookFriendlistPermissionSuccessSignal>();
    }
}
