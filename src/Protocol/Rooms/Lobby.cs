/*
 * Holds the messages for entering and leaving a room, listing its tables and refreshing the lobby.
 * Each class passes its command id to its base class, and that id has to match the entry in
 * ProtocolConstants.Commands. Requests without data of their own derive from PlainRequest. The key
 * numbers are positions in the MessagePack array, so changing one breaks the exchange with the
 * server.
 */
namespace Quellin.Protocol;

/// <summary>
/// The attribute makes MessagePack create the object with the constructor without parameters and
/// then set roomID. The other constructor is for callers.
/// </summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class JoinRoomRequest() : Request(joinRoomCommand)
{
    public JoinRoomRequest(int roomId) : this() => roomID = roomId;

    [Key(1)] public int roomID { get; set; }
}

[MessagePackObject]
public sealed class JoinRoomResponse() : Response(joinRoomCommand)
{
    [Key(2)] public RoomType roomType { get; set; }
    [Key(3)] public int roomID { get; set; }
}

[MessagePackObject]
public sealed class LeaveRoomRequest() : PlainRequest(leaveRoomCommand);

[MessagePackObject]
public sealed class LeaveRoomResponse() : Response(leaveRoomCommand)
{
    [Key(2)] public long chips { get; set; }
    [Key(3)] public LeaveType leaveType { get; set; }

    /// <summary>The room that was left. The server doesn't send it; whoever handles the response sets it.</summary>
    [IgnoreMember] public int RoomId { get; set; }
}

[MessagePackObject]
public sealed class TableListRequest() : PlainRequest(tableListCommand);

[MessagePackObject]
public sealed class TableListResponse() : Response(tableListCommand)
{
    [Key(2)] public int userCount { get; set; }
    /// <summary>
    /// Entries can be null as well as the array, so check both.
    /// </summary>
    [Key(3)] public Table?[]? tables { get; set; }
}

[MessagePackObject]
public sealed class LobbyUpdateRequest() : PlainRequest(lobbyUpdateCommand);

[MessagePackObject]
public sealed class LobbyUpdateResponse() : Response(lobbyUpdateCommand)
{
    [Key(2)] public List<Room>? Rooms { get; set; }
    [Key(3)] public int TotalUserCount { get; set; }
    [Key(4)] public int TreasureHuntUserCount { get; set; }
}

[MessagePackObject]
public sealed class ForbiddenRoomsUpdateResponse() : Response(ForbiddenRoomsUpdateCommand)
{
    /// <summary>Replaces the list that came with the login.</summary>
    [Key(2)] public int[]? ForbiddenRooms { get; set; }
}
