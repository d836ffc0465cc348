using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>The response to a login that was refused because of a ban.</summary>
public sealed class HttpBanResponseModel
{
    const int PermanentDays = 50; // days

    public HttpBanResponseModel() { }

    public HttpBanResponseModel(HalvexModel account) =>
        Banned = new() { Type = account.BannedType, Uid = account.Uid, Reason = account.Reason, Remaining = account.Remaining };

    [JsonPropertyName("banned"), Lenient] public HttpLoginBannedModel? Banned { get; set; }

    public bool isPermanentGameBan() => Banned?.Remaining?.Days >= PermanentDays;
}

/// <summary>The remaining time of a ban.</summary>
public sealed class HttpBanTime
{
    [JsonPropertyName("d")] public int Days { get; set; }
    [JsonPropertyName("h")] public int Hours { get; set; }
    [JsonPropertyName("m")] public int Minutes { get; set; }

    public override string ToString() =>
        Days > 0 ? $"{Days} days, {Hours} hours, {Minutes} minutes" : Hours > 0 ? $"{Hours} hours, {Minutes} minutes" : $"{Minutes} minutes";
}

/// <summary>The response to a login that was refused because this version of the game is too old.</summary>
public sealed class HttpForceUpdateResponseModel
{
    [JsonPropertyName("update")] public HttpForceUpdate? Update { get; set; }
}

public sealed class HttpForceUpdate
{
    [JsonPropertyName("version")] public int Version { get; set; }
    [JsonPropertyName("store_url")] public string? StoreUrl { get; set; }
}
