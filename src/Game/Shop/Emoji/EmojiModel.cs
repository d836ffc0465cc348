/*
 * Joins the server's description of an emoji set with the time the player has left on it, which
 * EmojiService sets. A running time is what makes the set unlocked, and an unlocked set no longer
 * counts as new.
 */
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A set of emoji as the server sells it, and what the player has of it.</summary>
public sealed class EmojiModel(GetCashItemsInfoResponse.EmojiSetPrint print, TimeProvider clock) : ICashItem
{
    readonly OwnedTime time = new(clock);

    public int Id => print.Id;
    public int Price => print.Price;
    public int DiscountFrom => print.DiscountFrom;
    public int TimeDays => print.TimeDays;
    public int SortOrder => print.SortOrder;
    public int DisplayNewUntilDate => print.DisplayNewUntilDate;
    public int[] Emojis { get; } = print.Emojis ?? [];

    /// <summary>It costs this player nothing.</summary>
    public bool IsFree { get; set; }

    public int RemainingSeconds { get => time.Seconds; set => time.Seconds = value; }

    int ICashItem.Days => TimeDays;
    bool ICashItem.IsNew => IsNew();
    bool ICashItem.IsOwned => IsUnlocked();
    int ICashItem.SecondsLeft => RemainingSeconds;

    public bool IsUnlocked() => time.IsRunning;
    /// <summary>
    /// The limit is in Unix seconds and is itself excluded: with a limit of 1000 the set is new at
    /// 999 but not at 1000.
    /// </summary>
    public bool IsNew() => !IsUnlocked() && clock.GetUtcNow().ToUnixTimeSeconds() < DisplayNewUntilDate;
    public bool HasEmoji(int emojiId) => Emojis.Contains(emojiId);
}
