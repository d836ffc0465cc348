/*
 * Defines the messages about friends: who they are and where, requests for friendship and the
 * answers to them, removal and blocking. Each class passes its command to the base class and adds
 * its fields by key; a request and a response for the same action share the command. Keys are
 * array positions in MessagePack, so they must stay as they are, whereas the mixed spelling of the
 * property names has no effect on the data.
 */
namespace Quellin.Protocol;

[MessagePackObject]
public sealed class OnlineFriendsStatusRequest() : PlainRequest(onlineFriendsStatusCommand);

[MessagePackObject]
public sealed class OnlineFriendsStatusResponse() : Response(onlineFriendsStatusCommand)
{
    [Key(2)] public FriendInfoPrint[]? friends { get; set; }
}

/// <summary>Where a friend is.</summary>
[MessagePackObject]
public sealed class FriendInfoPrint
{
    /// <summary>
    /// The keys start at 0 because this type is nested in a response and has no base class with
    /// fields of its own.
    /// </summary>
    [Key(0)] public long UserId { get; set; }
    [Key(1)] public int IsOnline { get; set; }
    [Key(2)] public int IsPlaying { get; set; }
    [Key(3)] public int RoomId { get; set; }

    /// <summary>
    /// Only 1 means yes; 0 or 2 gives false.
    /// </summary>
    public bool GetIsOnline() => IsOnline == 1;
    public bool GetIsPlaying() => IsPlaying == 1;
}

/// <summary>A friend has signed in or out, or has joined or left a table.</summary>
[MessagePackObject]
public sealed class OnlineFriendNotificationResponse() : Response(onlineFriendNotificationCommand)
{
    [Key(2)] public long userId { get; set; }
    /// <summary>
    /// These two are real booleans, unlike the integers 0 and 1 for the same facts in
    /// FriendInfoPrint, so the types can't be exchanged.
    /// </summary>
    [Key(3)] public bool online { get; set; }
    [Key(4)] public bool inTable { get; set; }
    [Key(5)] public int roomId { get; set; }
}

/// <summary>Asks a user to become a friend.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class AddFriendRequest() : Request(addFriendCommand)
{
    public AddFriendRequest(long uid) : this() => this.uid = uid;

    [Key(1)] public long uid { get; set; }
}

/// <summary>Somebody asks the player to become a friend.</summary>
[MessagePackObject]
public sealed class AddFriendResponse() : Response(addFriendCommand)
{
    [Key(2)] public long uid { get; set; }
    [Key(3)] public long RequesterUid { get; set; }
    [Key(4)] public string? RequesterFirstName { get; set; }
    [Key(5)] public string? RequesterLastName { get; set; }
    [Key(6)] public long RequesterChips { get; set; }
    [Key(7)] public int RequesterLevel { get; set; }
    [Key(8)] public long PlatformUid { get; set; }
    [Key(9)] public LoginPlatform PlatformType { get; set; }

    /// <summary>The id of the same request in the inbox.</summary>
    [Key(10)] public long NotificationUid { get; set; }

    /// <summary>
    /// The space stays when a name is missing: a null first name and the last name "Lee" give "
    /// Lee", and two nulls give a single space.
    /// </summary>
    [IgnoreMember] public string FullName => $"{RequesterFirstName} {RequesterLastName}";
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class AddFriendRespondRequest() : Request(addFriendRespondCommand)
{
    /// <summary>
    /// The constructor doesn't check the action, so callers must pass 1 or 0 themselves.
    /// </summary>
    public AddFriendRespondRequest(long uid, int action) : this() => (this.uid, this.action) = (uid, action);

    [Key(1)] public long uid { get; set; }

    /// <summary>1 accepts, 0 rejects.</summary>
    [Key(2)] public int action { get; set; }
}

/// <summary>Somebody has become the player's friend.</summary>
[MessagePackObject]
public sealed class NewFriendInfoResponse() : Response(newFriendInfoCommand)
{
    [Key(2)] public long uid { get; set; }
    [Key(3)] public long chips { get; set; }
    [Key(4)] public string? firstName { get; set; }
    [Key(5)] public string? lastName { get; set; }
    [Key(6)] public int level { get; set; }
    /// <summary>
    /// Both flags are integers here and have no boolean counterpart in this class, so readers must
    /// compare the numbers themselves.
    /// </summary>
    [Key(7)] public int isOnline { get; set; }
    [Key(8)] public int isInTable { get; set; }
    [Key(9)] public int roomID { get; set; }
    [Key(10)] public long platformUid { get; set; }
    [Key(11)] public LoginPlatform platformType { get; set; }
    [Key(12)] public long Cash { get; set; }
}

/// <summary>
/// MessagePack uses the parameterless constructor that the attribute marks, then sets uid by its
/// key.
/// </summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class RemoveFriendRequest() : Request(removeFriendCommand)
{
    public RemoveFriendRequest(long uid) : this() => this.uid = uid;

    [Key(1)] public long uid { get; set; }
}

[MessagePackObject]
public sealed class RemoveFriendResponse() : Response(removeFriendCommand)
{
    [Key(2)] public long uid { get; set; }
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class BlockUserRequest() : Request(blockUserCommand)
{
    public BlockUserRequest(long uid, int action) : this() => (this.uid, this.action) = (uid, action);

    [Key(1)] public long uid { get; set; }

    /// <summary>1 blocks, 0 unblocks.</summary>
    [Key(2)] public int action { get; set; }
}

/// <summary>The player has blocked somebody, or was blocked.</summary>
[MessagePackObject]
public sealed class BlockUserResponse() : Response(blockUserCommand)
{
    /// <summary>
    /// The message names both sides because it can reach either one. Compare the ids with the
    /// player's own to learn whether he has blocked or was blocked.
    /// </summary>
    [Key(2)] public long blockerUID { get; set; }
    [Key(3)] public long blockeeUID { get; set; }

    /// <summary>Same as in the request.</summary>
    [Key(4)] public int action { get; set; }
}
