using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>An authorised call to one of the Halvex services.</summary>
/// <param name="person">The player to whom it refers. The object is created on the loop and read on another thread.</param>
/// <param name="isApp">The program itself calls, not a player.</param>
sealed class HalvexCall(string path, JsonObject body, Person? person, bool isApp)
{
    readonly string? guest = person?.Account.Identities.GetValueOrDefault(LoginPlatform.GUEST);
    readonly string? device = person?.Device;

    public string Path => path;
    public JsonObject Body => body;
    public bool IsApp => isApp;
    public long User { get; } = person?.Account.Id ?? 0;
    public string Variant { get; } = person?.Variant ?? Person.UsualVariant;

    /// <summary>The accepted items.</summary>
    public List<JsonObject> Kept { get; } = [];

    /// <summary>A guest can sign in with this value alone, so it must not be stored.</summary>
    public bool IsDevice(string text) => text != "" && (text == device || new Identity(LoginPlatform.GUEST, text).Hash == guest);
}
