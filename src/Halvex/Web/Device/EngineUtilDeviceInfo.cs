/*
 * Puts a settable value in front of most properties of DeviceInfo. Their getters return the
 * override if it isn't null and otherwise ask DeviceInfo, with its cache, checks and fallbacks.
 * The overrides are static, so they apply to the whole program until they are set back to null;
 * DeviceInfo.Reset doesn't touch them. Code that reads DeviceInfo directly doesn't see them,
 * except for the one for tablets, which is kept there.
 */
namespace Quellin.Halvex.Web;

/// <summary>Like <see cref="DeviceInfo"/>, but its values can be overridden.</summary>
public static class EngineUtilDeviceInfo
{
    public static TriState? OverrideAreRemoteNotificationsEnabled { get; set; }
    public static TriState? OverrideAreNotificationsDisplayed { get; set; }
    public static TriState? OverrideIsAdTrackingEnabled { get; set; }
    public static string? OverrideCarrierName { get; set; }
    public static string? OverrideConnectionType { get; set; }
    /// <summary>
    /// An empty text isn't null, so it counts as an override and is returned as it is.
    /// </summary>
    public static string? OverrideAndroidId { get; set; }
    public static string? OverrideGoogleAdvertisingId { get; set; }
    public static string? OverrideLocaleCode { get; set; }
    public static string? OverrideOperatingSystem { get; set; }
    public static string? OverrideManufacturer { get; set; }
    public static string? OverrideDeviceModel { get; set; }
    public static string? OverrideDeviceUniqueIdentifier { get; set; }
    public static string? OverrideDeviceName { get; set; }
    public static ClientId? OverrideClientId { get; set; }
    public static Platform? OverridePlatform { get; set; }
    /// <summary>
    /// Not checked like the device's answers: an override of -1 is returned as -1, while DeviceInfo
    /// turns a device's -1 into 0.
    /// </summary>
    public static double? OverrideDeviceMemoryMB { get; set; }
    public static double? OverrideCurrentMemoryMB { get; set; }
    /// <summary>
    /// Kept in DeviceInfo, whose setter also drops the stored form factor, so this override changes
    /// both classes.
    /// </summary>
    public static bool? OverrideIsTablet { get => DeviceInfo.OverrideIsTablet; set => DeviceInfo.OverrideIsTablet = value; }

    /// <summary>
    /// With an override the right side isn't evaluated, so the device isn't asked and nothing is
    /// logged.
    /// </summary>
    public static TriState AreRemoteNotificationsEnabled => OverrideAreRemoteNotificationsEnabled ?? DeviceInfo.AreRemoteNotificationsEnabled;
    public static TriState AreNotificationsDisplayed => OverrideAreNotificationsDisplayed ?? DeviceInfo.AreNotificationsDisplayed;
    public static TriState IsAdTrackingEnabled => OverrideIsAdTrackingEnabled ?? DeviceInfo.IsAdTrackingEnabled;
    public static string CarrierName => OverrideCarrierName ?? DeviceInfo.CarrierName;
    public static string ConnectionType => OverrideConnectionType ?? DeviceInfo.ConnectionType;
    public static string AndroidId => OverrideAndroidId ?? DeviceInfo.AndroidId;
    public static string GoogleAdvertisingId => OverrideGoogleAdvertisingId ?? DeviceInfo.GoogleAdvertisingId;
    public static string LocaleCode => OverrideLocaleCode ?? DeviceInfo.LocaleCode;
    public static string OperatingSystem => OverrideOperatingSystem ?? DeviceInfo.OperatingSystem;
    public static string Manufacturer => OverrideManufacturer ?? DeviceInfo.Manufacturer;
    public static string DeviceModel => OverrideDeviceModel ?? DeviceInfo.DeviceModel;
    public static string DeviceUniqueIdentifier => OverrideDeviceUniqueIdentifier ?? DeviceInfo.DeviceUniqueIdentifier;
    public static string DeviceName => OverrideDeviceName ?? DeviceInfo.DeviceName;
    /// <summary>
    /// Overriding the client id leaves FormFactor and Platform unchanged, so overrides that belong
    /// together must be set together.
    /// </summary>
    public static ClientId ClientId => OverrideClientId ?? DeviceInfo.ClientId;
    public static Platform Platform => OverridePlatform ?? DeviceInfo.Platform;
    public static double DeviceMemoryMB => OverrideDeviceMemoryMB ?? DeviceInfo.DeviceMemoryMB;
    public static double CurrentMemoryMB => OverrideCurrentMemoryMB ?? DeviceInfo.CurrentMemoryMB;
    public static string PersistentDataPath => DeviceInfo.PersistentDataPath;

    /// <summary>Only distinguishes phones from tablets.</summary>
    public static FormFactor FormFactor => DeviceInfo.FormFactor == FormFactor.Phone ? FormFactor.Phone : FormFactor.Tablet;
}
