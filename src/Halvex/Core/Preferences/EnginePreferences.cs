/*
 * Adapts an IPreferencesStore, which knows only int, float and string, to the wider set of types
 * in PreferencesBase. Long and double travel as culture-independent text. Reads with a rejected
 * key return the default, writes with one do nothing, and changes are tracked until Save.
 */
using System;
using System.Globalization;

namespace Quellin.Halvex.Core;

/// <summary>Uses the program's own store. It doesn't support long numbers, so they are stored as strings.</summary>
public sealed class EnginePreferences(IPreferencesStore store) : PreferencesBase
{
    /// <summary>
    /// Set by any accepted write or deletion, even if the stored value stays the same.
    /// </summary>
    bool mIsChanged;

    public override bool IsChanged => mIsChanged;

    public override int GetInt(string key, int defaultVal = 0) => IsKey(key) ? store.Get(key, defaultVal) : defaultVal;
    public override float GetFloat(string key, float defaultVal = 0) => IsKey(key) ? store.Get(key, defaultVal) : defaultVal;
    public override string GetString(string key, string defaultVal = "") => IsKey(key) ? store.Get(key, defaultVal) : defaultVal;

    public override long GetLong(string key, long defaultVal = 0)
    {
        if (!IsKey(key)) return defaultVal;
        // The default is passed as text too, so a missing key takes the same path: 7 becomes "7"
        // and is parsed back to 7.
        try { return long.Parse(store.Get(key, Text(defaultVal)), CultureInfo.InvariantCulture); }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            Log<EnginePreferences>.Error($"FormatException: {e.Message}. Stack trace: {e.StackTrace}");
            return defaultVal;
        }
    }

    /// <summary>
    /// Unlike GetLong, this returns the default for unreadable text without logging it.
    /// </summary>
    public override double GetDouble(string key, double defaultVal = 0) =>
        IsKey(key) && double.TryParse(store.Get(key, ""), CultureInfo.InvariantCulture, out var value) ? value : defaultVal;

    public override void SetInt(string key, int val) => Change(key, () => store.Set(key, val));
    public override void SetFloat(string key, float val) => Change(key, () => store.Set(key, val));
    public override void SetString(string key, string val) => Change(key, () => store.Set(key, val));
    public override void SetLong(string key, long val) => SetString(key, Text(val));
    /// <summary>
    /// "R" keeps enough digits to read back the same double.
    /// </summary>
    public override void SetDouble(string key, double val) => SetString(key, val.ToString("R", CultureInfo.InvariantCulture));

    public override bool HasKey(string key) => IsKey(key) && store.Has(key);
    public override void DeleteKey(string key) => Change(key, () => store.Delete(key));

    public override void DeleteAll()
    {
        store.DeleteAll();
        mIsChanged = true;
    }

    public override void Save()
    {
        // Saving comes first, so that the changes still count as unsaved if the store throws.
        store.Save();
        mIsChanged = false;
    }

    static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    static bool IsKey(string key) => Preconditions.NotNullOrEmpty(key);

    void Change(string key, Action change)
    {
        if (!IsKey(key)) return;
        change();
        mIsChanged = true;
    }
}
