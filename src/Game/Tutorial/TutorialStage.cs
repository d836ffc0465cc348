using Quellin.Engine;

namespace Quellin.Game;

/// <summary>
/// One page of the tutorial: a table, and a short play on it. A stage is made anew each time it is shown and ends with all that is on it.
/// </summary>
public abstract class TutorialStage : Node
{
    protected TutorialStage() => Place = Place.All();

    /// <summary>What the hostess says. Words between [ and ] are marked.</summary>
    public abstract string Text { get; }

    /// <summary>A sound of the stage.</summary>
    public event Action<string>? Sounded;

    /// <summary>Lays the table, and adds to the timeline what happens on it.</summary>
    public abstract void Play(Timeline sequence);

    /// <summary>What is still to be seen before the next stage.</summary>
    public virtual Timeline? OnNext() => null;

    protected void Sound(string key) => Sounded?.Invoke(key);
}
