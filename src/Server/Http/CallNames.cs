using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

/// <summary>What a call asks for: several names with commas between them, each perhaps with an argument behind a colon.</summary>
static class CallNames
{
    public static IEnumerable<(string Name, string Argument)> Of(IQueryCollection query) =>
        $"{query["action"]},{query["data"]}".Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Split);

    static (string, string) Split(string call)
    {
        int colon = call.IndexOf(':', StringComparison.Ordinal);
        return colon < 0 ? (call, "") : (call[..colon], call[(colon + 1)..]);
    }
}
