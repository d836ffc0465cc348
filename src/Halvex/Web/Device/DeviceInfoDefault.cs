/*
 * Serves as the device while no other implementation is set, answering mostly with zeros, Unknown
 * or an empty path.
 */
using System;
using System.Globalization;

namespace Quellin.Halvex.Web;

/// <summary>An implementation without any information. Its id changes with each start.</summary>
public sealed class DeviceInfoDefault : DeviceInfoBase
{
    public override string PersistentDataPath => "";
    /// <summary>
    /// An initializer, not a getter body, so the id stays the same for the life of this object.
    /// </summary>
    public override string DeviceUniqueIdentifier { get; } = Guid.NewGuid().ToString();
    /// <summary>
    /// The invariant culture has an empty name, which becomes en-US.
    /// </summary>
    public override string LocaleCode => CultureInfo.CurrentCulture.Name is { Length: > 0 } name ? name : "en-US";
    public override FormFactor FormFactor => FormFactor.Unknown;
    /// <summary>
    /// Goes through DeviceInfo so that OverrideIsTablet counts.
    /// </summary>
    public override ClientId ClientId => DeviceInfo.FormFactor == FormFactor.Tablet ? ClientId.AndroidTablet : ClientId.AndroidPhone;
    public override string OperatingSystem => UnknownValue;
    public override Platform Platform => Platform.Unknown;
    public override string DeviceModel => UnknownValue;
    public override double DeviceMemoryMB => 0;
    public override double CurrentMemoryMB => 0;
    public override int ScreenHeight => 0;
    public override int ScreenWidth => 0;
    public override double ScreenDpi => 0;
}
