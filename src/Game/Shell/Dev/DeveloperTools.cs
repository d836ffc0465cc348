/*
 * Builds the developers' panel once, in the banner layer, and connects its buttons with the rest
 * of the game. The panel starts hidden and stays in memory, so toggling only changes whether it is
 * active. A cheat leaves as a signal, while the other buttons call the private methods here or the
 * garbage collector. Both ways of changing the server type end the game.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Shows the developers' panel in every scene. The key C toggles it. Release builds don't have it.</summary>
public sealed class DeveloperTools
{
    const float TimeToRead = 1; // seconds

    readonly Stage stage;
    readonly AppModel app;
    readonly Preferences preferences;
    readonly INotificationService notifications;
    readonly QuellinHttpClient http;
    readonly HttpRequestManager requests;
    readonly OpenShopSignal openShop;

    public DeveloperTools(Stage stage, Layers layers, AppModel app, Preferences preferences, INotificationService notifications, QuellinHttpClient http,
        HttpRequestManager requests, UserModel userModel, LoginSuccessSignal loginSuccess, CheatRequestSignal cheat, OpenShopSignal openShop)
    {
        this.stage = stage;
        this.app = app;
        this.preferences = preferences;
        this.notifications = notifications;
        this.http = http;
        this.requests = requests;
        this.openShop = openShop;
        // MakePanel reads the field app, so the assignments above have to come first.
        var panel = layers.Banners.Add(MakePanel(), Place.TopRight(40, 120).ByEdge);
        panel.Active = false;
        panel.CheatButtonPressed += code =>
        {
            panel.Active = false;
            cheat.Dispatch(code);
        };
        // The id is known only after a login. Each further login sets it again, so the panel
        // follows a change of account.
        loginSuccess.Add((_, _) => panel.UserId = userModel.user.uid ?? "");
        stage.KeyPressed += press =>
        {
            // A key that is held down toggles only once, and Ctrl+C is left alone.
            if (press is { Key: Key.C, Repeat: false, Control: false }) panel.Active = !panel.Active;
        };
    }

    CheatPanel MakePanel() => new($"{BuildInfo.Version} ({BuildInfo.BuildNumber})", app.ServerType,
        ("Switch server", Kind.Secondary, SwitchServerType),
        ("Clear data", Kind.Danger, ClearData),
        ("Reset merged accounts", Kind.Secondary, ResetMergedAccounts),
        ("Open shop", Kind.Secondary, OpenShop),
        ("Free resources", Kind.Secondary, GC.Collect));

    void SwitchServerType()
    {
        app.SwitchServerType();
        notifications.AddNotification("Restart Quellin.");
        // The game ends only after the delay, because the notification would otherwise vanish with
        // it.
        stage.Root.After(TimeToRead, stage.End);
    }

    void ClearData()
    {
        // The preferences are deleted before the switch, so that anything the switch stores there
        // isn't deleted as well.
        preferences.DeleteAll();
        SwitchServerType();
    }

    void OpenShop() => openShop.Dispatch(ShopController.Panel.Main, ShopController.Trigger.LobbyScreenBuyCoinsButton,
        new(PurchaseCategory.Lobby, PurchaseType.ShopButton));

    /// <summary>
    /// No callbacks are passed, so the panel shows neither success nor failure.
    /// </summary>
    void ResetMergedAccounts() =>
        http.Send<ActionResponse>(requests.ResetMergedAccountsRequest());
}
