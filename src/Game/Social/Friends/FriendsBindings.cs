/*
 * Connects the signals about friends, profiles, invitations and Facebook to the commands that
 * handle them, and registers the services and views behind them. Bind is the entry point and calls
 * the three private methods, one for each of the other areas. A command without a line here isn't
 * run by its signal, so a new signal needs its binding as well as its class.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

static class FriendsBindings
{
    public static void Bind(BindingTable bindings)
    {
        // The same command fetches the friends on four occasions: after login, once Facebook's
        // friend permission is granted, when a new day begins and when friends turn out to be
        // missing.
        bindings.On<StartPostLoginProcedureSignal>().Run<RetrieveFriendsCommand>();
        bindings.On<FacebookFriendlistPermissionSuccessSignal>().Run<RetrieveFriendsCommand>();
        bindings.On<DayRenewedSignal>().Run<RetrieveFriendsCommand>(); // the player may send them coins again
        bindings.On<FriendsMissingSignal>().Run<RetrieveFriendsCommand>();
        bindings.On<UpdateFriendsRequestSignal>().Run<UpdateFriendsCommand>();
        bindings.On<OnlineFriendsStatusRequestSignal>().Run<OnlineFriendsStatusCommand>();
        bindings.On<OnlineFriendsStatusResponseSignal>().Run<OnlineFriendsStatusResponseCommand>();
        bindings.On<OnlineFriendNotificationSignal>().Run<OnlineFriendNotificationCommand>();
        bindings.On<AddFriendRequestSignal>().Run<AddFriendRequestCommand>();
        bindings.On<AddFriendResponseSignal>().Run<AddFriendResponseCommand>();
        bindings.On<AddFriendRespondRequestSignal>().Run<AddFriendRespondRequestCommand>();
        bindings.On<NewFriendInfoResponseSignal>().Run<NewFriendInfoResponseCommand>();
        bindings.On<RemoveFriendRequestSignal>().Run<RemoveFriendRequestCommand>();
        bindings.On<RemoveFriendResponseSignal>().Run<RemoveFriendResponseCommand>();
        bindings.On<BlockUserRequestSignal>().Run<BlockUserRequestCommand>();
        bindings.On<BlockUserResponseSignal>().Run<BlockUserResponseCommand>();
        // The panel is transient, so each request for it creates another one, while its signals
        // are a singleton and thus shared by all of them.
        bindings.AddTransient<FriendsListController>();
        bindings.AddSingleton<FriendsListSignals>();
        bindings.Mediate<FriendsListController, FriendsListMediator>();
        bindings.AddToLobby<LobbyFriends>();
        BindProfile(bindings);
        BindInvitations(bindings);
        BindFacebook(bindings);
    }

    static void BindFacebook(BindingTable bindings)
    {
        // One instance of each serves the whole game, so everything that asks for the Facebook
        // account sees the same sign-in.
        bindings.AddSingleton<IFacebookSdk, FacebookStandIn>();
        bindings.AddSingleton<IFacebookService, FacebookService>();
        // The Lazy registered next resolves this same singleton on first use, so a class that
        // takes the Lazy and one that takes the reporter directly share one instance.
        bindings.AddSingleton<InviteReporter>();
        // Lazy to avoid a circular dependency: its requests contain the player's token, which comes from IFacebookService.
        bindings.AddSingleton(services => new Lazy<InviteReporter>(services.GetRequiredService<InviteReporter>));
        bindings.On<FacebookFriendPermissionSignal>().Run<FacebookFriendPermissionCommand>();
    }

    static void BindInvitations(BindingTable bindings)
    {
        bindings.AddSingleton<ISharingService, EditorSharingService>();
        bindings.AddSingleton<SharingModel>();
        // Groups two signals into one constructor parameter for InviteNotificationView.
        bindings.AddSingleton<InvitationSignals>();
        // Both notification views are singletons: FriendBanners adds them to the layers once, and
        // each later notification replaces the data in them.
        bindings.AddSingleton<InviteNotificationView>();
        bindings.AddSingleton<FriendRequestNotificationView>();
        // FriendBanners does all its work in its constructor, and no class here depends on it. It
        // has to be started for the two views to reach the banners.
        bindings.AddStarted<FriendBanners>();
        bindings.On<HttpLoginSuccessSignal>().Run<UpdateSharingCommand>();
        bindings.On<InGameNotificationInviteFriendsSignal>().Run<InviteFriendsCommand>();
        bindings.On<InviteUserResponseSignal>().Run<InviteUserResponseCommand>();
        bindings.On<AcceptChallengeRequestSignal>().Run<AcceptChallengeRequestCommand>();
    }

    static void BindProfile(BindingTable bindings)
    {
        bindings.On<UserProfileRequestSignal>().Run<UserProfileRequestCommand>();
        // The profile response needs no command of its own: the generic one is given the type of
        // the response and the signal to forward it to.
        bindings.On<UserProfileResponseSignal>().Run<ForwardResponseCommand<UserProfileResponse, UserProfileSignal>>();
        bindings.AddSingleton<ReportService>();
        bindings.AddSingleton<ProfileRequests>();
        bindings.AddTransient<ProfilePanel>();
        bindings.AddTransient<ProfileOpener>();
        bindings.Mediate<ProfilePanel, ProfilePanelMediator>();
        bindings.AddToLobby<LobbyProfile>();
        bindings.AddToTable<TableProfile>();
    }
}
