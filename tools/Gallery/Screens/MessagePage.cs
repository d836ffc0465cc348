/*
 * Shows popups in turn, one per beat, over the sign-in screen or over the lobby. Messages holds
 * functions that make the popups; its Play runs them on the page it is given, and its Moments are
 * computed from the same list, so both stay in step when a popup is added. Each of the two pages
 * has its own list and hands Moments and Play on to it.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Look;

namespace Quellin.Gallery;

/// <summary>Popups on a page, one after the other.</summary>
sealed class Messages(params Func<Popup>[] messages)
{
    const float Beat = 1; // seconds

    /// <summary>
    /// Popup i appears at i beats and its moment is 0.9 beats later, just before the next one
    /// replaces it: 0.9, 1.9, 2.9 and so on.
    /// </summary>
    public float[] Moments => [.. messages.Select((_, i) => (i + 0.9f) * Beat)];

    public IEnumerator<Wait> Play(Node page)
    {
        // One manager serves the whole sequence; it is made when Play starts, because it needs the
        // page.
        var popups = new PopupManager(new(page), new Silence());
        Popup? last = null;
        foreach (var make in messages)
        {
            // The old popup goes before the new one is made. After the loop nothing is dismissed,
            // so the last popup stays on the page.
            last?.Dismiss();
            (last = make()).Show(popups);
            yield return Wait.For(Beat);
        }
    }
}

/// <summary>The popups around signing in.</summary>
sealed class LoginMessagePage : Page
{
    readonly IntroScreen intro = new(hasFacebook: true);

    /// <summary>
    /// Functions instead of finished popups, so that a popup is made only when its turn comes.
    /// Nothing is static because a field initializer can't use instance methods.
    /// </summary>
    readonly Messages messages = new(
        () => new LegalPopup(Terms("Please read what is new and accept it to go on playing."), Nothing),
        () => new LegalPopup(Terms(string.Join(' ', Enumerable.Repeat("There is more to read than there is room for.", 20))), Nothing),
        () => new LinkPopup(_ => { }),
        () => LoginErrorPopup.OfBan(new() { Banned = new() { Remaining = new() { Days = 2, Hours = 4 } } }, Nothing),
        () => LoginErrorPopup.Of("""{"update":{"version":9}}"""),
        () => LoginErrorPopup.Of("?"),
        LoginErrorPopup.OfConnection);

    public LoginMessagePage() : base("Login messages") => Add(intro, Place.All());

    public override float[] Moments => messages.Moments;

    protected override void OnStart()
    {
        intro.ShowLoginButtons(withLegal: true);
        Run(messages.Play(this));
    }

    /// <summary>
    /// Only the message varies: one call passes a single sentence, the other repeats a sentence 20
    /// times to get a text too long for the popup.
    /// </summary>
    static LegalModel Terms(string message) => new()
    {
        Texts = new()
        {
            Title = "Our terms have changed",
            Message = message,
            ToSButton = "Terms of Service",
            PpButton = "Privacy Policy",
            Button = "Accept",
        },
    };

    static void Nothing() { }
}

/// <summary>The popups for messages of the server, for leaving, and for rating the game.</summary>
sealed class LobbyMessagePage() : LobbyPage("Lobby messages")
{
    const string Data = "You can ask for a copy of all that we keep about you, or have it deleted. "
        + "The page opens in your browser and knows your account already.";

    /// <summary>
    /// The two release popups differ in their data: one has minutes remaining, the other a
    /// reconnect time whose minimum and maximum are both 12.
    /// </summary>
    readonly Messages messages = new(
        () => new OkCancelPopup(new()
        {
            Title = "ARE YOU SURE?",
            Content = "Do you want to remove 2 of your friends?",
            OkButtonTitle = "REMOVE",
            Kind = Kind.Danger,
        }),
        () => new ServerReleaseNotificationPopup(new() { remainingMinutes = 5 }),
        () => new ServerReleaseNotificationPopup(new() { minReconnectTime = 12, maxReconnectTime = 12 }, Nothing),
        () => PopupExit.FromApp(Nothing),
        () => PopupExit.FromTreasureHunt(Nothing),
        () => new RatePopup(_ => { }),
        () => new FacebookLoginPopup(Nothing),
        () => new PagePopup("Your data", Data, "Your ID: 48201733", Nothing));

    public override float[] Moments => messages.Moments;

    /// <summary>
    /// Replaces the lobby's own sequence. The rooms are still there behind the popups, because the
    /// inherited OnStart shows them before it runs this.
    /// </summary>
    protected override IEnumerator<Wait> Play() => messages.Play(this);

    static void Nothing() { }
}
