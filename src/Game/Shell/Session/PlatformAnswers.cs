using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>What the server knows of a Facebook account.</summary>
public sealed class FacebookCheckUserResponseWrapper : IHttpApiResponse
{
    [JsonPropertyName("check_facebook_account")] public PlatformCheckResponse? Response { get; set; }

    public bool IsSuccess() => Response != null;
}

public sealed class PlatformCheckResponse
{
    [JsonPropertyName("error")] public string? Error { get; set; }

    /// <summary>The account is new, so the guest's progress can be moved to it.</summary>
    [JsonPropertyName("link_available")] public bool LinkAvailable { get; set; }

    /// <summary>The account has played before.</summary>
    [JsonPropertyName("login_available")] public bool LoginAvailable { get; set; }
}

public sealed class FacebookLinkResponseWrapper : IHttpApiResponse
{
    [JsonPropertyName("link_facebook_account")] public bool IsLinked { get; set; }

    public bool IsSuccess() => IsLinked;
}
