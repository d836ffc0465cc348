using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Analytics;

/// <summary>
/// A session survives short pauses, even if the program was killed: the last time at which it was alive is
/// stored, and the next start continues it or ends it at that time.
/// </summary>
sealed class Sessions(SharedState state)
{
    readonly AnalyticsPreferences preferences = state.Preferences;
    DateTime start, active, lastAlive;

    public DateTime Started => start;

    /// <summary>The user of the session according to the preferences; null if nobody was signed in.</summary>
    public SessionCredentialData? Owner =>
        preferences.GetText(AnalyticsPreferences.PreviousCredentials) is { Length: > 0 } text ? SessionCredentialData.Parse(text, Protector) : null;

    TokenProtector Protector => state.Track.ServiceClient.Settings!.TokenProtector;

    /// <summary>Continues the session of the last run if it was alive recently, otherwise starts a new one.</summary>
    public void Restore()
    {
        var now = state.UtcNow;
        if (!GoesOn(now)) Start("cold_start", now);
        KeepAlive(save: true);
    }

    public void Start(string reason, DateTime now)
    {
        start = now;
        active = AnalyticsPreferences.NoTime;
        state.SessionId = $"{Guid.NewGuid()}";
        state.Track.LogCount("session", 1, new("started", reason), state.SessionId);
        KeepOwner();
    }

    /// <param name="isNormal">The program was closed or the user has changed. False if the session just stopped.</param>
    public void End(DateTime end, bool isNormal) => End(start, active, end, state.SessionId, isNormal);

    /// <summary>Ends the session and starts another one, in which the player counts as active at once.</summary>
    public void Renew(bool isOffline)
    {
        var now = state.UtcNow;
        End(now, isNormal: true);
        state.IsOffline = isOffline;
        Start("warm_start", now);
        active = now;
        KeepAlive(save: true);
    }

    public void BecomeActive()
    {
        if (active == AnalyticsPreferences.NoTime) active = state.UtcNow;
    }

    public void KeepAlive(bool save)
    {
        lastAlive = state.UtcNow;
        preferences.Set(AnalyticsPreferences.PreviousStart, start);
        preferences.Set(AnalyticsPreferences.PreviousActive, active);
        preferences.Set(AnalyticsPreferences.PreviousEnd, lastAlive);
        preferences.Set(AnalyticsPreferences.PreviousSessionId, state.SessionId ?? "");
        if (save) preferences.Save();
    }

    /// <summary>Called in each frame.</summary>
    public void KeepAliveIfDue()
    {
        var silence = state.UtcNow - lastAlive;
        if (silence >= state.Settings.AutoSaveEndSessionAfterTimeSpan || silence < TimeSpan.Zero) KeepAlive(save: false);
    }

    /// <summary>Deletes the stored session, so that the next run starts a new one.</summary>
    public void Forget() => preferences.Delete(
        AnalyticsPreferences.PreviousStart, AnalyticsPreferences.PreviousActive, AnalyticsPreferences.PreviousEnd, AnalyticsPreferences.PreviousSessionId);

    /// <summary>Stores the current user, so that the end of the session is reported for him even if somebody else plays then.</summary>
    public void KeepOwner()
    {
        if (state.Track.ServiceClient.Session is not { } session) return;
        var owner = new SessionCredentialData(session.Hvid.Value, session.Token, session.Snuid.Text);
        preferences.Set(AnalyticsPreferences.PreviousCredentials, owner.Serialize(Protector));
        preferences.Save();
    }

    bool GoesOn(DateTime now)
    {
        var end = preferences.GetTime(AnalyticsPreferences.PreviousEnd);
        if (end == AnalyticsPreferences.NoTime) return false;
        start = preferences.GetTime(AnalyticsPreferences.PreviousStart);
        active = preferences.GetTime(AnalyticsPreferences.PreviousActive);
        string id = preferences.GetText(AnalyticsPreferences.PreviousSessionId);
        Forget();
        if (id == "") return false;
        bool isWhole = start != AnalyticsPreferences.NoTime && start < end && end <= now;
        if (isWhole && end + state.Settings.NewSessionAfterInactivityTimeSpan > now)
        {
            state.SessionId = id;
            return true;
        }
        End(start, active, end, id, isNormal: false);
        return false;
    }

    void End(DateTime start, DateTime active, DateTime end, string? id, bool isNormal)
    {
        bool isWhole = Preconditions.True(start != AnalyticsPreferences.NoTime, "startSessionUtc != ZeroUtcValue")
            & Preconditions.True(end != AnalyticsPreferences.NoTime, "endSessionUtc != ZeroUtcValue")
            & Preconditions.True(start <= end, "startSessionUtc <= endSessionUtc")
            & Preconditions.True(active <= end, "activeSessionUtc <= endSessionUtc");
        if (!isWhole) return;
        var owner = Owner;
        var mode = new Taxonomy(state.IsOffline ? "offline" : "online");
        int seconds = (int)(end - start).TotalSeconds;
        state.Track.LogCount("session", seconds, new("ended", isNormal ? "cold_close" : "background"), id, overrideFromTime: end, sessionOverride: owner);
        state.Track.LogSession(start, end, active == AnalyticsPreferences.NoTime ? null : active, mode, id, owner);
        preferences.Delete(AnalyticsPreferences.PreviousCredentials);
    }
}
