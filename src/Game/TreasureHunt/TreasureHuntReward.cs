/*
 * Turns the prizes of the server's messages into rewards that the game can show. ConvertPrize
 * cleans the amounts and wraps each item, and an item's kind is worked out from its shop number by
 * GetType.
 */
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// GetType casts shop numbers to these values, so changing a value changes which items it matches.
/// </summary>
public enum RewardType
{
    Undefined = 0,
    EmojiClassic1 = 1,
    EmojiClassic2 = 2,
    EmojiSticker1 = 3,
    EmojiReserved = 4,
    /// <summary>
    /// Also stands for the shop numbers 6 to 18.
    /// </summary>
    TableColor = 5,
    RemainingCards = 19,
    Coins = 99999
}

public sealed partial class TreasureHuntModel
{
    /// <summary>Something of the shop that the player gets for some days.</summary>
    public sealed record CashItem(int Id, int Days)
    {
        /// <summary>
        /// The class name is needed: inside the record, GetType alone would mean the method of
        /// object.
        /// </summary>
        public RewardType Type => TreasureHuntModel.GetType(Id);

        public bool IsEmoji => Type is RewardType.EmojiClassic1 or RewardType.EmojiClassic2 or RewardType.EmojiSticker1;
    }

    /// <summary>What a chest holds.</summary>
    public sealed record Reward(long CoinReward, int CashReward, IReadOnlyList<CashItem> CashItems)
    {
        public static readonly Reward Nothing = new(0, 0, []);

        public IEnumerable<CashItem> Of(RewardType type) => CashItems.Where(item => item.Type == type);
    }

    /// <summary>The kind of an item, by its number in the shop.</summary>
    public static RewardType GetType(int id) => id switch
    {
        >= 6 and <= 18 => RewardType.TableColor,
        20 => RewardType.RemainingCards,
        _ when Enum.IsDefined((RewardType)id) => (RewardType)id,
        _ => RewardType.Undefined
    };

    public static Reward? ConvertPrize(JoinTreasureHuntResponse.BigPrizePrint? prize)
    {
        if (prize is null) return null;
        // OfType drops null entries.
        var items = (prize.CashItemPrizes ?? []).OfType<JoinTreasureHuntResponse.CashItemPrize>();
        // Negative amounts become 0, while an item's number and days are kept as they are.
        return new(Math.Max(0, prize.Coins), Math.Max(0, prize.Cash), [.. items.Select(item => new CashItem(item.Id, item.Days))]);
    }
}
