using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

/// <summary>Parses the names in a call. They are separated by commas, and each can have an argument after a colon.</summary>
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
