namespace Quellin.Game;

/// <summary>The player's account at the maker of the game, as the last HTTP login told of it.</summary>
public sealed class HalvexModel
{
    public long Hvid { get; private set; }

    /// <summary>The player's id in the game, if he is banned.</summary>
    public long Uid { get; private set; }

    public string? Token { get; private set; }
    public long AppId { get; private set; }

    /// <summary>Opens the player's privacy pages. Empty until it is asked for.</summary>
    public string Pin { get; set; } = "";

    public string? ComplianceApiUrl { get; private set; }

    /// <summary>Escaped, for it becomes part of other addresses.</summary>
    public string GdprPortalUrl { get; private set; } = "";

    public string? GdprPopupUrl { get; private set; }
    public string? CustomerSupportUrl { get; private set; }
    public bool GdprEnabled { get; private set; }

    /// <summary>Such as "suspend" or "pending_delete"; empty for a player who isn't banned.</summary>
    public string BannedType { get; private set; } = "";

    public HttpBanTime? Remaining { get; private set; }
    public string? Reason { get; private set; }

    /// <summary>The payment screening wants to be asked before a purchase.</summary>
    public bool CheckBlacklist { get; private set; }

    /// <summary>The player's address as the server sees it.</summary>
    public string? ExternalIp { get; private set; }

    public void Update(HttpLoginBannedModel? banned)
    {
        if (banned == null) return;
        (BannedType, Uid, Remaining, Reason) = (banned.Type ?? "", banned.Uid, banned.Remaining, banned.Reason);
        SetAccount(banned.Hvid, banned.AppId, banned.AuthToken, banned);
    }

    public void Update(HttpLoginInnerModel login)
    {
        SetAccount(login.User!.Hvid, login.User.AppId, login.User.AuthToken, login.Servers);
        CheckBlacklist = login.Server?.CheckBlacklist == true;
        ExternalIp = login.User.Ip;
    }

    /// <summary>What was said of an earlier account mustn't explain why another one isn't let in.</summary>
    public void ForgetBan() => (BannedType, Uid, Remaining, Reason) = ("", 0, null, null);

    // The pin belongs to one account.
    void SetAccount(long hvid, long appId, string? token, HttpPrivacyModel? pages)
    {
        if (hvid != Hvid) Pin = "";
        (Hvid, AppId, Token) = (hvid, appId, token);
        if (pages == null) return;
        GdprPortalUrl = Uri.EscapeDataString(pages.HalvexGdprPortalUrl ?? "");
        (ComplianceApiUrl, GdprPopupUrl) = (pages.HalvexComplianceApiUrl, pages.HalvexGdprPopupUrl);
        (CustomerSupportUrl, GdprEnabled) = (pages.HalvexCustomerSupportUrl, pages.HalvexGdprEnabled);
    }
}
