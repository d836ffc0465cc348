using Quellin.Engine;

namespace Quellin.Rig;

/// <summary>Runs the frames of a client. Tools replace it to measure them or show them in a window.</summary>
public class FrameRunner
{
    /// <summary>Runs one frame.</summary>
    public virtual void Step(Stage stage, float seconds) => stage.Step(seconds);

    /// <summary>Runs the player's input, which belongs to the next frame.</summary>
    public virtual void Act(Action input) => input();

    /// <summary>The game ends, but may start again.</summary>
    public virtual void Stop() { }
}
