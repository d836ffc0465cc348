/*
 * Adapts Preferences to IPreferencesStore by passing each call on unchanged, without a cache or a
 * prefix for the keys. The library and the game therefore share one set of keys, and equal keys
 * mean the same value.
 */
using Quellin.Engine;
using Quellin.Halvex.Core;

namespace Quellin.Framework;

/// <summary>Lets the Halvex library store its values in the game's preferences.</summary>
public sealed class PreferencesStore(Preferences preferences) : IPreferencesStore
{
    public int Get(string key, int missing) => preferences.Get(key, missing);
    public float Get(string key, float missing) => preferences.Get(key, missing);
    public string Get(string key, string missing) => preferences.Get(key, missing);
    public void Set(string key, int value) => preferences.Set(key, value);
    public void Set(string key, float value) => preferences.Set(key, value);
    public void Set(string key, string value) => preferences.Set(key, value);
    public bool Has(string key) => preferences.Has(key);
    public void Delete(string key) => preferences.Delete(key);
    /// <summary>
    /// This isn't limited to the library's keys: the values that the game stored in the same
    /// preferences go too.
    /// </summary>
    public void DeleteAll() => preferences.DeleteAll();
    public void Save() => preferences.Save();
}
