namespace Quellin.Protocol;

/// <summary>Requests a free seat at a table of the list.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class JoinTableRequest() : Request(joinTableCommand)
{
    public JoinTableRequest(long tableID, int position) : this() => (this.tableID, this.position) = (tableID, position);

    [Key(1)] public long tableID { get; set; }
    [Key(2)] public int position { get; set; }
}

/// <summary>The table that the player has joined, by whatever request.</summary>
[MessagePackObject]
public sealed class JoinTableResponse() : Response(joinTableCommand)
{
    const int Spectator = -1;

    [Key(2)] public long tableID { get; set; }

    /// <summary>The four seats; null for a free one.</summary>
    [Key(3)]
    public TablePlayerBasicInfoPrint?[]? Players
    {
        get;
        set
        {
            field = value;
            players = value == null ? null : Array.ConvertAll(value, player => player == null ? null : new User(player));
        }
    }

    [Key(4)]
    public List<BasicUserInfoPrint?>? Spectators
    {
        get;
        set
        {
            field = value;
            spectators = value?.OfType<BasicUserInfoPrint>().Select(person => new User(person)).ToList();
        }
    }

    /// <summary>0 for a spectator.</summary>
    [Key(5)] public int IsPlayer { get; set; }
    [Key(6)] public int IsPrivate { get; set; }
    [Key(7)] public int roomID { get; set; }
    [Key(8)] public long betAmount { get; set; }

    /// <summary>The penalty for leaving a running game, in addition to the bet.</summary>
    [Key(9)] public long punishmentAmount { get; set; }

    [Key(10)] public int IsMute { get; set; }
    [Key(11)] public int IsFastPlay { get; set; }
    [Key(12)] public int minimumLevel { get; set; }

    /// <summary>The gift at each seat. <see cref="giftBuyers"/> has its sender.</summary>
    [Key(13)] public List<int>? gifts { get; set; }

    [Key(14)] public int SitAfterGameStart { get; set; }
    [Key(15)] public int winnerPrize { get; set; }
    [Key(16)] public int maxGameLimit { get; set; }
    [Key(17)] public int minGameLimit { get; set; }
    [Key(18)] public RoomType roomType { get; set; }
    [Key(19)] public int isSolo { get; set; }
    [Key(20)] public List<long>? giftBuyers { get; set; }

    [IgnoreMember] public User?[]? players { get; private set; }
    [IgnoreMember] public List<User>? spectators { get; private set; }

    [IgnoreMember] public bool isMute => IsMute == 1;
    [IgnoreMember] public bool isPrivate => IsPrivate == 1;
    [IgnoreMember] public bool isFastPlay => IsFastPlay == 1;
    [IgnoreMember] public bool IsSolo => isSolo == 1;
    [IgnoreMember] public bool sitAfterGameStart => SitAfterGameStart == 1;
    [IgnoreMember] public bool IsCustomTable => isFastPlay || isPrivate || isMute || minimumLevel > 1;

    /// <summary>-1 if the user doesn't sit at this table.</summary>
    public int PositionOf(string? uid) =>
        players == null ? Spectator : Array.FindIndex(players, player => player is not null && player.uid == uid);
}

[MessagePackObject]
public sealed class TablePlayerBasicInfoPrint : BasicUserInfoPrint
{
    [Key(8)] public int IsBot { get; set; }
}
