using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quellin.Server;

/// <summary>Everything that is kept in <c>server.json</c>.</summary>
sealed partial class SavedState
{
    /// <summary>The signing key that the server made for itself.</summary>
    public required string Key { get; init; }

    /// <summary>The last day that has begun by the server's calendar.</summary>
    public DateOnly Today { get; set; }

    /// <summary>By how many days tests have moved the calendar on.</summary>
    public int DaysAhead { get; set; }

    public IReadOnlyList<Account> Accounts { get; set; } = [];

    /// <exception cref="JsonException">The file wasn't written by a server.</exception>
    public static SavedState Read(byte[] json)
    {
        using (var document = JsonDocument.Parse(json)) Require(!HasNullInList(document.RootElement), "There is a null in a list.");
        var state = JsonSerializer.Deserialize(json, SavedStateContext.Default.SavedState);
        Require(state is not null, "There is nothing in it.");
        Require(ServerOptions.IsKey(state!.Key) && state.TokenKey != "", "A key is wrong.");
        Require(state.Accounts.DistinctBy(account => account.Id).Count() == state.Accounts.Count, "Two accounts have one id.");
        foreach (var account in state.Accounts) Require(account.IsSound, $"Account {account.Id} is damaged.");
        return state;
    }

    static bool HasNullInList(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Array => element.EnumerateArray().Any(item => item.ValueKind == JsonValueKind.Null || HasNullInList(item)),
        JsonValueKind.Object => element.EnumerateObject().Any(member => HasNullInList(member.Value)),
        _ => false
    };

    static void Require(bool isMet, string problem)
    {
        if (!isMet) throw new JsonException(problem);
    }
}

[JsonSourceGenerationOptions(UseStringEnumConverter = true, RespectNullableAnnotations = true)]
[JsonSerializable(typeof(SavedState))]
sealed partial class SavedStateContext : JsonSerializerContext;
