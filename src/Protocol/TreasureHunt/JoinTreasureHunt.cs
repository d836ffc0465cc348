namespace Quellin.Protocol;

[MessagePackObject]
public sealed class JoinTreasureHuntRequest() : PlainRequest(JoinTreasureHuntCommand);

[MessagePackObject]
public sealed class JoinTreasureHuntResponse() : Response(JoinTreasureHuntCommand)
{
    [Key(2)] public TreasureHuntRule? Rule { get; set; }
    [Key(3)] public UserTreasureHuntState? UserState { get; set; }

    [MessagePackObject]
    public sealed class TreasureHuntRule
    {
        [Key(0)] public int Id { get; set; }

        /// <summary>The price of a run.</summary>
        [Key(1)] public int BetAmount { get; set; }

        [Key(2)] public int TotalSteps { get; set; }
        [Key(3)] public BigPrizePrint? BigPrize { get; set; }

        /// <summary>The steps with a chest, beginning with the first step of a run.</summary>
        [Key(4)] public int[]? ChestSteps { get; set; }

        [Key(5)] public GameType GameType { get; set; }
    }

    [MessagePackObject]
    public sealed class BigPrizePrint
    {
        [Key(0)] public long Coins { get; set; }
        [Key(1)] public int Cash { get; set; }
        [Key(2)] public CashItemPrize[]? CashItemPrizes { get; set; }

        public bool HasPrize() => Cash > 0 || Coins > 0 || HasCashItemsPrize();
        public bool HasCashItemsPrize() => CashItemPrizes is { Length: > 0 };
    }

    /// <summary>An item that otherwise costs cash, for some days.</summary>
    [MessagePackObject]
    public sealed class CashItemPrize
    {
        [Key(0)] public int Id { get; set; }
        [Key(1)] public int Days { get; set; }
    }

    [MessagePackObject]
    public sealed class UserTreasureHuntState
    {
        /// <summary>0 if the player isn't on a run.</summary>
        [Key(0)] public int CurrentStep { get; set; }

        /// <summary>Only valid during a run.</summary>
        [Key(1)] public int Lives { get; set; }

        /// <summary>Seconds until the chest disappears.</summary>
        [Key(2)] public int RemainingChestTime { get; set; }

        [Key(3)] public TreasureHuntUserState UserStateAction { get; set; }
        [Key(4)] public TreasureHuntGameEndStateResponse.LifePackage[]? LifePackages { get; set; }
        [Key(5)] public List<int>? CollectedChests { get; set; }
        [Key(6)] public int ExpiredChestStep { get; set; }
        [Key(7)] public int NextChestStep { get; set; }
    }
}
