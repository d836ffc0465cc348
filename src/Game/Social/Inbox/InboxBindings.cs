/*
 * Registers the inbox with the container: its services and views, its places in the lobby and at
 * the table, the step on arrival, and the commands that answer signals. What must be shared is a
 * singleton, while views and their helpers are made anew for each user.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

static class InboxBindings
{
    public static void Bind(BindingTable bindings)
    {
        // One instance for all, so that a claim made through a notice is also known to the open
        // message.
        bindings.AddSingleton<InboxService>();
        bindings.AddSingleton<NoticeButtons>();
        bindings.AddTransient<ImageLoader>();
        bindings.AddTransient<InboxMessageScroller>();
        bindings.AddTransient<InboxNotificationScroller>();
        bindings.AddTransient<InboxMessagesBetweenScroller>();
        bindings.AddTransient<InboxMessageController>();
        // The lobby and the table each get a panel of their own.
        bindings.AddTransient<InboxPanel>();
        bindings.Mediate<InboxPanel, InboxPanelMediator>();
        bindings.AddToLobby<LobbyInbox>();
        bindings.AddToTable<TableInbox>();
        bindings.AddArrivalStep<UnreadMessageOnArrival>(ArrivalOrder.InboxConversation);
        BindActions(bindings);
        bindings.On<CheckMessageBoxResponseSignal>().Run<CheckMessageBoxResponseCommand>();
        bindings.On<RequestInboxUnreadCountSignal>().Run<UnreadMessageCountCommand>();
        // The same command serves both signals: the count is fetched after login and on request.
        bindings.On<StartPostLoginProcedureSignal>().Run<UnreadMessageCountCommand>();
        bindings.On<InGameNotificationResponseSignal>().Run<InGameNotificationResponseCommand>();
    }

    /// <summary>
    /// The key is the type that GetMessageType finds for a message. A new behaviour needs its row
    /// here to be found by that type.
    /// </summary>
    static void BindActions(BindingTable bindings)
    {
        bindings.AddInboxAction<CollectBehaviour>(InboxActionType.Collect);
        bindings.AddInboxAction<PlayNowBehaviour>(InboxActionType.PlayNow);
        bindings.AddInboxAction<InviteFriendsBehaviour>(InboxActionType.Invite);
        bindings.AddInboxAction<LikeBehaviour>(InboxActionType.Like);
        bindings.AddInboxAction<GoBehaviour>(InboxActionType.Go);
    }
}
