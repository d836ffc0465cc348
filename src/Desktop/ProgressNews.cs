using Quellin.Server;

namespace Quellin.Desktop;

/// <summary>Explains to the players what has happened to their progress. Each problem is reported once.</summary>
sealed class ProgressNews
{
    readonly HashSet<ProgressFault> told = [];

    /// <summary>Raised on any thread, with a title and a text.</summary>
    public event Action<string, string>? Told;

    public void Tell(ProgressFault fault)
    {
        lock (told)
            if (!told.Add(fault)) return;
        var (title, text) = fault switch
        {
            ProgressFault.NotSaved => ("Progress not saved",
                "The disk is full, or the game isn't allowed to write to its folder. Anything you win now will be lost when you close the game."),
            ProgressFault.FromLastStart => ("Progress damaged",
                "The file with your chips couldn't be read. You continue with what you had when you last started the game."),
            ProgressFault.Lost => ("Progress lost", "The file with your chips couldn't be read, and there is no backup. You start over.")
        };
        Told?.Invoke(title, text);
    }
}
