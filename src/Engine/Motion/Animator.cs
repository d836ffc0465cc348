namespace Quellin.Engine;

/// <summary>
/// Plays one state of a thing at a time. A state is a method that makes its motion: <c>wings.Enter(Spread)</c>.
/// The motion before it ends where it is, so each should start from anywhere.
/// </summary>
public sealed class Animator
{
    Func<Motion>? state;
    Motion? motion;

    public bool Moving => motion is { Ended: false };

    /// <summary>To be in the same state again changes nothing.</summary>
    public void Enter(Func<Motion> next)
    {
        if (next != state) Play(next);
    }

    /// <summary>From its beginning, also if it is the same again. The motion tells how long it takes.</summary>
    public Motion Play(Func<Motion> next)
    {
        motion?.Kill();
        state = next;
        return motion = next();
    }
}
