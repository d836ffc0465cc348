/*
 * Maps the JSON answer with the event texts onto nested classes, from the wrapper down to the
 * lines of a description.
 */
using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>The texts of the server's events.</summary>
public sealed class HttpGetEventDataWrapper : IHttpApiResponse
{
    [JsonPropertyName("get_event_data")] public HttpGetEventData? Data { get; set; }

    /// <summary>
    /// TreasureHunt and its texts can still be null after a success.
    /// </summary>
    public bool IsSuccess() => Data != null;
}

public sealed class HttpGetEventData
{
    [JsonPropertyName("treasure_hunt"), Lenient] public HttpEventDescription? TreasureHunt { get; set; }
}

public sealed class HttpEventDescription
{
    [JsonPropertyName("type")] public string? Type { get; set; }

    /// <summary>The rules, a line each.</summary>
    [JsonPropertyName("description")] public string?[]? Description { get; set; }
}
