/*
 * AddressOf joins a base address from the account or the app model with the player's ID and,
 * except for a suspended account, his pin. The values are read at the call, so the pin has to be
 * in the account before.
 */
using System.Globalization;

namespace Quellin.Game;

/// <summary>The maker's pages about a player's data.</summary>
public enum PrivacyPage { DataRequest, DataRequestOfBanned, Suspended, Deleted, DoNotSell }

/// <summary>Builds the addresses of these pages. Their parameters identify the player.</summary>
public sealed class PrivacyPages(HalvexModel account, AppModel app)
{
    const string Client = "client=quellin";

    string Player => account.Hvid.ToString(CultureInfo.InvariantCulture);
    string Game => account.AppId.ToString(CultureInfo.InvariantCulture);
    /// <summary>
    /// Escaped because it is an address inside a query, whose own &amp; would otherwise end the
    /// parameter. Null gives an empty value.
    /// </summary>
    string Support => Uri.EscapeDataString(account.CustomerSupportUrl ?? "");

    /// <summary>
    /// The page for a banned player is the DataRequest address, built by a second call of this
    /// method, with &amp;banned=1 at its end.
    /// </summary>
    public string AddressOf(PrivacyPage page) => page switch
    {
        PrivacyPage.DataRequest =>
            $"{account.GdprPopupUrl}dataRequest.html?{Client}&hvid={Player}&pin={account.Pin}&appId={Game}&gdprBaseUrl={account.GdprPortalUrl}&csUrl={Support}",
        PrivacyPage.DataRequestOfBanned => $"{AddressOf(PrivacyPage.DataRequest)}&banned=1",
        PrivacyPage.Suspended => $"{account.GdprPopupUrl}suspended.html?{Client}&hvid={Player}&csUrl={Support}",
        PrivacyPage.Deleted =>
            $"{account.GdprPopupUrl}accountDeleted.html?{Client}&hvid={Player}&pin={account.Pin}&appId={Game}&csUrl={Support}"
                + $"&gdprBaseUrl={account.GdprPortalUrl}",
        PrivacyPage.DoNotSell => $"{app.PrivacyPortal}#/app/{Game}/player/{Player}/ccpa?playerPin={account.Pin}"
    };
}
