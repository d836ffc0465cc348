using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>One call to the tracking service: what it says, and whose it is. Two calls are equal if they say the same.</summary>
public sealed class JsonTrackCall : IEquatable<JsonTrackCall>
{
    /// <param name="json">Members of an object, without its braces.</param>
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

    /// <summary>Nothing for a call that was badly built.</summary>
    public JsonFragment? Json { get; }

    /// <inheritdoc cref="Json"/>
    public string? TrackType { get; }

    /// <summary>The operation that made the call, such as <c>LogCount</c>.</summary>
    internal string Operation => $"Log{char.ToUpperInvariant(TrackType![0])}{TrackType[1..]}";

    /// <summary>Nobody's until somebody takes it over.</summary>
    public SessionCredentialData Credentials { get; set; } = new();

    public long Hvid => Credentials.Hvid;
    public string? Token => Credentials.Token;
    public string? Snuid => Credentials.Snuid;

    public static bool operator ==(JsonTrackCall? left, JsonTrackCall? right) => Equals(left, right);
    public static bool operator !=(JsonTrackCall? left, JsonTrackCall? right) => !Equals(left, right);

    public bool Equals(JsonTrackCall? other) => other is not null && Equals(Json, other.Json) && TrackType == other.TrackType;
    public override bool Equals(object? obj) => Equals(obj as JsonTrackCall);
    public override int GetHashCode() => Json?.GetHashCode() ?? 0;

    /// <summary>For logs, so it says neither what is tracked nor what proves the player.</summary>
    public override string ToString() => $"{TrackType} of {Credentials}";
}
