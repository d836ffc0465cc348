/*
 * Separates the interface that callers use from the one that the surrounding program implements;
 * EnginePreferences connects them.
 */
namespace Quellin.Halvex.Core;

/// <summary>Small persistent values. They are written by <see cref="Save"/>.</summary>
public interface IPreferences
{
    int GetInt(string key, int defaultVal = 0);
    long GetLong(string key, long defaultVal = 0);
    float GetFloat(string key, float defaultVal = 0);
    string GetString(string key, string defaultVal = "");
    void SetInt(string key, int val);
    void SetLong(string key, long val);
    void SetFloat(string key, float val);
    void SetString(string key, string val);
    bool HasKey(string key);
    void DeleteKey(string key);
    void DeleteAll();
    void Save();
}

/// <summary>The store in which the surrounding program keeps its settings.</summary>
public interface IPreferencesStore
{
    /// <summary>
    /// Must return missing for an absent key, since EnginePreferences passes the caller's default
    /// through it.
    /// </summary>
    int Get(string key, int missing);
    float Get(string key, float missing);
    string Get(string key, string missing);
    void Set(string key, int value);
    /// <summary>
    /// C# would convert a long to float here and lose digits, so long values must be passed as
    /// text.
    /// </summary>
    void Set(string key, float value);
    void Set(string key, string value);
    bool Has(string key);
    void Delete(string key);
    void DeleteAll();
    void Save();
}
