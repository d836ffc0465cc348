using Quellin.Wiring;

namespace Quellin.Game;

public enum FriendListUpdateType { FriendAdded, FriendRemoved, FriendOffline, FriendOfflineToOnline, FriendInTableToOnline, FriendInTable }

/// <summary>Carries the friend, if it is about one, and how many friends are online now.</summary>
public sealed class FriendListUpdatedSignal : Signal<FriendListUpdateType, Friend?, int>;
