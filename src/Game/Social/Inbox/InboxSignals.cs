using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class OpenInboxSignal : Signal;
public sealed class RequestInboxUnreadCountSignal : Signal;
public sealed class CheckMessageBoxResponseSignal : ResponseSignal<CheckMessageBoxResponse>;
public sealed class CheckMessageBoxSuccessSignal : Signal<int>;
/// <summary>The coins of a message are being collected, or couldn't be.</summary>
public sealed class GiftClaimedSignal : Signal;
/// <summary>The server has accepted a private message to this friend.</summary>
public sealed class MessageSentSignal : Signal<long, InboxMessageDataModel>;

public sealed class InGameNotificationResponseSignal : ResponseSignal<InGameNotificationResponse>;
public sealed class InGameNotificationInviteFriendsSignal : Signal;
