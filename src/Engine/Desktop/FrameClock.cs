namespace Quellin.Engine;

/// <summary>Measures how long each frame took. If the computer was asleep in between, the stage is paused for that time.</summary>
public sealed class FrameClock(Stage stage, TimeProvider awake)
{
    const float UsualFrame = 1 / 60f;

    static readonly TimeSpan ShortestSleep = TimeSpan.FromSeconds(1);

    long start = awake.GetTimestamp(), real = stage.Clock.GetTimestamp();

    /// <summary>The time since the current frame began.</summary>
    public TimeSpan Elapsed => awake.GetElapsedTime(start);

    /// <summary>Begins a frame.</summary>
    /// <returns>The seconds since the previous frame.</returns>
    public float Next()
    {
        var passed = Elapsed;
        var sleep = stage.Clock.GetElapsedTime(real) - passed;
        start = awake.GetTimestamp();
        real = stage.Clock.GetTimestamp();
        if (sleep < ShortestSleep || stage.Paused) return (float)passed.TotalSeconds;
        stage.Pause(sleep);
        stage.Resume();
        return UsualFrame;
    }
}
