using System.Text.Json.Nodes;
using Quellin.Server;

namespace Quellin.Game.Tests;

static class Reports
{
    static readonly string[] shown =
        ["counter", "channel", "language", "firstName", "attribute", "value", "value1", "value2", "value3", "value4", "activeTime"];
    static readonly string[] taxonomy = ["kingdom", "phylum", "class", "family", "genus"];

    /// <summary>What the maker's services have taken but frame times: whose it is, what it is and what it says, without ids that change.</summary>
    public static List<string> ReadReports(this Client player) =>
        [.. player.Server.ReadReceived().Select(Describe).Where(line => !line.Contains("performance"))];

    static string Describe(ReceivedCall call)
    {
        string type = $"{call.Call["htrackEvent"] ?? call.Path}";
        string values = string.Join(' ', from name in shown where IsShown(call.Call, name) select call.Call[name]);
        string parts = string.Join('/', from name in taxonomy select call.Call[name]).TrimEnd('/');
        return $"{call.Hvid} {type} {values} {parts}".TrimEnd();
    }

    static bool IsShown(JsonObject call, string name) => call[name] != null && (name != "attribute" || !call.ContainsKey("counter"));
}
