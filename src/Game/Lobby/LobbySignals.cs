/*
 * Declares the message types through which lobby code talks without direct references. The classes
 * have no bodies: the type itself tells one message from another, and the type arguments fix the
 * payload that dispatchers and listeners must agree on. For a new table, the panel's mediator
 * dispatches CreateTableRequestSignal with the chosen settings, and CreateTableResponseCommand
 * later dispatches CreateTableSignal.
 */
using System.Numerics;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class LobbyUpdateRequestSignal : Signal;
public sealed class LobbyUpdateResponseSignal : ResponseSignal<LobbyUpdateResponse>;
public sealed class LobbyUpdateSignal : Signal;
public sealed class PlayNowRequestSignal : Signal<GameStartTypeHTrack>;
public sealed class PlayNowResponseSignal : ResponseSignal<PlayNowResponse>;
public sealed class JoinRoomRequestSignal : Signal<int>;
public sealed class JoinRoomResponseSignal : ResponseSignal<JoinRoomResponse>;
public sealed class JoinRoomSignal : Signal<JoinRoomResponse>;
public sealed class LeaveRoomRequestSignal : Signal;
public sealed class LeaveRoomResponseSignal : ResponseSignal<LeaveRoomResponse>;
public sealed class LeaveRoomSignal : Signal<LeaveRoomResponse>;
public sealed class TableListRequestSignal : Signal;
public sealed class TableListResponseSignal : ResponseSignal<TableListResponse>;
public sealed class TableListSignal : Signal<TableListResponse>;
public sealed class CreateTableRequestSignal : Signal<CreateTableRequest>;
public sealed class CreateTableResponseSignal : ResponseSignal<CreateTableResponse>;
/// <summary>
/// Has no payload and is dispatched after a failed creation too, so a listener can't take it as
/// proof that a table exists.
/// </summary>
public sealed class CreateTableSignal : Signal;
public sealed class ForbiddedRoomsUpdateResponseSignal : ResponseSignal<ForbiddenRoomsUpdateResponse>;
public sealed class ForbiddedRoomsUpdateSignal : Signal;
public sealed class JoinFriendRequestSignal : Signal<string>;
public sealed class RoomGroupChangeSignal : Signal<RoomGroup>;
public sealed class PlayLobbyCoinAnimationSignal : Signal<Vector2, int, Action>;
public sealed class HideCoinAnimationSignal : Signal;
