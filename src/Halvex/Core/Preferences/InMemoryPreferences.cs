using System.Collections.Generic;

namespace Quellin.Halvex.Core;

/// <summary>Preferences that aren't persistent. A value can only be read with the type with which it was set.</summary>
public sealed class InMemoryPreferences : PreferencesBase
{
    readonly Dictionary<string, object> values = [];
    bool isChanged;

    public override bool IsChanged => isChanged;

    public override int GetInt(string key, int defaultVal = 0) => Get(key, defaultVal);
    public override long GetLong(string key, long defaultVal = 0) => Get(key, defaultVal);
    public override float GetFloat(string key, float defaultVal = 0) => Get(key, defaultVal);
    public override double GetDouble(string key, double defaultVal = 0) => Get(key, defaultVal);
    public override string GetString(string key, string defaultVal = "") => Get(key, defaultVal);
    public override void SetInt(string key, int val) => Set(key, val);
    public override void SetLong(string key, long val) => Set(key, val);
    public override void SetFloat(string key, float val) => Set(key, val);
    public override void SetDouble(string key, double val) => Set(key, val);
    public override void SetString(string key, string val) => Set(key, val);

    public override bool HasKey(string key) => values.ContainsKey(key);

    public override void DeleteKey(string key)
    {
        values.Remove(key);
        isChanged = true;
    }

    public override void DeleteAll()
    {
        values.Clear();
        isChanged = true;
    }

    public override void Save() => isChanged = false;

    T Get<T>(string key, T missing) => values.GetValueOrDefault(key) is T value ? value : missing;

    void Set(string key, object value)
    {
        values[key] = value;
        isChanged = true;
    }
}
