using System.Globalization;

namespace Quellin.Protocol;

/// <summary>A table that waits for players. Tables with more players are sorted first.</summary>
[MessagePackObject]
public sealed class Table : IComparable<Table>
{
    [Key(0)] public long tableID { get; set; }
    [Key(1)] public long betAmount { get; set; }

    /// <summary>The four seats.</summary>
    [Key(2)] public required TableUser?[] Players { get; set => (field, players) = (value, Array.ConvertAll(value, Seated)); }

    [Key(3)] public MuteMode MuteMode { get; set; }
    [Key(4)] public FastPlayMode fastPlayMode { get; set; }
    [Key(5)] public int isSolo { get; set; }
    [Key(6)] public int maxGameEndLimit { get; set; }

    /// <summary>0 if there is only an upper limit.</summary>
    [Key(7)] public int minGameEndLimit { get; set; }

    /// <summary>Null for a free seat.</summary>
    [IgnoreMember] public User?[] players { get; private set; } = [];

    [IgnoreMember] public int PlayerCountInTable => players.Count(player => player is not null);
    [IgnoreMember] public bool IsSolo => isSolo == 1;

    public int CompareTo(Table? other) => other == null ? 1 : other.PlayerCountInTable.CompareTo(PlayerCountInTable);

    static User? Seated(TableUser? seat) => seat is { IsNull: false } ? new User(seat) : null;
}

[MessagePackObject]
public sealed class TableUser
{
    /// <summary>0 for a free seat.</summary>
    [Key(0)] public long UserId { get; set; }

    [Key(1)] public string? FirstName { get; set; }
    [Key(2)] public string? LastName { get; set; }
    [Key(3)] public long PlatformUid { get; set; }
    [Key(4)] public LoginPlatform PlatformType { get; set; }

    [IgnoreMember] public string uid => UserId.ToString(CultureInfo.InvariantCulture);
    [IgnoreMember] public bool IsNull => UserId == 0;
}
