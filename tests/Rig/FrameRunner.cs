using Quellin.Engine;

namespace Quellin.Rig;

/// <summary>How a client's frames run. Tools measure them or show them in a window.</summary>
public class FrameRunner
{
    /// <summary>One frame.</summary>
    public virtual void Step(Stage stage, float seconds) => stage.Step(seconds);

    /// <summary>The player's input, which belongs to the coming frame.</summary>
    public virtual void Act(Action input) => input();

    /// <summary>The game ends; it may start again.</summary>
    public virtual void Stop() { }
}
