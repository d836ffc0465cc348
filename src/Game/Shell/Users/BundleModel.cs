using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>The address of a bundle of pictures and sounds.</summary>
public sealed class BundleModel
{
    [JsonPropertyName("url")] public string? Url { get; set; }
    [JsonPropertyName("params")] public string? Params { get; set; }
}
