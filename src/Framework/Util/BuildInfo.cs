using System.Reflection;
using Quellin.Engine;
using Quellin.Halvex.Web;
using Quellin.Protocol;

namespace Quellin.Framework;

public enum BuildType { DEBUG, ADHOC, PRODUCTION }

public enum DeviceType { Android, Amazon, iPad, iPhone }

/// <summary>What kind of build runs, and on what.</summary>
public sealed class BuildInfo
{
    const string LastBuildNumber = "BUILD_NUMBER";

    // What the game offers; other languages have no code.
    const string Languages = "af ar eu be bg ca zh cs da nl en et fo fi fr de el he is id it ja ko lv lt no pl pt ro ru sr sk sl es sv th tr uk vi hu";

    static readonly Assembly Build = typeof(BuildInfo).Assembly;

    readonly DeviceInfoBase device;

    public BuildInfo(Preferences preferences, DeviceInfoBase device)
    {
        this.device = device;
        IsFirstRun = !preferences.Has(LastBuildNumber);
        preferences.Set(LastBuildNumber, BuildNumber);
    }

    /// <summary>Nobody has started the game on this computer before; an update is no first run.</summary>
    public bool IsFirstRun { get; }

    public static BuildType BuildType => Build.GetCustomAttribute<AssemblyConfigurationAttribute>()?.Configuration switch
    {
        "Debug" => BuildType.DEBUG,
        "Adhoc" => BuildType.ADHOC,
        _ => BuildType.PRODUCTION,
    };

    public static string Version => BuildType == BuildType.PRODUCTION ? Number : $"{Number}-{BuildType}";

    public static string BuildNumber => Build.GetCustomAttributes<AssemblyMetadataAttribute>().First(fact => fact.Key == nameof(BuildNumber)).Value!;

    /// <summary>The game server knows no desktop: it is told of an Android device.</summary>
    public static DeviceType DeviceType => DeviceType.Android;

    /// <inheritdoc cref="DeviceType"/>
    public static ServerDeviceType ServerDeviceType => ServerDeviceType.Android;

    /// <summary>Two letters, or none.</summary>
    public string LanguageCode
    {
        get
        {
            string language = device.LocaleCode.Split('-')[0];
            if (language is "nb" or "nn") language = "no";
            return Languages.Split(' ').Contains(language) ? language : "";
        }
    }

    public string DeviceUID => device.DeviceUniqueIdentifier;
    public string OperatingSystem => device.OperatingSystem;

    static string Number => Build.GetName().Version!.ToString(3);
}
