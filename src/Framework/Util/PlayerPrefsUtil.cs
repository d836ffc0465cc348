/*
 * Maps bool to the numbers 1 and 0, and long, DateTime and enum values to strings, as extension
 * methods of Preferences. A getter must be paired with the setter of the same type, because the
 * stored form doesn't tell which one wrote it.
 */
using System.Globalization;
using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Stores further types in the preferences, which support only numbers and strings.</summary>
public static class PlayerPrefsUtil
{
    public static void SetBool(this Preferences preferences, string key, bool state) => preferences.Set(key, state ? 1 : 0);

    /// <summary>
    /// Only a stored 1 is true; another number, such as 2, gives false even if the default is true.
    /// </summary>
    public static bool GetBool(this Preferences preferences, string key, bool defaultValue) => preferences.Get(key, defaultValue ? 1 : 0) == 1;

    /// <summary>
    /// Stored as text, because an int can't hold the full range and a float would lose digits.
    /// </summary>
    public static void SetLong(this Preferences preferences, string key, long value) => preferences.Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static long GetLong(this Preferences preferences, string key, long defaultValue) =>
        long.TryParse(preferences.Get(key, ""), CultureInfo.InvariantCulture, out long value) ? value : defaultValue;

    /// <summary>
    /// ToBinary keeps the kind along with the ticks, so a UTC time is read back as UTC.
    /// </summary>
    public static void SetDateTime(this Preferences preferences, string key, DateTime time) => preferences.SetLong(key, time.ToBinary());

    /// <summary>Returns <see cref="DateTime.MinValue"/> if there is no value.</summary>
    public static DateTime GetDateTime(this Preferences preferences, string key) => DateTime.FromBinary(preferences.GetLong(key, 0));

    /// <summary>Stores the name, so that the order of the enum can change.</summary>
    public static void SetEnum<T>(this Preferences preferences, string key, T value) where T : struct, Enum => preferences.Set(key, value.ToString());

    /// <summary>
    /// TryParse also accepts digits, so without the IsDefined check a text such as "99" would pass
    /// as a value that the enum doesn't have.
    /// </summary>
    public static T GetEnum<T>(this Preferences preferences, string key, T defaultValue) where T : struct, Enum =>
        Enum.TryParse(preferences.Get(key, ""), out T value) && Enum.IsDefined(value) ? value : defaultValue;

    /// <summary>
    /// A missing key counts as 0: a first call with 5 stores and returns 5, a second with -2 stores
    /// and returns 3.
    /// </summary>
    public static int IncrementInt(this Preferences preferences, string key, int by)
    {
        int sum = preferences.Get(key, 0) + by;
        preferences.Set(key, sum);
        return sum;
    }
}
