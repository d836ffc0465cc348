/*
 * Declares the signals for the lobby, rooms and tables. Many actions have up to three: a request,
 * a response with the server's message, and one with the plain name for the game itself. Response
 * and plain signal stay separate types even with the same content, as for JoinRoom, so that a
 * listener to one isn't called by the other.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class LobbyUpdateRequestSignal : Signal;
public sealed class LobbyUpdateResponseSignal : Signal<LobbyUpdateResponse>;
/// <summary>
/// Carries nothing, unlike the response above, so listeners have to get the new state elsewhere.
/// </summary>
public sealed class LobbyUpdateSignal : Signal;
public sealed class PlayNowRequestSignal : Signal<GameStartTypeHTrack>;
public sealed class PlayNowResponseSignal : Signal<PlayNowResponse>;
public sealed class JoinRoomRequestSignal : Signal<int>;
public sealed class JoinRoomResponseSignal : Signal<JoinRoomResponse>;
public sealed class JoinRoomSignal : Signal<JoinRoomResponse>;
public sealed class LeaveRoomRequestSignal : Signal;
public sealed class LeaveRoomResponseSignal : Signal<LeaveRoomResponse>;
public sealed class LeaveRoomSignal : Signal<LeaveRoomResponse>;
public sealed class TableListRequestSignal : Signal;
public sealed class TableListResponseSignal : Signal<TableListResponse>;
public sealed class TableListSignal : Signal<TableListResponse>;
public sealed class CreateTableRequestSignal : Signal<CreateTableRequest>;
public sealed class CreateTableResponseSignal : Signal<CreateTableResponse>;
public sealed class CreateTableSignal : Signal;
public sealed class ForbiddedRoomsUpdateResponseSignal : Signal<ForbiddenRoomsUpdateResponse>;
public sealed class ForbiddedRoomsUpdateSignal : Signal;
public sealed class JoinFriendRequestSignal : Signal<string>;
public sealed class ContinuePracticeSignal : Signal;
public sealed class CheatRequestSignal : Signal<int>;
