using System.Linq;

namespace Quellin.Halvex.Services;

/// <summary>The category of an event, from the most general to the most specific part. Any part may be missing.</summary>
public sealed record Taxonomy(string? Kingdom = null, string? Phylum = null, string? Class = null, string? Family = null, string? Genus = null)
{
    public override string ToString()
    {
        (string Name, string? Value)[] parts =
            [(nameof(Kingdom), Kingdom), (nameof(Phylum), Phylum), (nameof(Class), Class), (nameof(Family), Family), (nameof(Genus), Genus)];
        return string.Join(", ", parts.Where(part => part.Value != null).Select(part => $"{part.Name} = {part.Value}"));
    }
}
