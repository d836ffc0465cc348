using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Reports frames that took so long that players must have noticed.</summary>
public sealed class AppFreezeLogger
{
    const double Threshold = 5; // seconds

    readonly TimeProvider clock;
    readonly IKeltraLogger logger;
    long lastUpdateTime; // 0 after a pause: that isn't a frame

    public AppFreezeLogger(Stage stage, IRoutineRunner runner, IKeltraLogger logger)
    {
        (clock, this.logger) = (stage.Clock, logger);
        stage.FrameStarted += Look;
        runner.OnPause += Forget;
        runner.OnResume += Forget;
    }

    void Look()
    {
        long now = clock.GetTimestamp();
        double seconds = lastUpdateTime == 0 ? 0 : clock.GetElapsedTime(lastUpdateTime, now).TotalSeconds;
        if (seconds > Threshold) logger.W($"App freeze duration : {seconds} seconds.");
        lastUpdateTime = now;
    }

    void Forget() => lastUpdateTime = 0;
}
