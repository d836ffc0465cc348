using System;

namespace Quellin.Halvex.Analytics;

/// <summary>Passes the program's frames and pauses on to the service while it is started.</summary>
sealed class AutoTrack : IDisposable
{
    static readonly TimeSpan heartBeatPeriod = TimeSpan.FromMinutes(1);

    readonly AnalyticsService service;
    readonly SharedState state;
    TimeSpan? lastHeartBeat;

    public AutoTrack(AnalyticsService service, SharedState state)
    {
        this.service = service;
        this.state = state;
        state.App.Frame += OnFrame;
        state.App.Paused += OnPaused;
        state.App.Resumed += OnResumed;
    }

    public void Dispose()
    {
        state.App.Frame -= OnFrame;
        state.App.Paused -= OnPaused;
        state.App.Resumed -= OnResumed;
    }

    void OnFrame(double seconds)
    {
        service.InternalDoTrackFrameTime(seconds * 1000);
        var now = state.Elapsed;
        if (now - lastHeartBeat <= heartBeatPeriod) return;
        lastHeartBeat = now;
        service.InternalHeartBeat(raiseEvent: true);
    }

    void OnPaused() => service.InternalOnAppPaused();

    void OnResumed() => service.InternalOnAppResumed();
}
