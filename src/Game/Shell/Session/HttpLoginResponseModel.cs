/*
 * Maps the JSON of the HTTP login to classes that only hold data. IsSuccess tells whether a
 * response has a part the game can act on, and LoginDataLoader then spreads the login over the
 * models. Parts that the server leaves out stay null, so check them before use. The classes for
 * servers and for bans share the privacy addresses, which are thus at hand for a banned player as
 * well.
 */
using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>The server's response to an HTTP login.</summary>
public sealed class HttpLoginResponseModel : IHttpApiResponse
{
    [JsonPropertyName("login")] public HttpLoginInnerModel? Login { get; set; }
    [JsonPropertyName("banned"), Lenient] public HttpLoginBannedModel? Banned { get; set; }

    /// <summary>
    /// A ban and a mandatory legal text count as success, because they are answers to act on and
    /// not failed requests. Otherwise servers and user must both be there: a login with a user but
    /// no servers fails, unless its legal part is mandatory. A missing legal part just doesn't
    /// match. So success alone doesn't mean that User is set.
    /// </summary>
    public bool IsSuccess() => Banned != null || Login is { Servers: not null, User: not null } or { Legal.Type: LegalModel.FlowType.Mandatory };
}

/// <summary>
/// When the login is repeated on a new day, LoginDataLoader.LoadDay takes only Servers and, from
/// User, PopupData and OpenInboxUid.
/// </summary>
public sealed class HttpLoginInnerModel
{
    /// <summary>
    /// May be null even in a successful response. LoginDataLoader relies on it, so callers check it
    /// first, as DailyLogin does.
    /// </summary>
    [JsonPropertyName("user")] public HttpLoginModelUser? User { get; set; }
    /// <summary>
    /// Lenient parts are ignored if they have an unexpected form, so they can't spoil the whole
    /// login. User and Servers, which a normal login needs, aren't marked.
    /// </summary>
    [JsonPropertyName("server"), Lenient] public HttpLoginModelServer? Server { get; set; }
    [JsonPropertyName("servers")] public HttpLoginModelServers? Servers { get; set; }
    [JsonPropertyName("game_settings")] public GameSettings? GameSettings { get; set; }
    [JsonPropertyName("legal")] public LegalModel? Legal { get; set; }
    [JsonPropertyName("events_data"), Lenient] public HttpGetEventData? EventsData { get; set; }

    /// <summary>Addresses by name.</summary>
    [JsonPropertyName("files"), Lenient] public Dictionary<string, string>? Files { get; set; }
}

public sealed class HttpLoginModelUser
{
    [JsonPropertyName("uid")] public string? Uid { get; set; }
    [JsonPropertyName("uid_hex")] public string? UidHex { get; set; }
    [JsonPropertyName("ip")] public string? Ip { get; set; }
    [JsonPropertyName("locale")] public string? Locale { get; set; }
    [JsonPropertyName("first_name")] public string? FirstName { get; set; }
    [JsonPropertyName("last_name")] public string? LastName { get; set; }
    [JsonPropertyName("level")] public int Level { get; set; }
    [JsonPropertyName("email")] public string? Email { get; set; }
    [JsonPropertyName("status")] public UserStatus Status { get; set; }
    [JsonPropertyName("status_left")] public int StatusLeft { get; set; }
    [JsonPropertyName("popup_data")] public PopupData? PopupData { get; set; }

    /// <summary>
    /// Single entries may be null as well as the whole list.
    /// </summary>
    [JsonPropertyName("payment_items"), Lenient] public PaymentProduct?[]? PaymentItems { get; set; }

    /// <summary>
    /// Seconds by the kind of ban. If there are none, the server sends an empty list instead of an object, which is ignored.
    /// </summary>
    [JsonPropertyName("active_bans"), Lenient] public Dictionary<string, int>? ActiveBans { get; set; }

    /// <summary>
    /// Goes to UserModel.AutoOpenMessage; 0 if the server sends none.
    /// </summary>
    [JsonPropertyName("open_inbox_uid")] public long OpenInboxUid { get; set; }
    [JsonPropertyName("time_bonus")] public TimeBonusData? TimeBonus { get; set; }
    [JsonPropertyName("gifts_version")] public string? GiftsVersion { get; set; }
    [JsonPropertyName("hvid")] public long Hvid { get; set; }
    [JsonPropertyName("halvex_auth_token")] public string? AuthToken { get; set; }
    [JsonPropertyName("halvex_app_id")] public long AppId { get; set; }
}

public sealed class HttpLoginModelServer
{
    [JsonPropertyName("check_blacklist")] public bool CheckBlacklist { get; set; }
}

/// <summary>The addresses of the maker's privacy pages.</summary>
public abstract class HttpPrivacyModel
{
    [JsonPropertyName("halvex_compliance_api_url")] public string? HalvexComplianceApiUrl { get; set; }
    [JsonPropertyName("halvex_gdpr_portal_url")] public string? HalvexGdprPortalUrl { get; set; }
    [JsonPropertyName("halvex_gdpr_popup_url")] public string? HalvexGdprPopupUrl { get; set; }
    [JsonPropertyName("halvex_customer_support_url")] public string? HalvexCustomerSupportUrl { get; set; }
    /// <summary>
    /// False if the server leaves it out.
    /// </summary>
    [JsonPropertyName("halvex_gdpr_enabled")] public bool HalvexGdprEnabled { get; set; }
}

/// <summary>
/// Hosts and ports combine: two hosts with three ports make six possible addresses. Entries of
/// Hosts may be null.
/// </summary>
public sealed class HttpLoginModelServers : HttpPrivacyModel
{
    [JsonPropertyName("hosts")] public string?[]? Hosts { get; set; }

    /// <summary>The ports on which every host listens.</summary>
    [JsonPropertyName("ports")] public int[]? Ports { get; set; }

    /// <summary>
    /// Doesn't stay valid for good: LoadDay rebuilds the server list, since the next reconnection
    /// needs the new one.
    /// </summary>
    [JsonPropertyName("secret")] public string? Secret { get; set; }
    [JsonPropertyName("img_url")] public string? ImageUrl { get; set; }
}

/// <summary>The response for an account that the maker has banned.</summary>
public sealed class HttpLoginBannedModel : HttpPrivacyModel
{
    /// <summary>Such as "suspend" or "pending_delete".</summary>
    [JsonPropertyName("type")] public string? Type { get; set; }

    /// <summary>
    /// A number here but text in HttpLoginModelUser, so convert one before comparing them.
    /// </summary>
    [JsonPropertyName("uid")] public long Uid { get; set; }
    [JsonPropertyName("hvid")] public long Hvid { get; set; }
    [JsonPropertyName("halvex_app_id")] public long AppId { get; set; }
    [JsonPropertyName("halvex_auth_token")] public string? AuthToken { get; set; }
    /// <summary>
    /// HttpBanResponseModel calls a ban permanent from 50 days on, so 49 days are not. If this is
    /// null, the comparison gives false.
    /// </summary>
    [JsonPropertyName("remaining")] public HttpBanTime? Remaining { get; set; }
    [JsonPropertyName("reason")] public string? Reason { get; set; }
}
