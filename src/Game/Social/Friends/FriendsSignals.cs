/*
 * Declares the signals through which the code for friends, blocking and invitations is connected,
 * with the values they carry as type arguments. The classes add no code of their own. They are
 * separate types so that a constructor can ask for exactly one signal, even where several carry
 * the same values.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class OnlineFriendsStatusRequestSignal : Signal;
public sealed class OnlineFriendsStatusResponseSignal : ResponseSignal<OnlineFriendsStatusResponse>;
public sealed class OnlineFriendNotificationSignal : ResponseSignal<OnlineFriendNotificationResponse>;
public sealed class UpdateFriendsRequestSignal : Signal;
/// <summary>
/// Carries the number of friends who are online, which the lobby shows on its button.
/// </summary>
public sealed class FriendListRetrievedSignal : Signal<int>;
/// <summary>
/// Carries nothing, because listeners read the friends from the user model; it must therefore be
/// dispatched after the model has been changed.
/// </summary>
public sealed class FriendsRetrievedSignal : Signal;
public sealed class BlockUserRequestSignal : Signal<long, bool>;
public sealed class BlockUserResponseSignal : ResponseSignal<BlockUserResponse>;
public sealed class BlockUserSignal : Signal<BlockUserResponse>;
public sealed class AddFriendRequestSignal : Signal<long>;
public sealed class AddFriendResponseSignal : ResponseSignal<AddFriendResponse>;
public sealed class AddFriendRespondRequestSignal : Signal<long, int>;
public sealed class RemoveFriendRequestSignal : Signal<long>;
public sealed class RemoveFriendResponseSignal : ResponseSignal<RemoveFriendResponse>;
public sealed class NewFriendInfoResponseSignal : ResponseSignal<NewFriendInfoResponse>;
public sealed class InviteUserRequestSignal : Signal<long>;
public sealed class InviteUserResponseSignal : ResponseSignal<InviteUserResponse>;
public sealed class InviteListRequestSignal : Signal;
public sealed class InviteListResponseSignal : ResponseSignal<InviteListResponse>;
public sealed class InviteListSignal : Signal<InviteListResponse>;
public sealed class AcceptChallengeRequestSignal : Signal<long, int>;

/// <summary>The server knows friends that the list doesn't contain, for example because it couldn't be fetched after the login.</summary>
public sealed class FriendsMissingSignal : Signal;
