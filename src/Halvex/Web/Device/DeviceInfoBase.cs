/*
 * Defines what DeviceInfo can ask of a device, and the enumerations for the answers. An
 * implementation must supply the abstract properties, while the virtual ones answer Unknown until
 * overridden. It may return NoValue for the form factor, client id or platform; DeviceInfo then
 * logs an error and hands out Unknown instead.
 */
namespace Quellin.Halvex.Web;

public enum FormFactor { Unknown, Tablet, Phone, Desktop, NoValue }

/// <summary>
/// No member is 0, so a field that was never set holds none of these names.
/// </summary>
public enum ClientId
{
    Unknown = -1, Web = 1, iPhone = 2, AndroidPhone = 3, AndroidTablet = 13, Kindle = 24, iPad = 25, WP8 = 26, Metro = 27,
    PC = 273, MAC = 274, WebGLFacebook = 438, NoValue = 439
}

/// <summary>
/// Unknown isn't the first member here, so an unset field means iOS.
/// </summary>
public enum Platform { iOS, Android, Amazon, Windows, Web, Editor, Unknown, NoValue }

/// <summary>
/// An unset field means False, so Unknown must be assigned explicitly.
/// </summary>
public enum TriState { False, True, Unknown }

/// <summary>The properties of a device. Some are only known for phones.</summary>
public abstract class DeviceInfoBase
{
    protected const string UnknownValue = "Unknown";

    /// <summary>The folder for the program's files.</summary>
    public abstract string PersistentDataPath { get; }

    /// <summary>A random id of this installation.</summary>
    public abstract string DeviceUniqueIdentifier { get; }

    /// <summary>A code such as en-US.</summary>
    public abstract string LocaleCode { get; }

    public abstract FormFactor FormFactor { get; }
    public abstract ClientId ClientId { get; }
    public abstract Platform Platform { get; }
    public abstract string OperatingSystem { get; }
    public abstract string DeviceModel { get; }
    public abstract double DeviceMemoryMB { get; }
    public abstract double CurrentMemoryMB { get; }
    public abstract int ScreenHeight { get; }
    public abstract int ScreenWidth { get; }
    public abstract double ScreenDpi { get; }

    public virtual TriState AreRemoteNotificationsEnabled => TriState.Unknown;
    public virtual TriState AreNotificationsDisplayed => TriState.Unknown;
    public virtual TriState IsAdTrackingEnabled => TriState.Unknown;
    public virtual string CarrierName => UnknownValue;
    public virtual string ConnectionType => UnknownValue;
    public virtual string Manufacturer => UnknownValue;
    public virtual string DeviceName => UnknownValue;
    public virtual string AndroidId => UnknownValue;
    public virtual string GoogleAdvertisingId => UnknownValue;
}
