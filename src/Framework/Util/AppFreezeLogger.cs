using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Logs frames that took so long that players must have noticed.</summary>
public sealed class AppFreezeLogger
{
    const double Threshold = 5; // seconds

    readonly TimeProvider clock;
    readonly IKeltraLogger logger;
    long lastUpdateTime; // 0 after a pause, which doesn't count

    public AppFreezeLogger(Stage stage, IRoutineRunner runner, IKeltraLogger logger)
    {
        clock = stage.Clock;
        this.logger = logger;
        stage.FrameStarted += CheckFrameTime;
        runner.OnPause += Reset;
        runner.OnResume += Reset;
    }

    void CheckFrameTime()
    {
        long now = clock.GetTimestamp();
        double seconds = lastUpdateTime == 0 ? 0 : clock.GetElapsedTime(lastUpdateTime, now).TotalSeconds;
        if (seconds > Threshold) logger.W($"App freeze duration : {seconds} seconds.");
        lastUpdateTime = now;
    }

    void Reset() => lastUpdateTime = 0;
}
