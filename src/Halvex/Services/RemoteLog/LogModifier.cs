using System.Collections.Generic;
using System.Text.RegularExpressions;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services.RemoteLog;

/// <summary>Adds information about the program, the player and the device to each entry.</summary>
public sealed partial class LogModifier(string appId) : IEntryModifier
{
    const string Unknown = "Unknown";

    public Pid? PlayerId { get; set; }

    public void Modify(Dictionary<string, string> entry)
    {
        var package = PackageInfo.FindOwner(entry.GetValueOrDefault("logName", ""));
        entry["appId"] = appId;
        entry["hvid"] = PlayerId?.ToString() ?? Unknown;
        entry["DeviceOS"] = DeviceInfo.OperatingSystem;
        entry["DeviceId"] = DeviceInfo.DeviceUniqueIdentifier;
        entry["DeviceCarrier"] = DeviceInfo.CarrierName;
        entry["DeviceLocale"] = DeviceInfo.LocaleCode;
        entry["DeviceFormFactor"] = DeviceInfo.FormFactor == FormFactor.Tablet ? "tablet" : "phone";
        entry["DeviceManufacturer"] = DeviceInfo.Manufacturer;
        entry["DeviceModel"] = DeviceInfo.DeviceModel;
        entry["PackageName"] = package?.PackageName ?? Unknown;
        entry["PackageVersion"] = package?.PackageVersion ?? Unknown;
        entry["EngineTech"] = package != null && EngineTechFilter().IsMatch(package.PackageName) ? "1" : "0";
    }

    /// <summary>The core packages of Halvex.</summary>
    [GeneratedRegex(@"^Halvex\.(Core|Legacy|Content\.HLocalization|Messaging|Payments|Testing|Metrics|SocialAuth|Hvk)\.")]
    private static partial Regex EngineTechFilter();
}
