namespace Quellin.Halvex.Core;

public abstract class PreferencesBase : IPreferences
{
    /// <summary>Whether there are changes since the last <see cref="Save"/>.</summary>
    public abstract bool IsChanged { get; }

    public abstract int GetInt(string key, int defaultVal = 0);
    public abstract long GetLong(string key, long defaultVal = 0);
    public abstract float GetFloat(string key, float defaultVal = 0);
    public abstract string GetString(string key, string defaultVal = "");
    public abstract void SetInt(string key, int val);
    public abstract void SetLong(string key, long val);
    public abstract void SetFloat(string key, float val);
    public abstract void SetString(string key, string val);
    public abstract bool HasKey(string key);
    public abstract void DeleteKey(string key);
    public abstract void DeleteAll();
    public abstract void Save();

    /// <summary>Has the precision of a float, for stores without doubles.</summary>
    public virtual double GetDouble(string key, double defaultVal = 0)
    {
        Log<PreferencesBase>.Warn("{0}: please implement GetDouble(string key, double defaultVal) method.", GetType().FullName);
        return GetFloat(key, (float)defaultVal);
    }

    public virtual void SetDouble(string key, double val)
    {
        Log<PreferencesBase>.Warn("{0}: please implement SetDouble(string key, double val) method.", GetType().FullName);
        SetFloat(key, (float)val);
    }
}
