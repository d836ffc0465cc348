using Quellin.Wiring;

namespace Quellin.Game;

public enum FriendListUpdateType { FriendAdded, FriendRemoved, FriendOffline, FriendOfflineToOnline, FriendInTableToOnline, FriendInTable }

/// <summary>Dispatched with the friend (null if several have changed), and the number of friends who are online.</summary>
public sealed class FriendListUpdatedSignal : Signal<FriendListUpdateType, Friend?, int>;
