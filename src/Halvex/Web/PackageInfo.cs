namespace Quellin.Halvex.Web;

/// <summary>By which the maker's services know the parts of this library.</summary>
public sealed record PackageInfo(string PackageName, string PackageVersion)
{
    public static PackageInfo Tasks { get; } = new("Halvex.Core.Tasks", "1.0.27");
    public static PackageInfo JsonUtil { get; } = new("Halvex.Core.JsonUtil", "1.0.14");
    public static PackageInfo Net { get; } = new("Halvex.Core.Net", "1.1.34");
    public static PackageInfo Platform { get; } = new("Halvex.Core.Platform", "0.1.15");
}
