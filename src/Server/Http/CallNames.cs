using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

/// <summary>What a call asks for: several names with commas between them, each perhaps with a number behind a colon.</summary>
static class CallNames
{
    public static IEnumerable<string> Of(IQueryCollection query) =>
        $"{query["action"]},{query["data"]}".Split(',', StringSplitOptions.RemoveEmptyEntries).Select(name => name.Split(':')[0]);
}
