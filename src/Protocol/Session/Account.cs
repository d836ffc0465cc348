namespace Quellin.Protocol;

/// <summary>Stores the player's settings. Without items it requests them.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class UserSettingsRequest() : Request(userSettingsCommand)
{
    public UserSettingsRequest(bool update) : this() => action = update ? 1 : 0;

    [Key(1)] public int action { get; set; }

    /// <summary>
    /// In this order: sound, music, chat, invitations (1 if off); the table colour's id; vibration, notifications (1 if off);
    /// the setting for emoji notifications.
    /// </summary>
    [Key(2)] public int[]? items { get; set; }
}

[MessagePackObject]
public sealed class UserSettingsResponse() : Response(userSettingsCommand)
{
    /// <summary>Same as in the request.</summary>
    [Key(2)] public int[]? items { get; set; }
}

/// <summary>The player's balances have changed.</summary>
[MessagePackObject]
public sealed class RefreshUserInfoResponse() : Response(refreshUserInfoCommand)
{
    [Key(2)] public long chips { get; set; }
    [Key(3)] public int chipsUpdateReason { get; set; }
    [Key(4)] public long Cash { get; set; }
}

/// <summary>Another player's balance has changed.</summary>
[MessagePackObject]
public sealed class UpdatedUserInfoResponse() : Response(updatedUserInfoCommand)
{
    [Key(2)] public long UserId { get; set; }
    [Key(3)] public long Coins { get; set; }
}

/// <summary>The server considers the player inactive.</summary>
[MessagePackObject]
public sealed class InformUserPasiveResponse() : Response(informUserPassiveCommand);

[MessagePackObject]
public sealed class InformUserActiveRequest() : PlainRequest(informUserActiveCommand);

[MessagePackObject]
public sealed class InformUserActiveResponse() : Response(informUserActiveCommand);

/// <summary>A button of the developers' cheat panel.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class CheatRequest() : Request(cheatCommand)
{
    public CheatRequest(int cheatType) : this() => this.cheatType = cheatType;

    [Key(1)] public int cheatType { get; set; }
}
