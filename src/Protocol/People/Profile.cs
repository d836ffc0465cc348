/*
 * Requests a user's profile by id and receives it, with separate statistics for total, team and
 * solo play. Setters derive the convenient forms, a User and a rounded success rate, as soon as
 * the raw values are assigned.
 */
namespace Quellin.Protocol;

[MessagePackObject]
[method: SerializationConstructor]
public sealed class UserProfileRequest() : Request(userProfileCommand)
{
    public UserProfileRequest(long uid) : this() => this.uid = uid;

    [Key(1)] public long uid { get; set; }
}

[MessagePackObject]
public sealed class UserProfileResponse() : Response(userProfileCommand)
{
    [Key(2)] public required BasicUserInfoPrint User { get; set => (field, user) = (value, new(value)); }
    /// <summary>
    /// False while User is unset; then user is null as well.
    /// </summary>
    internal override bool IsWhole => User != null;
    [Key(3)] public long joinDate { get; set; }
    [Key(4)] public int friendCount { get; set; }
    [Key(5)] public string? country { get; set; }
    [Key(6)] public UserProfileStats? totalStats { get; set; }

    /// <summary>1: the player can ask for friendship. 0: he can't. Other values: he has already asked.</summary>
    [Key(7)] public int FriendAddStatus { get; set; }

    [Key(8)] public int BoughtGiftHimself { get; set; }
    [Key(9)] public UserProfileStats? teamStats { get; set; }
    [Key(10)] public UserProfileStats? soloStats { get; set; }

    [IgnoreMember] public User user { get; private set; } = null!;
    /// <summary>
    /// Only 1 allows a request, so both 0 and "already asked" give false.
    /// </summary>
    [IgnoreMember] public bool canAddFriend => FriendAddStatus == 1;
    [IgnoreMember] public bool boughtGiftHimself => BoughtGiftHimself == 1;
}

/// <summary>
/// Setting SuccessRate also sets successRate: 62.5 gives 62 and 63.5 gives 64. The conversion is
/// checked, so NaN or a value outside the range of int throws an OverflowException.
/// </summary>
[MessagePackObject]
public sealed class UserProfileStats
{
    [Key(0)] public int gamesPlayed { get; set; }
    [Key(1)] public int gamesWon { get; set; }

    /// <summary>In percent.</summary>
    [Key(2), MessagePackFormatter(typeof(Percentage))]
    public float SuccessRate { get; set => (field, successRate) = (value, checked((int)Math.Round((double)value))); }

    [Key(3)] public int boston { get; set; }

    /// <summary>Rounded; halves are rounded to the even number.</summary>
    [IgnoreMember] public int successRate { get; private set; }
}
