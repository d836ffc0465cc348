using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>The details of a call for log messages. The text is created only if the message is written.</summary>
sealed class TrackCallDetails(JsonTrackCall call)
{
    public override string ToString()
    {
        var members = TrackServiceJson.ReadMembers(call);
        return call.TrackType switch
        {
            "count" => $" for counter {Get("counter")}.",
            "perf" => $" with metric: {Get("metric")}, value: {Get("value")}.",
            "language" => $" with language {Get("language")}.",
            "numFriends" => $" with metric {Get("metric")}, numFriends {Get("numFriends")}.",
            "appFriend" => $" with action {Get("action")}.",
            "milestone" => $" with milestone: {Get("milestone")}, value: {Get("value")}",
            "level" => $" with level: {Get("level")}",
            _ => "."
        };

        string? Get(string name) => members.GetString(name);
    }
}
