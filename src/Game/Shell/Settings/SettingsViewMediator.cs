using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Shows the settings as they are whenever the player opens them, and takes over what he changes.</summary>
public sealed class SettingsViewMediator(SettingsView view, SwitchedSettings settings, AppModel app, UserModel userModel, HalvexModel account, LegalModel legal,
    ProfilePictureHelper pictures, IExperimentsVaroService experiments, LegalModelUpdateSignal legalUpdated, ShowLegalPolicySignal legalSeen,
    PrivacyPageSignal showPage, UserLogoutSignal logout, LoginSuccessSignal loggedIn) : Mediator
{
    protected override void OnRegister()
    {
        view.Offer(settings.Sound, settings.Music, settings.Vibration, settings.Notifications, settings.Challenge);
        view.Opened += OnOpened;
        view.TermsClicked += () => Read(LegalModel.LegalType.TermsOfService, legal.ToSUpdated, legal.ToSLink);
        view.PrivacyClicked += () => Read(LegalModel.LegalType.PrivacyPolicy, legal.PpUpdated, legal.PpLink);
        view.DataClicked += () => showPage.Dispatch(PrivacyPage.DataRequest);
        view.SharingClicked += () =>
        {
            showPage.Dispatch(PrivacyPage.DoNotSell);
            view.Close(); // the button may have other words when the player comes back
        };
        view.Account.LogoutClicked += LogOut;
        Listen(legalUpdated, ShowLinks);
        Listen(loggedIn, (_, _) => view.Close()); // they may be another player's now
        Listen(experiments.OnUpdate, ShowLinks);
    }

    void OnOpened()
    {
        view.Account.Show(app.loginPlatform, account.Hvid);
        pictures.RequestProfilePicture(userModel.user, view.Account.Picture);
        ShowLinks();
        experiments.GetExperiment(VaroExperiments.CcpaAllGames); // the player may have decided otherwise in his browser
    }

    void ShowLinks() => view.ShowLinks(legal.ToSUpdated, legal.PpUpdated, account.GdprEnabled, WordsFor(experiments.GetVariantForExperiment(VaroExperiments.CcpaAllGames)));

    // Only some players have the choice.
    static string WordsFor(string? variant) => variant switch
    {
        null or "" or "control" or "holdout" => "",
        "OptedOut" => "ENABLE LIMITED\nDATA SHARING",
        _ => "DO NOT SELL\nMY INFO"
    };

    void Read(LegalModel.LegalType type, bool isNew, string? address)
    {
        if (isNew) legalSeen.Dispatch(type);
        view.Stage!.Browser.Open(address);
    }

    void LogOut()
    {
        view.Close();
        logout.Dispatch(true);
    }
}
