namespace Quellin.Protocol;

// When one of these requests has found a seat, the player receives a JoinTableResponse.

[MessagePackObject]
[method: SerializationConstructor]
public sealed class PlayNowRequest() : Request(playNowCommand)
{
    public PlayNowRequest(GameType gameType) : this() => this.gameType = gameType;

    [Key(1)] public GameType gameType { get; set; }
}

[MessagePackObject]
public sealed class PlayNowResponse() : Response(playNowCommand);

/// <summary>Creates a table with the player's own rules.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class CreateTableRequest() : Request(createTableCommand)
{
    public CreateTableRequest(CreateTableSettings settings, GameType gameType) : this()
    {
        betAmount = settings.BetAmount;
        this.gameType = gameType;
        isPrivate = settings.IsPrivate;
        isMute = settings.IsMute;
        isFastPlay = settings.IsFastPlay;
        isSolo = settings.IsSolo;
        minGameEndLimit = settings.DefaultMinGameValue ?? 0;
        maxGameEndLimit = settings.DefaultMaxGameValue ?? 0;
    }

    [Key(1)] public long betAmount { get; set; }
    [Key(2)] public GameType gameType { get; set; }
    [Key(3)] public int isPrivate { get; set; }
    [Key(4)] public int isMute { get; set; }
    [Key(5)] public int isFastPlay { get; set; }
    [Key(6)] public int isSolo { get; set; }

    /// <summary>0 if there is no such limit.</summary>
    [Key(7)] public int minGameEndLimit { get; set; }

    /// <summary>0 if there is no such limit.</summary>
    [Key(8)] public int maxGameEndLimit { get; set; }
}

[MessagePackObject]
public sealed class CreateTableResponse() : Response(createTableCommand);

/// <summary>The choices for a table of the player's own. Switches are 1 if they are on.</summary>
public sealed class CreateTableSettings
{
    public int BetAmount { get; set; }
    public int IsPrivate { get; set; }
    public int IsMute { get; set; }
    public int IsFastPlay { get; set; }
    public int IsSolo { get; set; }

    /// <summary>The lowest and the highest choice; null if there is no choice.</summary>
    public int[]? MinGameEndLimit { get; set; }
    public int[]? MaxGameEndLimit { get; set; }

    public int? DefaultMinGameValue { get; set; }
    public int? DefaultMaxGameValue { get; set; }

    public bool IsSoloGame => IsSolo == 1;
}

[MessagePackObject]
public sealed class JoinPracticeRoomRequest() : PlainRequest(JoinPracticeRoomCommand);

/// <summary>The player has seen a result of the practice game.</summary>
[MessagePackObject]
public sealed class ContinuePracticeRequest() : PlainRequest(ContinuePracticeCommand);
