using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>Where a bundle of pictures and sounds lies.</summary>
public sealed class BundleModel
{
    [JsonPropertyName("url")] public string? Url { get; set; }
    [JsonPropertyName("params")] public string? Params { get; set; }
}
