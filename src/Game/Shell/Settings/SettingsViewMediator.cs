/*
 * Connects the lobby's settings panel with the player's account, the legal texts and the data
 * sharing experiment. Registration adds the switches once and subscribes to the view and the
 * signals. Each opening then notes the player and refreshes the account line, picture and links.
 * Later news about legal texts or experiments goes through ShowLinks again, which reads all values
 * afresh.
 */
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Refreshes the settings when the panel opens, and handles its links.</summary>
public sealed class SettingsViewMediator(SettingsView view, SwitchedSettings settings, AppModel app, UserModel userModel, HalvexModel account, LegalModel legal,
    ProfilePictureHelper pictures, IExperimentsVaroService experiments, LegalModelUpdateSignal legalUpdated, ShowLegalPolicySignal legalSeen,
    PrivacyPageSignal showPage, UserLogoutSignal logout, LoginSuccessSignal loggedIn) : Mediator
{
    long player; // for whom the panel was opened

    protected override void OnRegister()
    {
        view.Offer(settings.Sound, settings.Music, settings.Vibration, settings.Notifications, settings.Challenge);
        view.Opened += OnOpened;
        // The flag and the address are read at the click, so an update that arrives while the
        // panel is open counts.
        view.TermsClicked += () => Read(LegalModel.LegalType.TermsOfService, legal.ToSUpdated, legal.ToSLink);
        view.PrivacyClicked += () => Read(LegalModel.LegalType.PrivacyPolicy, legal.PpUpdated, legal.PpLink);
        view.DataClicked += () => showPage.Dispatch(PrivacyPage.DataRequest);
        view.SharingClicked += () =>
        {
            showPage.Dispatch(PrivacyPage.DoNotSell);
            view.Close(); // the link's text may have changed when the player returns
        };
        view.Account.LogoutClicked += LogOut;
        Listen(legalUpdated, ShowLinks);
        // A new login of the same player leaves the panel open. For another player it closes
        // together with the rules and the feedback form, because it still shows the previous
        // account.
        Listen(loggedIn, (_, _) =>
        {
            if (userModel.user.longUID != player) view.CloseAll();
        });
        Listen(experiments.OnUpdate, ShowLinks);
    }

    void OnOpened()
    {
        player = userModel.user.longUID;
        view.Account.Show(app.loginPlatform, account.Hvid);
        pictures.RequestProfilePicture(userModel.user, view.Account.Picture);
        ShowLinks();
        // The links are already drawn from the variant known so far; OnUpdate draws them again
        // when there is news.
        experiments.GetExperiment(VaroExperiments.CcpaAllGames); // the player may have changed his choice in the browser
    }

    void ShowLinks()
    {
        // An empty text hides the link, and the data link beside it then takes the whole row. For
        // example, "control" gives no link and "OptedOut" offers to enable sharing.
        string sharing = WordsFor(experiments.GetVariantForExperiment(VaroExperiments.CcpaAllGames));
        view.ShowLinks(legal.ToSUpdated, legal.PpUpdated, account.GdprEnabled, sharing);
    }

    // Only players in the experiment have a choice.
    static string WordsFor(string? variant) => variant switch
    {
        null or "" or "control" or "holdout" => "",
        "OptedOut" => "ENABLE LIMITED\nDATA SHARING",
        _ => "DO NOT SELL\nMY INFO"
    };

    void Read(LegalModel.LegalType type, bool isNew, string? address)
    {
        // Only a text marked as new is reported as seen; reading it again just opens the browser.
        if (isNew) legalSeen.Dispatch(type);
        view.Stage!.Browser.Open(address);
    }

    void LogOut()
    {
        view.Close();
        logout.Dispatch(true);
    }
}
