using System.Globalization;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One part of a chest's contents, with its picture and its texts.</summary>
/// <param name="Amount">A number such as "500"; empty for an item that is owned for a limited time.</param>
/// <param name="Name">The name of such an item.</param>
/// <param name="Days">The number of days for which it is owned; 0 for chips and cash, which stay.</param>
/// <param name="Draw">Draws the picture at the given middle and size.</param>
public sealed record PrizePart(RewardType Type, string Amount, string Name, int Days, Action<SKCanvas, float, float, float> Draw)
{
    const int MostTables = 4;

    /// <summary>For chips and cash, which come first.</summary>
    public bool IsMoney => Days == 0;

    public bool IsEmoji => Type is RewardType.EmojiClassic1 or RewardType.EmojiClassic2 or RewardType.EmojiSticker1;

    /// <summary>The same as <see cref="Amount"/>, as a number.</summary>
    public long Count { get; private init; }

    /// <summary>The parts in the order coins, cash, emoji, remaining cards, colours. Unknown items are left out.</summary>
    /// <param name="severalTables">True to list up to four colours separately.</param>
    public static List<PrizePart> Of(TreasureHuntModel.Reward reward, ITableColorService colors, bool severalTables)
    {
        var parts = new List<PrizePart>();
        if (reward.CoinReward > 0)
            parts.Add(new(RewardType.Coins, Digits(reward.CoinReward), "", 0, DrawChips) { Count = reward.CoinReward });
        if (reward.CashReward > 0)
            parts.Add(new(RewardType.Undefined, Digits(reward.CashReward), "", 0, DrawCash) { Count = reward.CashReward });
        parts.AddRange(reward.CashItems.Where(item => item.IsEmoji).Select(ToEmoji));
        foreach (var item in reward.Of(RewardType.RemainingCards).Take(1))
            parts.Add(new(item.Type, "", "Remaining cards", item.Days, Goods.CardsOut));
        var tables = reward.Of(RewardType.TableColor).Where(item => colors.GetById(item.Id) != null).ToList();
        if (tables.Count == 0) return parts;
        if (severalTables && tables.Count <= MostTables) parts.AddRange(tables.Select(item => ToTable(item, "1 Table Color", colors)));
        else parts.Add(ToTable(tables[^1], NameOfTables(tables.Count, colors.AllTableColors.Count), colors));
        return parts;
    }

    public static string NameOfTables(int count, int all) =>
        count == 1 ? "1 Table Color" : count < all ? $"{count} Table Colors" : "All Table Colors";

    static PrizePart ToEmoji(TreasureHuntModel.CashItem item)
    {
        var set = EmojiPictures.SetOf(item.Id);
        return new(item.Type, "", $"{set} emoji", item.Days, (canvas, x, y, size) => Emojis.Draw(canvas, set, Feeling.Loving, x, y, size));
    }

    static PrizePart ToTable(TreasureHuntModel.CashItem item, string name, ITableColorService colors)
    {
        var color = colors.GetById(item.Id)!.Color;
        return new(item.Type, "", name, item.Days, (canvas, x, y, size) => Goods.Table(canvas, x, y, size * 1.28f, color));
    }

    static void DrawChips(SKCanvas canvas, float x, float y, float size)
    {
        if (size < 60) Tokens.Draw(canvas, Token.Chip, x, y, size);
        else Goods.Chips(canvas, x, y, size * 1.05f, size > 200 ? 5 : 3);
    }

    static void DrawCash(SKCanvas canvas, float x, float y, float size)
    {
        if (size < 60) Tokens.Draw(canvas, Token.Cash, x, y, size * 1.1f);
        else Goods.Notes(canvas, x, y, size * 1.15f, size > 200 ? 5 : 2);
    }

    static string Digits(long amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
}
