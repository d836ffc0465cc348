namespace Quellin.Game;

/// <summary>The player's account at the maker, as of the last HTTP login.</summary>
public sealed class HalvexModel
{
    public long Hvid { get; private set; }

    /// <summary>The player's id in the game, if he is banned.</summary>
    public long Uid { get; private set; }

    public string? Token { get; private set; }
    public long AppId { get; private set; }

    /// <summary>The pin for the player's privacy pages. It is empty until it has been fetched.</summary>
    public string Pin { get; set; } = "";

    public string? ComplianceApiUrl { get; private set; }

    /// <summary>Escaped, because it becomes a parameter of other addresses.</summary>
    public string GdprPortalUrl { get; private set; } = "";

    public string? GdprPopupUrl { get; private set; }
    public string? CustomerSupportUrl { get; private set; }
    public bool GdprEnabled { get; private set; }

    /// <summary>Such as "suspend" or "pending_delete"; empty for a player who isn't banned.</summary>
    public string BannedType { get; private set; } = "";

    public HttpBanTime? Remaining { get; private set; }
    public string? Reason { get; private set; }

    /// <summary>Whether the payment screening service must be asked before a purchase.</summary>
    public bool CheckBlacklist { get; private set; }

    /// <summary>The player's IP address as the server sees it.</summary>
    public string? ExternalIp { get; private set; }

    public void Update(HttpLoginBannedModel? banned)
    {
        if (banned == null) return;
        BannedType = banned.Type ?? "";
        Uid = banned.Uid;
        Remaining = banned.Remaining;
        Reason = banned.Reason;
        SetAccount(banned.Hvid, banned.AppId, banned.AuthToken, banned);
    }

    public void Update(HttpLoginInnerModel login)
    {
        SetAccount(login.User!.Hvid, login.User.AppId, login.User.AuthToken, login.Servers);
        CheckBlacklist = login.Server?.CheckBlacklist == true;
        ExternalIp = login.User.Ip;
    }

    /// <summary>The ban of an earlier account must not explain the failure of another one's login.</summary>
    public void ForgetBan()
    {
        BannedType = "";
        Uid = 0;
        Remaining = null;
        Reason = null;
    }

    // The pin is reset, because it belongs to one account.
    void SetAccount(long hvid, long appId, string? token, HttpPrivacyModel? pages)
    {
        if (hvid != Hvid) Pin = "";
        Hvid = hvid;
        AppId = appId;
        Token = token;
        if (pages == null) return;
        GdprPortalUrl = Uri.EscapeDataString(pages.HalvexGdprPortalUrl ?? "");
        (ComplianceApiUrl, GdprPopupUrl) = (pages.HalvexComplianceApiUrl, pages.HalvexGdprPopupUrl);
        (CustomerSupportUrl, GdprEnabled) = (pages.HalvexCustomerSupportUrl, pages.HalvexGdprEnabled);
    }
}
