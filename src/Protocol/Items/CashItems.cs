namespace Quellin.Protocol;

/// <summary>Requests the items that can be bought with cash, and those that the player owns.</summary>
[MessagePackObject]
public sealed class GetCashItemsInfoRequest() : PlainRequest(getCashItemsInfoCommand);

[MessagePackObject]
public sealed class GetCashItemsInfoResponse() : Response(getCashItemsInfoCommand)
{
    [Key(2)] public AllCashItemsInfoPrint? CashItems { get; set; }
    [Key(3)] public UserCashItemsPrint? UserCashItems { get; set; }

    [MessagePackObject]
    public sealed class AllCashItemsInfoPrint
    {
        [Key(0)] public EmojiSetPrint[]? Emojis { get; set; }
        [Key(1)] public TableColorPrint[]? TableColors { get; set; }
        [Key(2)] public RemainingCardsPrint[]? RemainingCards { get; set; }
    }

    [MessagePackObject]
    public sealed class EmojiSetPrint
    {
        [Key(0)] public int Id { get; set; }
        [Key(1)] public int Price { get; set; }

        /// <summary>The price before a discount.</summary>
        [Key(2)] public int DiscountFrom { get; set; }

        [Key(3)] public int TimeDays { get; set; }
        [Key(4)] public int SortOrder { get; set; }

        /// <summary>Seconds since 1970.</summary>
        [Key(5)] public int DisplayNewUntilDate { get; set; }

        [Key(6)] public int[]? Emojis { get; set; }
    }

    [MessagePackObject]
    public sealed class TableColorPrint
    {
        [Key(0)] public int Id { get; set; }

        /// <summary>A colour without a price and days is always free.</summary>
        [Key(1)] public int Price { get; set; }

        [Key(2)] public int DiscountFrom { get; set; }
        [Key(3)] public int TimeDays { get; set; }
        [Key(4)] public int SortOrder { get; set; }
        [Key(5)] public TableColorPropertiesPrint? PropertiesPrint { get; set; }

        /// <summary>The colour that replaces a paid one when that expires. Unlike all other flags here this is a real boolean.</summary>
        [Key(6)] public bool IsDefault { get; set; }
    }

    [MessagePackObject]
    public sealed class TableColorPropertiesPrint
    {
        /// <summary>"0x" and six hexadecimal digits.</summary>
        [Key(0)] public string? Color { get; set; }

        [Key(1)] public int Type { get; set; }
    }

    [MessagePackObject]
    public sealed class RemainingCardsPrint
    {
        [Key(0)] public int Id { get; set; }
        [Key(1)] public int Price { get; set; }
        [Key(2)] public int Days { get; set; }
        [Key(3)] public int Order { get; set; }
        [Key(4)] public int isMain { get; set; }

        /// <summary>The offer that is shown at the table.</summary>
        [IgnoreMember] public bool IsMain => isMain == 1;
    }

    [MessagePackObject]
    public sealed class UserCashItemsPrint
    {
        [Key(0)] public UserEmojiSetPrint[]? Emojis { get; set; }

        /// <summary>Sets that are free for this player.</summary>
        [Key(1)] public int[]? FreeEmojiSets { get; set; }

        [Key(2)] public UserTableColorPrint[]? UserTableColors { get; set; }
        [Key(3)] public UserRemainingCardsPrint? UserRemainingCards { get; set; }
        [Key(4)] public int userHadBoughtRemainingCards { get; set; }

        [IgnoreMember] public bool UserHadBoughtRemainingCards => userHadBoughtRemainingCards == 1;
    }

    [MessagePackObject]
    public sealed class UserEmojiSetPrint
    {
        [Key(0)] public int Id { get; set; }
        [Key(1)] public int RemainingSeconds { get; set; }
    }

    [MessagePackObject]
    public sealed class UserTableColorPrint
    {
        [Key(0)] public int Id { get; set; }
        [Key(1)] public int RemainingSeconds { get; set; }
    }

    [MessagePackObject]
    public sealed class UserRemainingCardsPrint
    {
        [Key(0)] public int RemainingSeconds { get; set; }

        /// <summary>The main offer is free for this player.</summary>
        [Key(1), MessagePackFormatter(typeof(YesNo))] public bool IsMainFree { get; set; }
    }
}
