using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Whether the player may see the remaining cards, and the plans by which he can.</summary>
public sealed class RemainingCardsService(RemainingCardsStatusChangedSignal statusChanged, Stage stage)
{
    readonly List<RemainingCardsModel> plans = [];
    readonly OwnedTime time = new(stage.Clock);

    public RemainingCardsModel? MainItem { get; private set; }
    public IReadOnlyList<RemainingCardsModel> SortedItems { get; private set; } = [];

    /// <summary>The player has had the view before.</summary>
    public bool AlreadyBought { get; private set; }

    /// <summary>The table has already shown its hint at the view.</summary>
    public bool DidViewTutorial { get; set; }

    /// <summary>
    /// At the table the player has chosen the view (true) or the last trick (false). It counts for all tables until the game ends.
    /// </summary>
    public bool? IsViewChosen { get; set; }

    public bool IsMainFree { get; private set; }
    public int RemainingSeconds => time.Seconds;
    public bool HasFreeItem => !AlreadyBought || plans.Exists(plan => plan.IsFree);

    public void Initialize(GetCashItemsInfoResponse.RemainingCardsPrint?[]? remainingCards,
        GetCashItemsInfoResponse.UserRemainingCardsPrint? userRemainingCards, bool alreadyBought)
    {
        bool didViewTutorial = DidViewTutorial;
        Reset();
        AlreadyBought = alreadyBought;
        DidViewTutorial = didViewTutorial || alreadyBought;
        foreach (var print in remainingCards ?? [])
        {
            if (print is { Price: >= 0 } && GetItem(print.Id) == null) plans.Add(new(print));
        }
        MainItem = plans.FindLast(plan => plan.IsMain);
        SortedItems = [.. plans.OrderBy(plan => plan.Order)];
        IsMainFree = userRemainingCards?.IsMainFree == true;
        Unlock(userRemainingCards?.RemainingSeconds ?? 0);
    }

    public void Unlock(int remainingSeconds)
    {
        time.Seconds = remainingSeconds;
        AlreadyBought |= remainingSeconds > 0;
        statusChanged.Dispatch();
    }

    public bool IsUnlocked() => time.IsRunning;

    public RemainingCardsModel? GetItem(int id) => plans.Find(plan => plan.Id == id);

    /// <summary>The one rule for all places that show a price or compare it with the player's cash.</summary>
    public bool IsFreeForPlayer(RemainingCardsModel plan) => plan.IsFree || (plan == MainItem && (IsMainFree || !AlreadyBought));

    /// <summary>Forgets this player's purchases before another one signs in.</summary>
    public void Reset()
    {
        plans.Clear();
        SortedItems = [];
        MainItem = null;
        AlreadyBought = DidViewTutorial = IsMainFree = false;
        time.Seconds = 0;
    }
}
