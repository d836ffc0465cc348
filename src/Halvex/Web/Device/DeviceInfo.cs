/*
 * Answers questions about the device by passing them to the current DeviceInfoBase, which is a
 * DeviceInfoDefault until another is set. Properties go through Keep, which first looks for a
 * stored answer under the property's name, or directly through Ask, which asks at each read. Ask
 * checks the answer with one of the small functions at the end and uses the fallback if it is
 * faulty or an exception is thrown. All state is static and shared by all callers, so
 * InitializeWithCustomImplementation belongs before the first question.
 */
using System;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Threading;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Determines the name of the logger of <see cref="DeviceInfo"/>.</summary>
public sealed class DeviceInfoLog;

/// <summary>
/// Information about the device. Nothing here throws: if a value can't be determined, it has a neutral default, and a message is logged.
/// Constant values are determined only once.
/// </summary>
public static class DeviceInfo
{
    const string UnknownValue = "Unknown";

    /// <summary>
    /// Guards overrideIsTablet, whose type consists of a flag and a value that might otherwise be
    /// read half changed.
    /// </summary>
    static readonly Lock lockObject = new();
    /// <summary>
    /// Keyed by property name, so the cast in Keep fits only while each name stands for one type.
    /// ClearCache puts a new dictionary here instead of emptying the old one.
    /// </summary>
    static ConcurrentDictionary<string, object> cache = [];
    static DeviceInfoBase? instance;
    static bool? overrideIsTablet;

    /// <summary>
    /// Created at the first use, and again at the first use after Reset. ScreenInfo also starts
    /// here.
    /// </summary>
    public static DeviceInfoBase BaseInstance => instance ??= CreateDefault();

    /// <summary>Overrides the device's own value. A client id that was already requested doesn't change.</summary>
    public static bool? OverrideIsTablet
    {
        get
        {
            lock (lockObject) return overrideIsTablet;
        }
        set
        {
            lock (lockObject) overrideIsTablet = value;
            // Comes after the assignment, because a reader in between could otherwise store the
            // form factor of the old override again.
            cache.TryRemove(nameof(FormFactor), out _);
            Log<DeviceInfoLog>.Trace("{0}.OverrideIsTablet set to {1}.", nameof(DeviceInfo), value);
        }
    }

    public static string PersistentDataPath => Keep(device => device.PersistentDataPath, IsNull, "");
    public static string CarrierName => Keep(device => device.CarrierName, IsNull, UnknownValue);
    public static string AndroidId => Keep(device => device.AndroidId, IsNull, UnknownValue);
    public static string OperatingSystem => Keep(device => device.OperatingSystem, IsNull, UnknownValue);
    public static string Manufacturer => Keep(device => device.Manufacturer, IsNull, UnknownValue);
    public static string DeviceModel => Keep(device => device.DeviceModel, IsNull, UnknownValue);
    public static string DeviceUniqueIdentifier => Keep(device => device.DeviceUniqueIdentifier, IsNullOrEmpty, UnknownValue);
    public static double DeviceMemoryMB => Keep(device => device.DeviceMemoryMB, IsNegative, 0);
    public static ClientId ClientId => Keep(device => device.ClientId, value => value == ClientId.NoValue ? "no value" : null, ClientId.Unknown);
    public static Platform Platform => Keep(device => device.Platform, value => value == Platform.NoValue ? "no value" : null, Platform.Unknown);

    /// <summary>
    /// The override comes first: true gives Tablet, false gives Phone even on a desktop, and null
    /// asks the device. The result is stored either way, which is why the setter of
    /// OverrideIsTablet removes it.
    /// </summary>
    public static FormFactor FormFactor => Keep(
        device => OverrideIsTablet is { } isTablet ? isTablet ? FormFactor.Tablet : FormFactor.Phone : device.FormFactor,
        value => value == FormFactor.NoValue ? "no value" : null,
        FormFactor.Unknown);

    /// <summary>
    /// From here on no answer is stored, so a change shows at the next read.
    /// </summary>
    public static TriState AreRemoteNotificationsEnabled => Ask(device => device.AreRemoteNotificationsEnabled, IsFine, TriState.Unknown);
    public static TriState AreNotificationsDisplayed => Ask(device => device.AreNotificationsDisplayed, IsFine, TriState.Unknown);
    public static TriState IsAdTrackingEnabled => Ask(device => device.IsAdTrackingEnabled, IsFine, TriState.Unknown);
    public static string ConnectionType => Ask(device => device.ConnectionType, IsNullOrEmpty, UnknownValue);
    public static string GoogleAdvertisingId => Ask(device => device.GoogleAdvertisingId, IsNull, UnknownValue);
    public static string LocaleCode => Ask(device => device.LocaleCode, IsNullOrEmpty, UnknownValue);
    public static string DeviceName => Ask(device => device.DeviceName, IsNull, UnknownValue);
    public static double CurrentMemoryMB => Ask(device => device.CurrentMemoryMB, IsNegative, 0);
    /// <summary>
    /// Asked as a double so that IsNegative fits; an int survives the way there and back exactly. A
    /// height of -1 becomes 0.
    /// </summary>
    public static int ScreenHeight => (int)Ask<double>(device => device.ScreenHeight, IsNegative, 0);
    public static int ScreenWidth => (int)Ask<double>(device => device.ScreenWidth, IsNegative, 0);
    public static double ScreenDpi => Ask(device => device.ScreenDpi, IsNegative, 0);

    /// <summary>Replaces the implementation.</summary>
    public static void InitializeWithCustomImplementation(DeviceInfoBase newValue)
    {
        if (!Preconditions.NotNull(newValue, "newValue")) return;
        instance = newValue;
        // Must follow the assignment, or answers of the previous device could get into the new
        // cache.
        ClearCache();
        Log<DeviceInfoLog>.Trace("DeviceInfo instance initialized as: {0}.", newValue);
    }

    public static void ClearCache() => cache = [];

    /// <summary>
    /// The next question creates a new DeviceInfoDefault with a new unique identifier.
    /// OverrideIsTablet keeps its value.
    /// </summary>
    public static void Reset()
    {
        instance = null;
        ClearCache();
    }

    static DeviceInfoDefault CreateDefault()
    {
        var device = new DeviceInfoDefault();
        Log<DeviceInfoLog>.Trace("DeviceInfo instance created: {0}.", device);
        Log<DeviceInfoLog>.Error(
            "Running on an unrecognized platform for DeviceInfo.  Using the default implementation; some values returned by DeviceInfo will be inaccurate.");
        return device;
    }

    static T Keep<T>(Func<DeviceInfoBase, T> ask, Func<T, string?> findFault, T fallback, [CallerMemberName] string name = "") where T : notnull
    {
        if (cache.TryGetValue(name, out var known)) return (T)known;
        // The name is passed on explicitly, since the compiler would otherwise fill in "Keep".
        // Only accepted answers are stored, so after a failure the device is asked again next
        // time.
        return Ask(ask, findFault, fallback, name, value => cache[name] = value);
    }

    static T Ask<T>(Func<DeviceInfoBase, T> ask, Func<T, string?> findFault, T fallback, [CallerMemberName] string name = "", Action<T>? keep = null)
    {
        var device = BaseInstance;
        try
        {
            var value = ask(device);
            if (findFault(value) is { } fault)
            {
                Log<DeviceInfoLog>.Error("{0}.{1} returned {2}.", device.GetType().FullName, name, fault);
                return fallback;
            }
            keep?.Invoke(value);
            Log<DeviceInfoLog>.Trace(keep == null ? "{0}.{1} returned {2}." : "{0}.{1} {2} cached.", device, name, value);
            return value;
        }
        catch (Exception e)
        {
            Log<DeviceInfoLog>.Error(e, "{0}.{1} failed.", device.GetType().FullName, name);
            return fallback;
        }
    }

    /// <summary>
    /// These functions return null for a good value, else the words for the log. Here only an
    /// exception can lead to the fallback.
    /// </summary>
    static string? IsFine(TriState value) => null;
    static string? IsNull(string? text) => text == null ? "null" : null;
    static string? IsNullOrEmpty(string? text) => string.IsNullOrEmpty(text) ? "null or empty value" : null;
    static string? IsNegative(double number) => number < 0 ? "negative value" : null;
}
