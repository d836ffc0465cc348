/*
 * Keeps the catalogue of emoji sets together with the player's time on each. Init must fill it
 * first, since the other methods look sets up by id and ignore unknown ones. Unlocking or locking
 * a set changes its time, sorts the public list anew and then dispatches the signal, so listeners
 * already find the new order.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

public sealed class EmojiService(INetworkService network, EmojiSetUpdatedSignal updated, SettingsModel settings,
    Stage stage) : IEmojiService
{
    readonly List<EmojiModel> sets = []; // in the order of the catalogue

    public IReadOnlyList<EmojiModel> SortedEmojiSets { get; private set; } = [];
    public int NewCount => sets.Count(set => set.IsNew() && !settings.GetEmojiIsShown(set.Id));

    public void Init(GetCashItemsInfoResponse.EmojiSetPrint?[]? emojiSets, GetCashItemsInfoResponse.UserEmojiSetPrint?[]? usersEmoji,
        int[]? freeEmojis)
    {
        sets.Clear();
        foreach (var print in emojiSets ?? [])
        {
            // Skips null entries, negative prices and sets without pictures. Of two entries with
            // the same id the first wins, because GetEmojiSet searches the list that is being
            // filled.
            if (print is { Price: >= 0 } && GetEmojiSet(print.Id) == null && EmojiPictures.Has(print.Id)) sets.Add(new(print, stage.Clock));
        }
        foreach (var owned in usersEmoji ?? [])
        {
            if (owned != null && GetEmojiSet(owned.Id) is { } set) set.RemainingSeconds = owned.RemainingSeconds;
        }
        UpdateFreeEmojiSets(freeEmojis);
        Sort();
    }

    public void UpdateFreeEmojiSets(int[]? freeEmojiSets)
    {
        // Null means that no set is free. The order doesn't depend on IsFree, so no sorting is
        // needed.
        foreach (var set in sets) set.IsFree = freeEmojiSets?.Contains(set.Id) == true;
    }

    public void SendEmoji(int emojiId) => network.Send(new SendEmojiRequest(emojiId));

    public void UnlockEmojiSet(int setId, int remainingTime)
    {
        if (GetEmojiSet(setId) is not { } set) return;
        set.RemainingSeconds = remainingTime;
        Sort();
        updated.Dispatch(set);
    }

    public void LockEmojiSet(int setId)
    {
        if (GetEmojiSet(setId) is not { } set) return;
        set.RemainingSeconds = 0;
        Sort();
        updated.Dispatch(set);
    }

    public void MarkEmojisShown()
    {
        foreach (var set in sets) settings.SetEmojiIsShown(set.Id);
    }

    public void Reset()
    {
        sets.Clear();
        SortedEmojiSets = [];
    }

    public bool IsSetUnlocked(int setId) => GetEmojiSet(setId)?.IsUnlocked() == true;

    public EmojiModel? GetEmojiSet(int setId) => sets.Find(set => set.Id == setId);

    /// <summary>
    /// False sorts before true, so the unlocked sets need the descending order to come first, while
    /// new sets end up last. SortOrder decides within each group, and equal sets keep the order of
    /// the catalogue.
    /// </summary>
    void Sort() =>
        SortedEmojiSets = [.. sets.OrderByDescending(set => set.IsUnlocked()).ThenBy(set => set.IsNew()).ThenBy(set => set.SortOrder)];
}
