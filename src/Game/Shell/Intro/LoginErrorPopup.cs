using System.Text.Json;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Says why the player can't get in.</summary>
public sealed class LoginErrorPopup : MessagePopup
{
    LoginErrorPopup(string title, string text, string button = "OKAY", Action? onConfirm = null) : base(title, text, button, onConfirm) =>
        HearsBackButton = false;

    public static LoginErrorPopup OfConnection() =>
        new("Connection Error", "No Internet Connection.\nPlease check your connection and try again.");

    public static LoginErrorPopup OfBan(HttpBanResponseModel ban)
    {
        const string title = "You Are Banned";
        if (ban.isPermanentGameBan()) return new(title, "You cannot login Quellin with this account. Your account is banned permanently.");
        var popup = new LoginErrorPopup(title, "");
        popup.Write("Unfortunately, you are not allowed to play Quellin with this account for\n<color=#A90000>{0}</color>", $"{ban.Banned?.Remaining}");
        return popup;
    }

    /// <summary>This version of the game is too old to go on.</summary>
    public static LoginErrorPopup OfUpdate(HttpForceUpdate? update) =>
        new("Update Required", "The new version of Quellin is released.\nUpdate to continue playing.", "UPDATE", () => Browser.Open(update?.StoreUrl ?? "")) { Stays = true };

    /// <summary>What the server answered says more, if it is one of the answers that the game knows.</summary>
    public static LoginErrorPopup Of(string error)
    {
        try
        {
            if (JsonSerializer.Deserialize<HttpBanResponseModel>(error) is { Banned: not null } ban) return OfBan(ban);
            if (JsonSerializer.Deserialize<HttpForceUpdateResponseModel>(error) is { Update: { } update }) return OfUpdate(update);
        }
        catch (JsonException) { } // the server isn't the only one who says no
        return new("Login failed...", "Login to Quellin is failed.\nPlease try again later.");
    }
}
