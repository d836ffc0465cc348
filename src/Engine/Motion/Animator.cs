namespace Quellin.Engine;

/// <summary>
/// Plays one animation of a thing at a time. A state is a method that starts its motion: <c>wings.Enter(Spread)</c>.
/// The previous motion stops wherever it is, so each motion should be able to start from anywhere.
/// </summary>
public sealed class Animator
{
    Func<Motion>? state;
    Motion? motion;

    public bool Moving => motion is { Ended: false };

    /// <summary>Does nothing if this is the current state.</summary>
    public void Enter(Func<Motion> next)
    {
        if (next != state) Play(next);
    }

    /// <summary>Starts the motion from its beginning, even if it is the current one.</summary>
    public Motion Play(Func<Motion> next)
    {
        motion?.Kill();
        state = next;
        return motion = next();
    }
}
