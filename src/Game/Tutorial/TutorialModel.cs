using Quellin.Engine;

namespace Quellin.Game;

/// <summary>What the game remembers of the tutorial, on this computer and for all who play here.</summary>
public sealed class TutorialModel(Preferences preferences)
{
    const string MaxStageKey = "MaxStage";

    public bool TutorialEnabled { get; set; } = true;

    /// <summary>From the moment it is opened. No invitation disturbs it.</summary>
    public bool IsActive { get; set; }

    /// <summary>Ties together what is reported of one opening.</summary>
    public string UniqueId { get; private set; } = "";

    /// <summary>How often it was offered or opened. With 0 the player is greeted.</summary>
    public int GroupId => Math.Max(0, preferences.Get(QuellinConstants.TutorialGroupId, 0));

    /// <summary>The highest stage ever shown, counted from 0.</summary>
    public int MaxStage
    {
        get => preferences.Get(MaxStageKey, -1);
        set => preferences.Set(MaxStageKey, value);
    }

    /// <summary>Another opening begins.</summary>
    public void IncrementGroupId()
    {
        preferences.Set(QuellinConstants.TutorialGroupId, GroupId + 1);
        UniqueId = $"{Guid.NewGuid()}";
    }
}
