using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The chests along the path. Their state depends on the player's run.</summary>
public sealed class ChestSpawner(Node map, TreasureHuntModel model)
{
    const float BetweenDrops = 0.3f;

    // Beside the steps of the usual map; elsewhere a chest stands on the side towards the middle.
    static readonly Dictionary<int, (float Right, float Down)> places = new() { [3] = (-96, -26), [7] = (-112, 12), [9] = (92, -16) };
    const int UsualSteps = 10;

    readonly List<MiniChestController> chests = [];

    /// <summary>Raised when a chest's time runs out while the player sees it.</summary>
    public event Action<MiniChestController>? TimeExpired;

    public IReadOnlyList<MiniChestController> Chests => chests;

    public MiniChestController? GetChest(int step) => chests.Find(chest => chest.Step == step);

    public void Spawn()
    {
        foreach (var chest in chests) chest.Destroy();
        chests.Clear();
        foreach (int step in model.ChestSteps)
        {
            var chest = new MiniChestController(step);
            map.Add(chest, size =>
            {
                var place = PlaceOf(chest, size);
                chest.AdjustClock();
                return place;
            });
            chest.TimeExpired += () => TimeExpired?.Invoke(chest);
            chests.Add(chest);
            Show(chest);
        }
    }

    /// <summary>Does nothing if the chest's time is running already, or has just run out.</summary>
    public void ActivateNextChest()
    {
        if (GetChest(model.NextChestStep) is { State: not (ChestState.Counting or ChestState.Lost) } next) next.Activate(model.NextChestTime);
    }

    /// <summary>Removes a chest that was lost while the player was away from the map.</summary>
    public Motion? ExpireChest()
    {
        int step = model.ChestExpired;
        model.ChestExpired = 0;
        return GetChest(step)?.Lose();
    }

    /// <summary>Restores all chests for a new run.</summary>
    public Timeline ResetAnimate(Node owner)
    {
        var drops = new Timeline(owner);
        for (int i = 0; i < chests.Count; i++) drops.Insert(0, chests[i].DropIn(i * BetweenDrops));
        return drops;
    }

    void Show(MiniChestController chest)
    {
        int step = chest.Step, current = model.User.CurrentStep;
        var result = model.EndState;
        bool isResult = result?.NextStep == step;
        bool isWonNow = isResult && result!.IsWinner && model.IsChestCollected(step);
        bool isLostNow = step == model.ChestExpired;
        if (isWonNow || isLostNow) return;
        if (step == current && result == null || isResult) chest.Active = false;
        else if (model.IsChestCollected(step) && step != current + 1) chest.SetState(ChestState.Done);
        else if (step == model.NextChestStep)
        {
            bool waits = result != null && model.IsChestCollected(result.NextStep);
            if (!waits && model.NextChestTime > 0) chest.Activate(model.NextChestTime); // otherwise the player sees how it is lost
        }
        else if (model.HasStarted && model.NextChestStep == 0 || step < model.NextChestStep) chest.Active = false;
    }

    Place PlaceOf(MiniChestController chest, System.Numerics.Vector2 size)
    {
        float share = (chest.Step - 1) / (float)model.TotalSteps;
        if (model.TotalSteps == UsualSteps && places.TryGetValue(chest.Step, out var usual))
            return chest.OnPath(size, share, usual.Right, usual.Down).Foot();
        bool isRight = HuntMap.At(new(0, 0, size.X, size.Y), share).X > size.X / 2;
        return chest.OnPath(size, share, isRight ? -100 : 100, -16).Foot();
    }
}
