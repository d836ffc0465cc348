using System.Globalization;

namespace Quellin.Protocol;

[MessagePackObject]
[method: SerializationConstructor]
public sealed class LoginRequest() : Request(authenticateCommand)
{
    public LoginRequest(string? name, string? secret, int reconnect, ServerDeviceType deviceType, long userID) : this()
    {
        this.name = name;
        this.secret = secret;
        this.reconnect = reconnect;
        this.deviceType = deviceType;
        this.userID = userID;
    }

    [Key(1)] public string? name { get; set; }

    /// <summary>The session's secret from the HTTP login.</summary>
    [Key(2), Secret] public string? secret { get; set; }

    /// <summary>1 for every login, including the first.</summary>
    [Key(3)] public int reconnect { get; set; }

    [Key(4)] public ServerDeviceType deviceType { get; set; }
    [Key(5)] public long userID { get; set; }
}

[MessagePackObject]
public sealed class LoginResponse() : Response(authenticateCommand)
{
    [Key(2)] public string? version { get; set; }
    [Key(3)] public LoginResponseUser? user { get; set; }
    [Key(4)] public List<Room>? rooms { get; set; }
    [Key(5)] public int totalUserCount { get; set; }
    [Key(6)] public int IsReconnected { get; set; }
    [Key(7)] public List<long>? UsersIBlocked { get; set; }
    [Key(8)] public List<long>? UsersBlockedMe { get; set; }

    /// <summary>
    /// The choices for the end of a game: 0 the minimum points of classic and VIP rooms, 1 and 2 the maximum there (Quellin, Tamble),
    /// 3 the minimum points of solo rooms, 4 and 5 the maximum there (Quellin, Tamble).
    /// </summary>
    [Key(9)] public List<int[]>? gameEndScores { get; set; }

    /// <summary>
    /// The default choices, in another order: solo minimum, maximum (Quellin), maximum (Tamble), then the same for the other rooms.
    /// </summary>
    [Key(10)] public int[]? defaultGameEnds { get; set; }

    [Key(11)] public int PracticeEnabled { get; set; }
    [Key(12)] public EventData? TreasureHunt { get; set; }

    /// <summary>The ids of rooms that the player can't join.</summary>
    [Key(13)] public int[]? ForbiddenRooms { get; set; }

    /// <summary>The server has returned the player to a running game.</summary>
    [IgnoreMember] public bool isReconnected => IsReconnected == 1;

    [IgnoreMember] public bool IsPracticeEnabled => PracticeEnabled == 1;
    [IgnoreMember] public List<string>? usersIBlocked => TextsOf(UsersIBlocked);
    [IgnoreMember] public List<string>? usersBlockedMe => TextsOf(UsersBlockedMe);

    static List<string>? TextsOf(List<long>? ids) => ids?.ConvertAll(id => id.ToString(CultureInfo.InvariantCulture));
}

[MessagePackObject]
public sealed class LoginResponseUser
{
    [Key(0)] public long userId { get; set; }
    [Key(1)] public long platformUID { get; set; }
    [Key(2)] public long chips { get; set; }
    [Key(3)] public int level { get; set; }
    [Key(4)] public int experiencePercentage { get; set; }
    [Key(5)] public ulong experience { get; set; }
    [Key(6)] public LoginPlatform platform { get; set; }
    [Key(7)] public long Cash { get; set; }

    [IgnoreMember] public string uid => userId.ToString(CultureInfo.InvariantCulture);
}

/// <summary>The state of the treasure hunt at login.</summary>
[MessagePackObject]
public sealed class EventData
{
    /// <summary>Seconds until the event ends; 0 if there is no event.</summary>
    [Key(0)] public long RemainingTime { get; set; }

    [Key(1)] public int EventId { get; set; }
    [Key(2)] public int LevelLimit { get; set; }
    [Key(3)] public int UserCount { get; set; }
}
