using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>The response to calls that return no data: the action's name, and whether it succeeded.</summary>
public sealed class ActionResponse : IHttpApiResponse
{
    [JsonExtensionData] public Dictionary<string, JsonElement> Actions { get; set; } = [];

    public bool IsSuccess() => Actions.Count > 0 && Actions.Values.All(done => done.ValueKind == JsonValueKind.True);
}
