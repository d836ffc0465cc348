using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>The whole answer to many calls: the name of the action, and whether it was done.</summary>
public sealed class ActionResponse : IHttpApiResponse
{
    [JsonExtensionData] public Dictionary<string, JsonElement> Actions { get; set; } = [];

    public bool IsSuccess() => Actions.Count > 0 && Actions.Values.All(done => done.ValueKind == JsonValueKind.True);
}
