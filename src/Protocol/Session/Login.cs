using System.Globalization;

namespace Quellin.Protocol;

[MessagePackObject]
[method: SerializationConstructor]
public sealed class LoginRequest() : Request(authenticateCommand)
{
    public LoginRequest(string? name, string? secret, int reconnect, ServerDeviceType deviceType, long userID) : this() =>
        (this.name, this.secret, this.reconnect, this.deviceType, this.userID) = (name, secret, reconnect, deviceType, userID);

    [Key(1)] public string? name { get; set; }

    /// <summary>Handed out by the HTTP login for this session.</summary>
    [Key(2), Secret] public string? secret { get; set; }

    /// <summary>1 on every login, the first one too.</summary>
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
    /// What may be chosen as a game's end: 0 the least points of classic and VIP rooms, 1 and 2 the most points there (Quellin, Tamble),
    /// 3 the least points of solo rooms, 4 and 5 the most points there (Quellin, Tamble).
    /// </summary>
    [Key(9)] public List<int[]>? gameEndScores { get; set; }

    /// <summary>What is chosen at first, in another order: solo least, most (Quellin), most (Tamble), then the same for the other rooms.</summary>
    [Key(10)] public int[]? defaultGameEnds { get; set; }

    [Key(11)] public int PracticeEnabled { get; set; }
    [Key(12)] public EventData? TreasureHunt { get; set; }

    /// <summary>Ids of rooms that the player may not join.</summary>
    [Key(13)] public int[]? ForbiddenRooms { get; set; }

    /// <summary>The server put the player back into a running game.</summary>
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

/// <summary>The treasure hunt as the login tells of it.</summary>
[MessagePackObject]
public sealed class EventData
{
    /// <summary>Seconds; the event runs while there are any.</summary>
    [Key(0)] public long RemainingTime { get; set; }

    [Key(1)] public int EventId { get; set; }
    [Key(2)] public int LevelLimit { get; set; }
    [Key(3)] public int UserCount { get; set; }
}
