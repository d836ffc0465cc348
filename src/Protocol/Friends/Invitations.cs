/*
 * Defines the messages for inviting users to a table, accepting an invitation and joining a
 * friend. The user data arrives as BasicUserInfoPrint, and the property setters turn it into User
 * objects at once, so both forms stay in step. An InviteUserResponse also needs a call of Arrive
 * after it was read, since its age is measured from then.
 */
namespace Quellin.Protocol;

/// <summary>Asks who can be invited to the player's table.</summary>
[MessagePackObject]
public sealed class InviteListRequest() : PlainRequest(inviteListCommand);

[MessagePackObject]
public sealed class InviteListResponse() : Response(inviteListCommand)
{
    /// <summary>
    /// Assigning the array rebuilds the converted one; replacing a single element in it doesn't.
    /// </summary>
    [Key(2)] public BasicUserInfoPrint?[]? Friends { get; set => (field, friends) = (value, UsersOf(value)); }
    [Key(3)] public BasicUserInfoPrint?[]? NonFriends { get; set => (field, nonFriends) = (value, UsersOf(value)); }

    [IgnoreMember] public User?[]? friends { get; private set; }
    [IgnoreMember] public User?[]? nonFriends { get; private set; }

    /// <summary>
    /// Null entries stay null, so an index means the same user in both arrays. A null array stays
    /// null and doesn't become an empty one.
    /// </summary>
    static User?[]? UsersOf(BasicUserInfoPrint?[]? prints) =>
        prints == null ? null : Array.ConvertAll(prints, print => print == null ? null : new User(print));
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class InviteUserRequest() : Request(inviteUserCommand)
{
    public InviteUserRequest(long uid) : this() => this.uid = uid;

    [Key(1)] public long uid { get; set; }
}

/// <summary>Somebody invites the player to a table.</summary>
[MessagePackObject]
public sealed class InviteUserResponse() : Response(inviteUserCommand)
{
    /// <summary>Seconds until an invitation expires.</summary>
    public const int INVITATION_TIMEOUT = 10;

    /// <summary>
    /// Replaced in Arrive, so that the time of arrival and the later age come from the same clock.
    /// </summary>
    TimeProvider clock = TimeProvider.System;

    [Key(2)] public required BasicUserInfoPrint User { get; set => (field, user) = (value, new(value)); }
    /// <summary>
    /// False as long as no User was set. In that case the lower-case user is null too, despite its
    /// type.
    /// </summary>
    internal override bool IsWhole => User != null;
    [Key(3)] public int roomID { get; set; }
    [Key(4)] public long tableID { get; set; }
    [Key(5)] public int IsPrivate { get; set; }
    [Key(6)] public int IsMute { get; set; }
    [Key(7)] public int IsFastPlay { get; set; }
    [Key(8)] public int minimumLevel { get; set; }
    [Key(9)] public long betAmount { get; set; }
    [Key(10)] public GameType gameType { get; set; }
    [Key(11)] public int maxGameLimit { get; set; }
    [Key(12)] public int minGameLimit { get; set; }
    [Key(13)] public int isSolo { get; set; }

    [IgnoreMember] public User user { get; private set; } = null!;
    [IgnoreMember] public bool isPrivate => IsPrivate == 1;
    [IgnoreMember] public bool isMute => IsMute == 1;
    [IgnoreMember] public bool isFastPlay => IsFastPlay == 1;
    [IgnoreMember] public bool IsSolo => isSolo == 1;
    [IgnoreMember] public DateTimeOffset receiveTime { get; private set; }
    /// <summary>
    /// Exactly 10 seconds isn't stale yet, 10.1 seconds is. Before Arrive the time of arrival is
    /// the default in the year 1, so the invitation counts as stale.
    /// </summary>
    [IgnoreMember] public bool IsStale => clock.GetUtcNow() - receiveTime > TimeSpan.FromSeconds(INVITATION_TIMEOUT);

    /// <summary>
    /// Starts the period of validity; another call would start it again. Returns the same object.
    /// </summary>
    internal override Response Arrive(TimeProvider clock)
    {
        this.clock = clock;
        receiveTime = clock.GetUtcNow();
        return this;
    }
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class AcceptInvitationRequest() : Request(acceptInvitationCommand)
{
    /// <summary>
    /// The table comes before the room here, the reverse of their order in InviteUserResponse.
    /// </summary>
    public AcceptInvitationRequest(long tableId, int roomId) : this() => (TableId, RoomId) = (tableId, roomId);

    [Key(1)] public long TableId { get; set; }
    [Key(2)] public int RoomId { get; set; }
}

/// <summary>The player wants to join the table of a friend.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class JoinFriendRequest() : Request(joinFriendCommand)
{
    public JoinFriendRequest(long friendUid) : this() => this.friendUid = friendUid;

    [Key(1)] public long friendUid { get; set; }
}
