using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>All sets of emoji, and which of them the player may use.</summary>
public interface IEmojiService
{
    void Init(GetCashItemsInfoResponse.EmojiSetPrint?[]? emojiSets, GetCashItemsInfoResponse.UserEmojiSetPrint?[]? usersEmoji,
        int[]? freeEmojis);
    void UpdateFreeEmojiSets(int[]? freeEmojiSets);
    void SendEmoji(int emojiId);
    void UnlockEmojiSet(int setId, int remainingTime);
    void LockEmojiSet(int setId);

    /// <summary>The player has seen the new sets.</summary>
    void MarkEmojisShown();

    void Reset();
    bool IsSetUnlocked(int setId);
    EmojiModel? GetEmojiSet(int setId);

    /// <summary>The player's own sets come first, new ones last.</summary>
    IReadOnlyList<EmojiModel> SortedEmojiSets { get; }

    /// <summary>New sets that the player hasn't seen yet.</summary>
    int NewCount { get; }
}
