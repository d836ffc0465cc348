using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services.RemoteLog;

/// <summary>A log entry with named values. Entries are equal if all their values are.</summary>
public sealed class LogEntry(string level, Dictionary<string, string> entry) : IEquatable<LogEntry>
{
    public string Level => level;
    public IReadOnlyDictionary<string, string> Entry => entry;

    /// <summary>A single line: the entry as JSON, a comma, the level.</summary>
    public string SerializeData() => $"{Json.Serialize(entry)},{level}";

    public bool Equals(LogEntry? other) => other != null && SerializeData() == other.SerializeData();
    public override bool Equals(object? obj) => Equals(obj as LogEntry);
    public override int GetHashCode() => SerializeData().GetHashCode(StringComparison.Ordinal);
}

public sealed class LogJobSerializer : IJobSerializer<LogEntry>
{
    public string Serialize(LogEntry job) => job.SerializeData();

    public LogEntry Deserialize(string data, string additional)
    {
        var entry = Json.DeserializeObject(data) ?? throw new FormatException("The entry is no JSON object.");
        return new(additional, entry.ToDictionary(text => text.Key, text => StringUtil.ToStringInvariant(text.Value)));
    }
}
