using System.Reflection;
using Quellin.Engine;
using Quellin.Halvex.Web;

namespace Quellin.Framework;

public enum BuildType { DEBUG, ADHOC, PRODUCTION }

public enum DeviceType { Android, Amazon, iPad, iPhone }

/// <summary>The version of the game, and facts about the computer.</summary>
public sealed class BuildInfo
{
    const string LastBuildNumber = "BUILD_NUMBER";

    // The languages that the game offers; for others LanguageCode is empty.
    const string Languages = "af ar eu be bg ca zh cs da nl en et fo fi fr de el he is id it ja ko lv lt no pl pt ro ru sr sk sl es sv th tr uk vi hu";

    static readonly Assembly Build = typeof(BuildInfo).Assembly;

    readonly DeviceInfoBase device;

    public BuildInfo(Preferences preferences, DeviceInfoBase device)
    {
        this.device = device;
        IsFirstRun = !preferences.Has(LastBuildNumber);
        preferences.Set(LastBuildNumber, BuildNumber);
    }

    /// <summary>The game is started on this computer for the first time, not just after an update.</summary>
    public bool IsFirstRun { get; }

    public static BuildType BuildType => Build.GetCustomAttribute<AssemblyConfigurationAttribute>()?.Configuration switch
    {
        "Debug" => BuildType.DEBUG,
        "Adhoc" => BuildType.ADHOC,
        _ => BuildType.PRODUCTION,
    };

    public static string Version => BuildType == BuildType.PRODUCTION ? Number : $"{Number}-{BuildType}";

    public static string BuildNumber =>
        Build.GetCustomAttributes<AssemblyMetadataAttribute>().First(attribute => attribute.Key == nameof(BuildNumber)).Value!;

    /// <summary>The game server has no value for desktop computers, so it is told that this is an Android device.</summary>
    public static DeviceType DeviceType => DeviceType.Android;

    /// <summary>Two letters, or empty if the game doesn't offer the language.</summary>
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
