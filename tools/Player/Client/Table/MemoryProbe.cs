using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// Weighs the game twice with the same on the screen: in the lobby, when the player has come back from a table. At a table the weight
/// depends on the panels and popups that happened to be drawn.
/// </summary>
/// <param name="settled">So many games are over before the first time.</param>
sealed class MemoryProbe(World world, Client client, MeasuredFrames frames, int settled)
{
    const double Arrival = 3; // seconds, in which the curtain opens

    string scene = "";
    Weight? first;

    bool IsInLobby => client.Scene == QuellinScenes.LobbyScene;

    /// <summary>Each new scene is drawn once, with the curtain before it. Else what a window makes at once would be made late, and look like growth.</summary>
    public async Task Follow(int games)
    {
        if (scene == client.Scene) return;
        scene = client.Scene;
        frames.Look();
        if (IsInLobby && games >= settled) first ??= await Weigh();
    }

    /// <summary>After a run too short for two weights, both are the same. Who missed the last result is weighed at his table.</summary>
    public async Task<(Weight First, Weight Last)> Finish()
    {
        if (first == null)
        {
            var only = Weight.Now();
            return (only, only);
        }
        await world.Until(() => IsInLobby, Arrival);
        frames.Look(); // on arrival, as the first time
        return (first.Value, await Weigh());
    }

    async Task<Weight> Weigh()
    {
        await world.Run(Arrival);
        frames.Look();
        return Weight.Now();
    }
}

/// <summary>Megabytes in use, after a full collection.</summary>
readonly record struct Weight(double Managed, double Process)
{
    public static Weight Now()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true); // and what is free goes back to the system
        return new(Math.Round(GC.GetTotalMemory(forceFullCollection: false) / 1e6, 2), Math.Round(Environment.WorkingSet / 1e6, 1));
    }
}
