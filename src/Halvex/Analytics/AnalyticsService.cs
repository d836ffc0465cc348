using System;
using System.Runtime.CompilerServices;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Analytics;

/// <summary>
/// Reports what happens to the program and its player. All operations return whether they succeeded, and never throw.
/// </summary>
public sealed partial class AnalyticsService : IDisposable
{
    readonly SharedState state;
    readonly AnalyticsHooks hooks;
    readonly AnalyticsSampler sampler;
    readonly AnalyticsTelemetry telemetry;
    readonly Sessions sessions;
    readonly UserFacts userFacts;
    readonly FrameTimes frameTimes;
    readonly LoadTimer load;
    AutoTrack? autoTrack;
    bool isPaused, isInteractive, wasInteractive, wasResumed, disposed;
    DateTime pausedAt, resumedAt;

    internal AnalyticsService(SharedState state, AnalyticsHooks hooks, AnalyticsSampler sampler, AnalyticsTelemetry telemetry)
    {
        this.state = state;
        this.hooks = hooks;
        this.sampler = sampler;
        this.telemetry = telemetry;
        sessions = new(state);
        userFacts = new(state);
        frameTimes = new(state);
        load = new(state);
        state.Settings.UserAcquisitionAdapter?.Bind(hooks, telemetry);
        if (state.Settings.WasAlreadyInstalled) state.Preferences.SetFlag(AnalyticsPreferences.Installed);
    }

    /// <summary>Empty if there is no session.</summary>
    public string SessionId => state.SessionId ?? "";

    /// <summary>Whether a user has signed in since the program started.</summary>
    public bool IsAuthenticated { get; private set; }

    /// <inheritdoc cref="AnalyticsSettings.LogServiceFacade"/>
    public LogFacadeBase? LogServiceWrapper { get => state.Settings.LogServiceFacade; set => state.Settings.LogServiceFacade = value; }

    public bool OnAppStarted()
    {
        bool canStart = Operation.IsAlive<AnalyticsService>(disposed, nameof(OnAppStarted))
            & Preconditions.False(state.HasStarted, "OnAppStarted() has been called twice.");
        return canStart && Operation.Try<AnalyticsService>(nameof(OnAppStarted), () =>
        {
            state.HasStarted = true;
            resumedAt = state.UtcNow;
            if (state.Preferences.GetTime(AnalyticsPreferences.FirstStart) == AnalyticsPreferences.NoTime)
                state.Preferences.Set(AnalyticsPreferences.FirstStart, state.UtcNow);
            sessions.Restore();
            frameTimes.Restart();
            telemetry.BeginProcessing();
            load.Start("cold_boot", state.Settings.ColdStartLoadTime);
            autoTrack = new(this, state);
            hooks.RaiseAppStarted();
        });
    }

    public bool OnAppShutdown() => Do("", () =>
    {
        sessions.End(state.UtcNow, isNormal: true);
        sessions.Forget();
        state.Preferences.Save();
        state.HasStarted = false;
        state.SessionId = null;
        autoTrack?.Dispose();
        hooks.RaiseAppShutdown();
    });

    /// <summary>Each sign-in after the first starts a new session; the first does so only if another user has played before.</summary>
    /// <param name="force">Repeats facts about the user and his device that were reported recently.</param>
    public bool OnUserAuthenticated(Snid snid, bool force = true)
    {
        bool isDone = Do($"'{snid}'", () =>
        {
            bool isSomebodyElse = sessions.Owner is { } owner && owner.Hvid != state.Track.ServiceClient.Session!.Hvid.Value;
            if (IsAuthenticated || isSomebodyElse) sessions.Renew(isOffline: false);
            IsAuthenticated = true;
            userFacts.ReportAll(snid, wasInteractive, force);
            hooks.RaiseUserAuthenticated(snid);
        });
        if (state.HasStarted) Operation.Try<AnalyticsService>(nameof(OnUserAuthenticated), sessions.KeepOwner);
        return isDone;
    }

    public bool OnRenewSession(bool isOffline) => Do($"'{isOffline}'", () =>
    {
        sessions.Renew(isOffline);
        hooks.RaiseRenewSession(isOffline);
    }, Preconditions.True(IsAuthenticated, "OnRenewSession() has been called without calling OnUserAuthenticated() first."));

    /// <summary>Sets how the end of the session will be reported.</summary>
    public bool SetOfflineStatus(bool isOffline) => Do($"'{isOffline}'", () => state.IsOffline = isOffline);

    /// <summary>The player can use the program now.</summary>
    /// <param name="userData">Added to all measurements until the next call.</param>
    public bool OnStartInteractive(string? userData = null)
    {
        if (isInteractive && !wasResumed)
        {
            string last = isPaused ? "PausedApp" : "StartedInteractive";
            Log<AnalyticsService>.Info("OnStartInteractive() has been called but the application is already interactive. Last state is {0}.", last);
            return false;
        }
        return Do($"{userData}", () =>
        {
            state.CurrentUserData = userData ?? "";
            if (load.Stop() is var (name, seconds)) ReportLoad(name, seconds, userData);
            if (!wasInteractive) sessions.BecomeActive();
            isInteractive = true;
            wasInteractive = true;
            wasResumed = false;
            userFacts.ReportVisit(wasInteractive, force: false);
            hooks.RaiseStartInteractive(state.CurrentUserData);
        });
    }

    /// <summary>The player has to wait.</summary>
    public bool OnStopInteractive() => Do("", () =>
    {
        load.Start("phase_transition");
        isInteractive = false;
        wasResumed = false;
        hooks.RaiseStopInteractive();
    }, Preconditions.True(isInteractive, "OnStopInteractive() has been called, but OnStartInteractive() was not called."));

    /// <summary>Can be called before the start.</summary>
    public bool OnCrash(string? crashInfo)
    {
        string info = string.IsNullOrEmpty(crashInfo) ? "None" : crashInfo;
        return Operation.IsAlive<AnalyticsService>(disposed, nameof(OnCrash)) && Operation.Try<AnalyticsService>(nameof(OnCrash), () =>
        {
            Log<AnalyticsService>.Trace("Analytics Service: OnCrash('{0}')", info);
            ReportCrash(info, sessions.Started == default ? 0 : (state.UtcNow - sessions.Started).TotalSeconds);
            sessions.KeepAlive(save: true);
            hooks.RaiseCrash(info);
        });
    }

    public void Dispose()
    {
        if (disposed) return;
        disposed = true;
        state.Settings.UserAcquisitionAdapter?.Unbind(hooks);
        autoTrack?.Dispose();
    }

    internal bool InternalOnAppPaused()
    {
        if (isPaused)
        {
            Log<AnalyticsService>.Debug("OnAppPaused() has been called twice.");
            return false;
        }
        return Do("", () =>
        {
            isPaused = true;
            wasResumed = false;
            pausedAt = state.UtcNow;
            load.Pause();
            telemetry.OnAppPaused();
            sessions.KeepAlive(save: true);
            CountSwitch("backgrounded", "background", pausedAt - resumedAt);
            hooks.RaiseAppPaused();
            state.Track.SendImmediately();
        });
    }

    internal bool InternalOnAppResumed()
    {
        if (!isPaused)
        {
            Log<AnalyticsService>.Debug("OnAppResumed() has been called, but OnAppPaused() was not called.");
            return false;
        }
        return Do("", () =>
        {
            isPaused = false;
            wasResumed = true;
            resumedAt = state.UtcNow;
            CountSwitch("foregrounded", "warm_start", resumedAt - pausedAt);
            load.Resume();
            telemetry.OnAppResumed();
            if (resumedAt - pausedAt >= state.Settings.NewSessionAfterInactivityTimeSpan)
            {
                sessions.End(pausedAt, isNormal: false);
                sessions.Start("warm_start", resumedAt);
            }
            sessions.KeepAlive(save: true);
            userFacts.ReportVisit(wasInteractive, force: false);
            hooks.RaiseAppResumed();
        });
    }

    /// <summary>Called in each frame, so it allocates nothing.</summary>
    internal bool InternalDoTrackFrameTime(double frameTimeInMs)
    {
        if (!state.HasStarted || !(frameTimeInMs >= 0))
            return Preconditions.True(state.HasStarted, "mSharedState.HasStarted") & Preconditions.True(frameTimeInMs >= 0, "Passed frame time is negative.");
        if (state.Settings.MaxFrameTimeStored == 0) return true;
        try
        {
            var (phase, userData) = (state.CurrentGamePhase, state.CurrentUserData);
            if (sampler.ShouldTrackFrameTime(phase, userData)) frameTimes.Add(phase, userData, frameTimeInMs);
            hooks.RaiseTrackFrameTime(new(phase, userData, frameTimeInMs));
            return InternalHeartBeat();
        }
        catch (Exception e)
        {
            Log<AnalyticsService>.Error(e, "InternalDoTrackFrameTime() failed");
            return false;
        }
    }

    /// <inheritdoc cref="InternalDoTrackFrameTime"/>
    internal bool InternalHeartBeat(bool raiseEvent = false)
    {
        try
        {
            sessions.KeepAliveIfDue();
            telemetry.OnHeartBeat();
            if (raiseEvent) hooks.RaiseHeartBeat();
            return true;
        }
        catch (Exception e)
        {
            Log<AnalyticsService>.Error(e, "InternalHeartBeat() failed");
            return false;
        }
    }

    void CountSwitch(string kingdom, string phylum, TimeSpan before) =>
        state.Track.LogCount("session", (int)before.TotalSeconds, new(kingdom, phylum), state.SessionId);

    void ReportLoad(string name, double seconds, string? userData)
    {
        if (state.Settings.LogServiceFacade is { } log)
        {
            var builder = state.Fill(new LogLoadTimeBuilder { Category = name });
            builder.LoadTime = seconds;
            log.LogLoadTime(builder);
            return;
        }
        var taxonomy = new Taxonomy("load_time", "load_screen", "total_time", name, state.Settings.AppVersion);
        state.Track.LogCount("performance", (int)Math.Round(seconds), taxonomy, userData);
    }

    void ReportCrash(string info, double sessionSeconds)
    {
        if (state.Settings.LogServiceFacade is { } log)
        {
            var builder = state.Fill(new LogCrashBuilder { Category = "crash" });
            builder.CrashInfo = info;
            builder.SessionDuration = sessionSeconds;
            log.LogCrash(builder);
            return;
        }
        state.Track.LogCount("crash", (int)sessionSeconds, new("error", Genus: state.Settings.AppVersion), info);
    }

    /// <summary>The common frame of all operations.</summary>
    /// <param name="arguments">For the log.</param>
    bool Do(string arguments, Action work, bool isValid = true, [CallerMemberName] string operation = "")
    {
        bool isReady = Operation.IsAlive<AnalyticsService>(disposed, operation) & state.CheckStarted(operation);
        if (!isReady || !isValid) return false;
        Log<AnalyticsService>.Trace("Analytics Service: {0}({1})", operation, arguments);
        return Operation.Try<AnalyticsService>(operation, () =>
        {
            work();
            if (state.HasStarted) InternalHeartBeat();
        });
    }
}
