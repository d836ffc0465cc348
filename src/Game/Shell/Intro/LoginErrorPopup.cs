using System.Text.Json;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Says why the player can't get in.</summary>
public sealed class LoginErrorPopup : MessagePopup
{
    /// <param name="requestData">The way to the page where even a banned player can ask for his data. He comes back from it to the popup.</param>
    LoginErrorPopup(string title, string text, Action? requestData = null)
        : base(title, text, "OKAY", refuse: requestData == null ? "" : "Request my data", onRefuse: requestData, kind: Kind.Primary)
    {
        (HearsBackButton, Stays) = (false, true);
        Confirm.Clicked += Dismiss;
    }

    // This version of the game is too old: nothing but an update helps.
    LoginErrorPopup(HttpForceUpdate update) : base("Update Required", "The new version of Quellin is released.\nUpdate to continue playing.", "UPDATE")
    {
        (HearsBackButton, Stays) = (false, true);
        Confirm.Clicked += () => Stage!.Browser.Open(update.StoreUrl);
    }

    public static LoginErrorPopup OfConnection() =>
        new("Connection Error", "No Internet Connection.\nPlease check your connection and try again.");

    /// <inheritdoc cref="LoginErrorPopup(string, string, Action?)"/>
    public static LoginErrorPopup OfBan(HttpBanResponseModel ban, Action? requestData = null)
    {
        const string title = "You Are Banned";
        if (ban.isPermanentGameBan()) return new(title, "You cannot login Quellin with this account. Your account is banned permanently.", requestData);
        var popup = new LoginErrorPopup(title, "", requestData);
        popup.Write("Unfortunately, you are not allowed to play Quellin with this account for\n<color=#A90000>{0}</color>", $"{ban.Banned?.Remaining}");
        return popup;
    }

    /// <summary>What the server answered says more, if it is one of the answers that the game knows.</summary>
    public static LoginErrorPopup Of(string error)
    {
        try
        {
            if (JsonSerializer.Deserialize<HttpBanResponseModel>(error) is { Banned: not null } ban) return OfBan(ban);
            if (JsonSerializer.Deserialize<HttpForceUpdateResponseModel>(error) is { Update: { } update }) return new(update);
        }
        catch (JsonException) { } // the server isn't the only one who says no
        return new("Login failed...", "Login to Quellin is failed.\nPlease try again later.");
    }
}
