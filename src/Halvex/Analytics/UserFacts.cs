/*
 * Sends facts about the installation, visit, language, device and the like to the tracking
 * service. ReportAll runs the reports in order and decides which are due; ReportVisit applies its
 * own interval and can be called alone. The install flag and the times of the language,
 * demographic and notification reports are kept in the preferences, written by callbacks that run
 * on success, so a failed report is due again at the next call. The visit time and the device flag
 * live only in this object.
 */
using System;
using Quellin.Halvex.Services;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Analytics;

/// <summary>The reports about the user and his device at each sign-in.</summary>
sealed class UserFacts(SharedState state)
{
    const string ClientVersion = "0.9.20";

    readonly AnalyticsSettings settings = state.Settings;
    readonly AnalyticsPreferences preferences = state.Preferences;
    /// <summary>
    /// Starts at the year 1, so the first visit that this object sees is far beyond the interval
    /// and is reported.
    /// </summary>
    DateTime lastVisit;
    bool isDeviceReported;

    /// <param name="wasActive">Whether the player has done something since the program started.</param>
    /// <param name="force">Repeats facts that were reported recently.</param>
    public void ReportAll(Snid snid, bool wasActive, bool force)
    {
        ReportInstallation(snid);
        ReportVisit(wasActive, force);
        if (force || IsDue(AnalyticsPreferences.Language, settings.BetweenLanguageLogTimeSpan)) ReportLanguage();
        if (force || IsDue(AnalyticsPreferences.Demographic, settings.BetweenDemographicLogTimeSpan)) ReportDemographic();
        if (force || !isDeviceReported) ReportDevice();
        if (force || IsDue(AnalyticsPreferences.Notification, settings.BetweenNotificationLogTimeSpan)) ReportNotifications();
        // Identifiers and screen are sent at each call, whatever force says.
        ReportIdentifiers();
        ReportScreen();
    }

    /// <inheritdoc cref="ReportAll"/>
    public void ReportVisit(bool wasActive, bool force)
    {
        var now = state.UtcNow;
        // The absolute difference is compared, so after the clock was set back by more than the
        // interval, a visit is due at once instead of waiting for the clock to catch up.
        if (!force && (now - lastVisit).Duration() < settings.BetweenVisitLogTimeSpan) return;
        state.Track.LogVisit("", wasActive, settings.AppVersion);
        lastVisit = now;
    }

    void ReportInstallation(Snid snid)
    {
        // Not even force repeats this report once the flag is set.
        if (preferences.GetFlag(AnalyticsPreferences.Installed)) return;
        var firstStart = preferences.GetTime(AnalyticsPreferences.FirstStart);
        // NoTime marks a first start that isn't known, and the tracker gets null instead of it.
        state.Track.LogInstall($"{snid}", firstStart == AnalyticsPreferences.NoTime ? null : firstStart,
            () => preferences.SetFlag(AnalyticsPreferences.Installed));
    }

    void ReportLanguage() => state.Track.LogLanguage(DeviceInfo.LocaleCode, false, new("os_locale"), Keep(AnalyticsPreferences.Language));

    void ReportDemographic() => state.Track.LogDemographic(settings.Demographic, Keep(AnalyticsPreferences.Demographic));

    void ReportDevice()
    {
        Count("sku", new(settings.AppVersion, DeviceInfo.OperatingSystem, state.DeviceModel, state.CarrierName, DeviceInfo.ConnectionType));
        // Set without waiting for success, unlike the stored times, so a new object reports the
        // device again but this one does so only if forced.
        isDeviceReported = true;
    }

    void ReportNotifications()
    {
        string remote = Describe(DeviceInfo.AreRemoteNotificationsEnabled, "enabled", "disabled");
        string displayed = Describe(DeviceInfo.AreNotificationsDisplayed, "displayed", "hidden");
        Count("notification", new("game", "push_notif", "all", remote, displayed), Keep(AnalyticsPreferences.Notification));
    }

    void ReportIdentifiers()
    {
        // The answers are swapped because the question is reversed: enabled tracking means that it
        // is not limited. An undetermined state gives "unknown".
        string isTrackingLimited = Describe(DeviceInfo.IsAdTrackingEnabled, "false", "true");
        ReportIdentifier("Android_id", DeviceInfo.AndroidId);
        ReportIdentifier("Google_aid", DeviceInfo.GoogleAdvertisingId);

        void ReportIdentifier(string category, string identifier) => state.Track.LogAssociate("unique_device_identifier", identifier,
            new(isTrackingLimited, ClientVersion, $"{settings.Environment}", category, "Client"));
    }

    void ReportScreen()
    {
        // A screen of 1080 by 2400 becomes "1080*2400", and a density of 420.6 is cut to "420".
        state.Track.LogAssociate("screen_details", "",
            new(Class: $"{DeviceInfo.ScreenWidth}*{DeviceInfo.ScreenHeight}", Family: $"{(int)DeviceInfo.ScreenDpi}"));
        Count("device_name", new(Genus: DeviceInfo.DeviceName));
    }

    void Count(string counter, Taxonomy taxonomy, Action? onSuccess = null) => state.Track.LogCount(counter, 1, taxonomy, state.SessionId, onSuccess);

    /// <param name="name">The preference with the time of the last successful report.</param>
    bool IsDue(string name, TimeSpan interval) => (state.UtcNow - preferences.GetTime(name)).Duration() >= interval;

    /// <summary>Returns an action that stores the time of a successful report.</summary>
    Action Keep(string name)
    {
        // Read when the report is sent, not when it succeeds, so the interval runs from the
        // sending.
        var now = state.UtcNow;
        return () => preferences.Set(name, now);
    }

    static string Describe(TriState fact, string yes, string no) => fact switch
    {
        TriState.True => yes,
        TriState.False => no,
        _ => "unknown"
    };
}
