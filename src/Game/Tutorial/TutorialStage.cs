using Quellin.Engine;

namespace Quellin.Game;

/// <summary>
/// A page of the tutorial: a table, and an animation that explains something. It is created each time it is shown, and destroyed afterwards.
/// </summary>
public abstract class TutorialStage : Node
{
    protected TutorialStage() => Place = Place.All();

    /// <summary>What the hostess says. Words between [ and ] are highlighted.</summary>
    public abstract string Text { get; }

    /// <summary>Raised with the name of a sound that should be played.</summary>
    public event Action<string>? Sounded;

    /// <summary>Creates the table, and adds the animation to the timeline.</summary>
    public abstract void Play(Timeline sequence);

    /// <summary>An animation that is shown after a press on "next"; null if there is none.</summary>
    public virtual Timeline? OnNext() => null;

    protected void Sound(string key) => Sounded?.Invoke(key);
}
