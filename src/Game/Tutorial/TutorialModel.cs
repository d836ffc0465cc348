using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The tutorial's state. The stored part belongs to this computer, not to an account.</summary>
public sealed class TutorialModel(Preferences preferences)
{
    const string MaxStageKey = "MaxStage";

    public bool TutorialEnabled { get; set; } = true;

    /// <summary>True while the tutorial is open. Invitations aren't shown then.</summary>
    public bool IsActive { get; set; }

    /// <summary>Identifies this opening of the tutorial in the reports.</summary>
    public string UniqueId { get; private set; } = "";

    /// <summary>How often the tutorial was offered or opened. At 0 the login screen offers it.</summary>
    public int GroupId => Math.Max(0, preferences.Get(QuellinConstants.TutorialGroupId, 0));

    /// <summary>The index of the highest stage that was ever shown; -1 for none.</summary>
    public int MaxStage
    {
        get => preferences.Get(MaxStageKey, -1);
        set => preferences.Set(MaxStageKey, value);
    }

    /// <summary>Call this whenever the tutorial is offered or opened.</summary>
    public void IncrementGroupId()
    {
        preferences.Set(QuellinConstants.TutorialGroupId, GroupId + 1);
        UniqueId = $"{Guid.NewGuid()}";
    }
}
