/*
 * Typed access to dictionaries and lists from parsed JSON, where a number may have another type
 * than the caller wants. The lenient number and bool readers go through GetNullable, which turns a
 * missing, null or unconvertible value into null, and the reader then applies its default. Their
 * OrThrow counterparts go through ConvertOrThrow and let the failure reach the caller. Both
 * convert with To in the invariant culture, so that the result doesn't depend on the system's
 * settings.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Content = System.Collections.Generic.IDictionary<string, object?>;

namespace Quellin.Halvex.Core;

// Methods for parsed JSON. By default they return a default value if something is missing or has another type; those that end in OrThrow throw.
public static partial class CollectionsUtil
{
    /// <summary>
    /// The types that ConvertValue converts with To; for others it only tests the type.
    /// </summary>
    static readonly HashSet<Type> convertible = [typeof(int), typeof(long), typeof(bool), typeof(double), typeof(float), typeof(string)];

    /// <summary>
    /// A key that is present with a null value is treated like a missing one.
    /// </summary>
    public static object? GetObject(this Content dict, string key, object? defaultValue = null) =>
        Preconditions.NotNull(key, "key") && dict.TryGetValue(key, out var value) && value != null ? value : defaultValue;

    /// <summary>
    /// Tests the type without converting: a long 5 read as an int gives the default.
    /// </summary>
    public static T? GetOrDefault<T>(this Content dict, string key, T? defaultValue = default) => dict.GetObject(key) is T value ? value : defaultValue;

    public static long GetLong(this Content dict, string key, long defaultValue = 0) => dict.GetNullable<long>(key) ?? defaultValue;
    /// <summary>
    /// A number beyond the range of int, such as 3000000000, overflows in the conversion and gives
    /// the default, not a truncated value.
    /// </summary>
    public static int GetInt(this Content dict, string key, int defaultValue = 0) => dict.GetNullable<int>(key) ?? defaultValue;
    public static double GetDouble(this Content dict, string key, double defaultValue = 0) => dict.GetNullable<double>(key) ?? defaultValue;
    /// <summary>
    /// The cast doesn't throw: a double beyond the range of float, such as 1e300, becomes infinity.
    /// </summary>
    public static float GetFloat(this Content dict, string key, float defaultValue = 0) => (float)dict.GetDouble(key, defaultValue);
    public static bool GetBool(this Content dict, string key, bool defaultValue = false) => dict.GetNullable<bool>(key) ?? defaultValue;
    public static decimal GetDecimal(this Content dict, string key, decimal defaultValue = 0) => dict.GetNullable<decimal>(key) ?? defaultValue;

    public static long? GetNullableLong(this Content dict, string key) => dict.GetNullable<long>(key);
    public static int? GetNullableInt(this Content dict, string key) => dict.GetNullable<int>(key);
    public static bool? GetNullableBool(this Content dict, string key) => dict.GetNullable<bool>(key);

    /// <summary>
    /// Doesn't test for a string: a number is turned into text instead of giving the default.
    /// </summary>
    public static string? GetString<T>(this IDictionary<string, T> dict, string key, string? defaultValue = null) =>
        Preconditions.NotNull(key, "key") && dict.TryGetValue(key, out var value) && value is not null ? StringUtil.ToStringInvariant(value) : defaultValue;

    public static Content? GetDictionary(this Content dict, string key, Content? defaultValue = null) => dict.GetOrDefault(key, defaultValue);
    /// <summary>
    /// A new dictionary isn't added to dict, so writes to it don't reach the parsed data, whereas
    /// writes to a found one do.
    /// </summary>
    public static Content GetDictionaryOrDefault(this Content dict, string key) => dict.GetDictionary(key) ?? new Dictionary<string, object?>();

    /// <summary>Values of another type are an error.</summary>
    public static Dictionary<string, T> GetDictionaryOrDefault<T>(this Content dict, string key) =>
        dict.GetDictionaryOrDefault(key).ToDictionary(entry => entry.Key, entry => (T)entry.Value!);

    /// <summary>Elements that can't be converted are left out.</summary>
    public static List<T>? GetList<T>(this Content dict, string key, List<T>? defaultValue = null) =>
        dict.GetObject(key) is IList<object?> list ? ListObjectToListT<T>(list, throwOnError: false) : defaultValue;

    public static List<T> GetListOrDefault<T>(this Content dict, string key) => dict.GetList<T>(key) ?? [];

    /// <summary>
    /// A missing key and a bad value throw different exceptions, so callers can tell them apart.
    /// Nothing is converted here: a long isn't accepted as an int.
    /// </summary>
    public static T? GetObjectOrThrow<T>(this Content dict, string key)
    {
        if (!Preconditions.NotNull(key, "key")) return default;
        if (!dict.TryGetValue(key, out var value)) throw new KeyNotFoundException($"The given dictionary does not have an entry for {key}");
        return value switch
        {
            T found => found,
            null => throw new FormatException($"The value for {key} in the dictionary was null."),
            _ => throw new FormatException($"The value for {key} is not of type {typeof(T).FullName}: {value}, actual type: {value.GetType().FullName}"),
        };
    }

    public static long GetLongOrThrow(this Content dict, string key) => dict.ConvertOrThrow<long>(key);
    public static int GetIntOrThrow(this Content dict, string key) => dict.ConvertOrThrow<int>(key);
    public static double GetDoubleOrThrow(this Content dict, string key) => dict.ConvertOrThrow<double>(key);
    public static float GetFloatOrThrow(this Content dict, string key) => (float)dict.GetDoubleOrThrow(key);
    public static bool GetBoolOrThrow(this Content dict, string key) => dict.ConvertOrThrow<bool>(key);
    public static decimal GetDecimalOrThrow(this Content dict, string key) => dict.ConvertOrThrow<decimal>(key);
    /// <summary>
    /// Asking for object accepts a value of any type, while null still throws.
    /// </summary>
    public static string GetStringOrThrow(this Content dict, string key) => StringUtil.ToStringInvariant(dict.GetObjectOrThrow<object>(key));
    public static Content? GetDictionaryOrThrow(this Content dict, string key) => dict.GetObjectOrThrow<Content>(key);
    public static List<T>? GetListOrThrow<T>(this Content dict, string key) =>
        ListObjectToListT<T>(dict.GetObjectOrThrow<IList<object?>>(key), throwOnError: true);

    /// <summary>Converts between numbers, booleans and strings where possible; other values must already be a <typeparamref name="T"/>.</summary>
    public static bool ConvertValue<T>(object? obj, bool throwOnError, out T? result)
    {
        if (convertible.Contains(typeof(T))) return ConvertValue(obj, throwOnError, To<T>, out result);
        result = obj is T value ? value : default;
        // For object even null counts as converted, so a list of objects keeps its null elements.
        return obj is T || typeof(T) == typeof(object);
    }

    public static bool ConvertValue<T>(object? obj, bool throwOnError, Func<object?, IFormatProvider, T> convertFunc, out T? result)
    {
        result = default;
        // With throwOnError the filter doesn't match and the exception reaches the caller;
        // otherwise the method returns false with the default result.
        try { result = convertFunc(obj, CultureInfo.InvariantCulture); }
        catch (Exception) when (!throwOnError) { return false; }
        return true;
    }

    public static List<T>? ListObjectToListT<T>(IList<object?>? objList, bool throwOnError)
    {
        if (objList is null) return null;
        var list = new List<T>(objList.Count);
        // Null elements of a number list are kept as 0, because To returns the default for null.
        // Without throwOnError, the elements 1, null and "x" read as int give 1 and 0.
        foreach (var item in objList)
            if (ConvertValue<T>(item, throwOnError, out var value))
                list.Add(value!);
        return list;
    }

    /// <summary>Calls the action for each value that can be converted.</summary>
    public static void SafeForEach<T>(this Content dict, Action<string, T> action)
    {
        if (!Preconditions.NotNull(action, "action")) return;
        // Null is skipped before the conversion, which would turn it into 0 or false and hide it
        // from the action.
        foreach (var (key, item) in dict)
            if (item != null && ConvertValue<T>(item, throwOnError: false, out var value))
                action(key, value!);
    }

    /// <summary>
    /// Only conversion errors are skipped; an exception from the action itself ends the loop and
    /// reaches the caller.
    /// </summary>
    public static void SafeForEach<T>(this IList<object?> list, Action<T> action)
    {
        if (!Preconditions.NotNull(action, "action")) return;
        foreach (var item in list)
            if (item != null && ConvertValue<T>(item, throwOnError: false, out var value))
                action(value!);
    }

    /// <summary>
    /// The struct constraint makes T? a real nullable, so a stored 0 differs from a missing value.
    /// To is passed explicitly because decimal isn't in the convertible set.
    /// </summary>
    static T? GetNullable<T>(this Content dict, string key) where T : struct =>
        dict.GetObject(key) is { } value && ConvertValue(value, throwOnError: false, To<T>, out var number) ? number : null;

    /// <summary>
    /// Fetches the value as object, so that the type test passes for whatever isn't null and To
    /// does the conversion.
    /// </summary>
    static T ConvertOrThrow<T>(this Content dict, string key) => To<T>(dict.GetObjectOrThrow<object>(key), CultureInfo.InvariantCulture);

    static T To<T>(object? value, IFormatProvider culture)
    {
        // The detour through object is needed because C# has no direct cast from string to an open
        // T.
        if (typeof(T) == typeof(string)) return (T)(object)StringUtil.ToStringInvariant(value);
        // Convert.ChangeType wouldn't accept an exponent in decimal text; these styles do, so
        // "1.5e3" gives 1500.
        if (typeof(T) == typeof(decimal) && value is string text) return (T)(object)decimal.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, culture);
        // Fractions are rounded to the nearest integer, and halves to the even one: 2.5 read as an
        // int gives 2, and 3.5 gives 4.
        return value is null ? default! : (T)Convert.ChangeType(value, typeof(T), culture);
    }
}
