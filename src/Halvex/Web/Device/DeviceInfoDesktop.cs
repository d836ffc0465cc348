using System;
using System.Runtime.InteropServices;

namespace Quellin.Halvex.Web;

/// <summary>Information about a desktop computer. Its name isn't used, because it often contains the user's name.</summary>
/// <param name="display">The size in pixels, and the pixels per inch.</param>
public sealed class DeviceInfoDesktop(
    string persistentDataPath, string deviceUniqueIdentifier, string localeCode, Func<(int Width, int Height, float Dpi)> display) : DeviceInfoBase
{
    const double Megabyte = 1 << 20;

    public override string PersistentDataPath => persistentDataPath;
    public override string DeviceUniqueIdentifier => deviceUniqueIdentifier;

    /// <summary>The game identifies all devices by this property.</summary>
    public override string AndroidId => deviceUniqueIdentifier;

    public override string LocaleCode => localeCode == "" ? "en-US" : localeCode;
    public override FormFactor FormFactor => FormFactor.Desktop;
    public override ClientId ClientId => System.OperatingSystem.IsMacOS() ? ClientId.MAC : ClientId.PC;
    public override Platform Platform => System.OperatingSystem.IsWindows() ? Platform.Windows : Platform.Unknown;
    public override string OperatingSystem => RuntimeInformation.OSDescription;
    public override string DeviceModel => RuntimeInformation.RuntimeIdentifier;
    public override double DeviceMemoryMB => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / Megabyte;
    public override double CurrentMemoryMB => Environment.WorkingSet / Megabyte;
    public override int ScreenWidth => display().Width;
    public override int ScreenHeight => display().Height;
    public override double ScreenDpi => display().Dpi;
}
