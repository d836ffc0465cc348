using System.Text.Json;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Explains why the login has failed.</summary>
public sealed class LoginErrorPopup : MessagePopup
{
    /// <param name="requestData">Opens the page on which even a banned player can request his data. The popup is shown again
    /// afterwards.</param>
    LoginErrorPopup(string title, string text, Action? requestData = null)
        : base(title, text, "OKAY", refuse: requestData == null ? "" : "Request my data", onRefuse: requestData, kind: Kind.Primary)
    {
        HandlesBackButton = false;
        Stays = true;
        Confirm.Clicked += Dismiss;
    }

    // For a version of the game that is too old. The popup offers only the update.
    LoginErrorPopup(HttpForceUpdate update) : base("Update Required", "The new version of Quellin is released.\nUpdate to continue playing.", "UPDATE")
    {
        HandlesBackButton = false;
        Stays = true;
        Confirm.Clicked += () => Stage!.Browser.Open(update.StoreUrl);
    }

    public static LoginErrorPopup OfConnection() =>
        new("Connection Error", "No Internet Connection.\nPlease check your connection and try again.");

    /// <param name="fault">Why the server hasn't started.</param>
    public static LoginErrorPopup OfServer(string fault) => new("Login failed...", fault);

    /// <inheritdoc cref="LoginErrorPopup(string, string, Action?)"/>
    public static LoginErrorPopup OfBan(HttpBanResponseModel ban, Action? requestData = null)
    {
        const string title = "You Are Banned";
        if (ban.isPermanentGameBan()) return new(title, "You cannot login Quellin with this account. Your account is banned permanently.", requestData);
        var popup = new LoginErrorPopup(title, "", requestData);
        popup.Write("Unfortunately, you are not allowed to play Quellin with this account for\n<color=#A90000>{0}</color>", $"{ban.Banned?.Remaining}");
        return popup;
    }

    /// <summary>Creates the popup from the server's response, if that is one of the known error responses.</summary>
    public static LoginErrorPopup Of(string error)
    {
        try
        {
            if (JsonSerializer.Deserialize<HttpBanResponseModel>(error, QuellinHttpClient.Options) is { Banned: not null } ban) return OfBan(ban);
            if (JsonSerializer.Deserialize<HttpForceUpdateResponseModel>(error, QuellinHttpClient.Options) is { Update: { } update }) return new(update);
        }
        catch (JsonException) { } // the text of other errors isn't JSON
        return new("Login failed...", "Login to Quellin is failed.\nPlease try again later.");
    }
}
