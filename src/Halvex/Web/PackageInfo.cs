using System;
using System.Collections.Generic;
using System.Linq;

namespace Quellin.Halvex.Web;

/// <summary>The name and version of a part of this library for the Halvex services.</summary>
public sealed record PackageInfo(string PackageName, string PackageVersion)
{
    static readonly Dictionary<string, PackageInfo> owners = new()
    {
        ["Quellin.Halvex.Core."] = new("Halvex.Core.Tasks", "1.0.27"),
        ["Quellin.Halvex.Web.Json"] = new("Halvex.Core.JsonUtil", "1.0.14"),
        ["Quellin.Halvex.Web.Device"] = new("Halvex.Core.Platform", "0.1.15"),
        ["Quellin.Halvex.Web."] = new("Halvex.Core.Net", "1.1.34"),
        ["Quellin.Halvex.Services.Track"] = new("Halvex.Hvk.Services.Track", "1.2.29"),
        ["Quellin.Halvex.Services."] = new("Halvex.Hvk.Services.Common", "1.1.40")
    };

    /// <returns>Null for a logger of the game itself.</returns>
    public static PackageInfo? FindOwner(string logName) => owners.FirstOrDefault(owner => logName.StartsWith(owner.Key, StringComparison.Ordinal)).Value;
}
