/*
 * Keeps the library's texts, flags and times in the program's key-value store. Key turns a short
 * name into a full key ending in the app's id, so that several apps can share a store. The setters
 * and Delete don't call Save, so the caller has to.
 */
using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>The library's values in the program's preferences. Times are stored as whole seconds since 1970, null as 0.</summary>
sealed class AnalyticsPreferences(IPreferences preferences, string appId)
{
    /// <summary>
    /// These texts are part of the stored keys: changing one loses touch with the values already
    /// saved.
    /// </summary>
    public const string Installed = "installed", FirstStart = "installed_utc_timestamp", PreviousStart = "previous_start_utc_timestamp",
        PreviousActive = "previous_active_utc_timestamp", PreviousEnd = "previous_end_utc_timestamp", PreviousSessionId = "previous_session_id",
        PreviousCredentials = "previous_session_credentials", Language = "language_utc_timestamp", Demographic = "demographic", Notification = "notification";

    public static readonly DateTime NoTime = new(0, DateTimeKind.Utc);

    public string GetText(string name) => preferences.GetString(Key(name));
    public void Set(string name, string text) => preferences.SetString(Key(name), text);

    public bool GetFlag(string name) => preferences.GetInt(Key(name)) != 0;
    public void SetFlag(string name) => preferences.SetInt(Key(name), 1);

    /// <summary>
    /// A stored 86400 becomes 2 January 1970, 00:00 UTC. As 0 means no time, 1970's very first
    /// second can't be stored.
    /// </summary>
    public DateTime GetTime(string name) => preferences.GetInt(Key(name)) is var seconds and not 0 ? DateTime.UnixEpoch.AddSeconds(seconds) : NoTime;
    public void Set(string name, DateTime time) => preferences.SetInt(Key(name), time == NoTime ? 0 : (int)TimeUtil.DateTimeToTimestamp(time));

    public void Delete(params ReadOnlySpan<string> names)
    {
        foreach (string name in names) preferences.DeleteKey(Key(name));
    }

    public void Save() => preferences.Save();

    string Key(string name) => $"Halvex_Metrics_Analytics_{name}_{appId}";
}
