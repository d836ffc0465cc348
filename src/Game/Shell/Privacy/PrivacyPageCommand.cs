/*
 * Execute opens the Suspended page at once, while the other pages first wait for a freshly
 * requested pin. For that the command retains itself, listens for the pin, a logout or a newer
 * page request, and only then asks for the pin. Show gets the address from PrivacyPages and opens
 * it directly or from a popup.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Opens a page about the player's data in the browser. All pages but one need his pin.</summary>
public sealed class PrivacyPageCommand(PrivacyPage page, PrivacyPages pages, HalvexModel account, GameServer server, Stage stage, KeltraDirector director,
    PopupManager popups, LoadingWidgetService loading, HalvexPinRequestSignal pinRequest, HalvexPinRetrievedSignal pinRetrieved,
    UserLogoutSignal logout, PrivacyPageSignal pageRequested) : Command
{
    const float Timeout = 15, DeletedAccountTimeout = 10; // seconds

    /// <summary>
    /// Taken when the command is created, to compare with the top scene once the pin has arrived.
    /// </summary>
    readonly string scene = director.TopScene;

    (string Title, string Text) Words => page switch
    {
        PrivacyPage.DataRequest or PrivacyPage.DataRequestOfBanned or PrivacyPage.DoNotSell => ("Your data", DataWords),
        PrivacyPage.Suspended => ("Account suspended",
            "You can't play with this account right now. The page that opens in your browser explains why, and whom to contact."),
        PrivacyPage.Deleted => ("Account deleted",
            "This account is being deleted, as requested. The page that opens in your browser tells you more and already knows your account.")
    };

    string DataWords => server.HttpBase.IsLoopback
        ? "Everything about you is stored on this computer. The page that opens in your browser tells you where, and how to copy or delete it."
        : "You can ask for a copy of everything we store about you, or have it deleted. The page opens in your browser and already knows your account.";

    public override void Execute()
    {
        // The address of this page carries no pin, so there is nothing to wait for.
        if (page == PrivacyPage.Suspended)
        {
            Show();
            return;
        }
        Retain();
        Listen(logout, _ => Cancel()); // the logout means that the pin couldn't be fetched
        Listen(pageRequested, _ => Cancel()); // the player has asked again after the time limit
        ListenOnce(pinRetrieved, () =>
        {
            Release();
            // A player who has meanwhile moved to another scene isn't interrupted.
            if (director.TopScene == scene) Show();
        });
        loading.ShowCanvas(page == PrivacyPage.Deleted ? DeletedAccountTimeout : Timeout, delay: 0, hideSignals: [pinRetrieved, logout]);
        // Dispatched last, so that the listeners and the loading canvas are in place even if the
        // answer comes at once.
        pinRequest.Dispatch();
    }

    void Show()
    {
        // Built only now, because the address takes the pin that the account holds at this moment.
        string address = pages.AddressOf(page);
        if (page == PrivacyPage.DoNotSell) stage.Browser.Open(address);
        else new PagePopup(Words.Title, Words.Text, $"Your ID: {account.Hvid}", () => stage.Browser.Open(address)).Show(popups);
    }
}
