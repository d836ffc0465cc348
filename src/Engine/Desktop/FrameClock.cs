namespace Quellin.Engine;

/// <summary>Tells how long each frame took. While the computer slept there was none: the stage had a pause.</summary>
public sealed class FrameClock(Stage stage, TimeProvider awake)
{
    const float Ordinary = 1 / 60f;

    static readonly TimeSpan Nap = TimeSpan.FromSeconds(1);

    long start = awake.GetTimestamp(), real = stage.Clock.GetTimestamp();

    /// <summary>Since the frame began.</summary>
    public TimeSpan Elapsed => awake.GetElapsedTime(start);

    /// <summary>Begins a frame, and answers the seconds since the one before it.</summary>
    public float Next()
    {
        var (passed, sleep) = (Elapsed, stage.Clock.GetElapsedTime(real) - Elapsed);
        (start, real) = (awake.GetTimestamp(), stage.Clock.GetTimestamp());
        if (sleep < Nap || stage.Paused) return (float)passed.TotalSeconds;
        stage.Pause(sleep);
        stage.Resume();
        return Ordinary;
    }
}
