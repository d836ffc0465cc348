using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>A call to the tracking service and its user. Calls are equal if their contents are.</summary>
public sealed class JsonTrackCall : IEquatable<JsonTrackCall>
{
    /// <param name="json">The members of a JSON object without its braces.</param>
    public JsonTrackCall(JsonFragment json, string type)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(json, "json");
        checks.True(!string.IsNullOrEmpty(type), "!string.IsNullOrEmpty(type)");
        checks.True(json?.ToString() is null or "" or ['"', ..], "serializedData is valid");
        if (!checks.IsSuccessful) return;
        Json = json;
        TrackType = type;
    }

    /// <summary>Null for an invalid call.</summary>
    public JsonFragment? Json { get; }

    /// <inheritdoc cref="Json"/>
    public string? TrackType { get; }

    /// <summary>The operation that made the call, such as <c>LogCount</c>.</summary>
    internal string Operation => $"Log{char.ToUpperInvariant(TrackType![0])}{TrackType[1..]}";

    /// <summary>Belongs to no user until it is set.</summary>
    public SessionCredentialData Credentials { get; set; } = new();

    public long Hvid => Credentials.Hvid;
    public string? Token => Credentials.Token;
    public string? Snuid => Credentials.Snuid;

    /// <summary>An independent call with the same contents and user.</summary>
    internal JsonTrackCall Copy() => (JsonTrackCall)MemberwiseClone();

    public static bool operator ==(JsonTrackCall? left, JsonTrackCall? right) => Equals(left, right);
    public static bool operator !=(JsonTrackCall? left, JsonTrackCall? right) => !Equals(left, right);

    public bool Equals(JsonTrackCall? other) => other is not null && Equals(Json, other.Json) && TrackType == other.TrackType;
    public override bool Equals(object? obj) => Equals(obj as JsonTrackCall);
    public override int GetHashCode() => Json?.GetHashCode() ?? 0;

    /// <summary>For logs, so it contains neither data nor credentials.</summary>
    public override string ToString() => $"{TrackType} of {Credentials}";
}
