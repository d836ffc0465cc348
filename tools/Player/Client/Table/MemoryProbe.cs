using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// Measures the memory twice with the same screen, when the player has returned to the lobby. At a table it would depend on the panels and
/// popups that happen to be open.
/// </summary>
/// <param name="settled">The number of games before the first measurement.</param>
sealed class MemoryProbe(World world, Client client, MeasuredFrames frames, int settled)
{
    const double Arrival = 3; // seconds, in which the curtain opens

    string scene = "";
    Weight? first;

    bool IsInLobby => client.Scene == QuellinScenes.LobbyScene;

    /// <summary>Draws each new scene once. Otherwise pictures that a window would create at once are created later, and would look like a leak.</summary>
    public async Task Follow(int games)
    {
        if (scene == client.Scene) return;
        scene = client.Scene;
        frames.DrawWithoutWindow();
        if (IsInLobby && games >= settled) first ??= await Measure();
    }

    /// <summary>After a run that is too short for two measurements, both are the same.</summary>
    public async Task<(Weight First, Weight Last)> Finish()
    {
        if (first == null)
        {
            var only = Weight.Now();
            return (only, only);
        }
        await world.Until(() => IsInLobby, Arrival);
        frames.DrawWithoutWindow(); // as before the first measurement
        return (first.Value, await Measure());
    }

    async Task<Weight> Measure()
    {
        await world.Run(Arrival);
        frames.DrawWithoutWindow();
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
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true); // returns free memory to the system
        return new(Math.Round(GC.GetTotalMemory(forceFullCollection: false) / 1e6, 2), Math.Round(Environment.WorkingSet / 1e6, 1));
    }
}
