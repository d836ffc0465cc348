/*
 * Offers the tutorial in a Welcome bubble with two buttons. Accepting only raises an event, which
 * the mediator turns into a report and an OpenTutorialSignal. Declining raises an event too, but
 * the view itself then swaps the buttons for the login.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Welcomes a new player and offers the tutorial. If he declines, the login buttons take its place.</summary>
public sealed class TutorialPanelView : Node
{
    const float Fade = 0.5f;

    readonly Welcome welcome;
    readonly Node buttons = new();
    readonly ButtonGlow glow = new(Palette.Leaf);

    public TutorialPanelView(bool hasFacebook)
    {
        AsOne = true;
        welcome = Add(new Welcome(hasFacebook), Place.All());
        welcome.Say("Welcome to Quellin!", "Is this your first game?\nI can show you how to play.");
        welcome.Bubble.Add(buttons, Place.All());
        // The lambda looks up Accepted at the press. The mediator subscribes only after this
        // constructor, when the event is still null.
        var accept = new Button("Show me", Kind.Go, () => Accepted?.Invoke(), Icon.Play) { Size = new(480, 72) };
        glow.Size = accept.Size;
        buttons.Add(glow, Place.Top(220));
        buttons.Add(accept, Place.Top(220));
        buttons.Add(new Button("I know the rules", Kind.Secondary, KnowRules) { Size = new(240, 46) }, Place.Top(303));
    }

    public event Action? Accepted, Declined;

    public LoginButtons Login => welcome.Login;

    /// <summary>
    /// Starts hidden, and begins to fade in after 0.3 s.
    /// </summary>
    public void Show()
    {
        Alpha = 0;
        After(0.3f, FadeIn);
        glow.Glow();
    }

    // On the very first start the first picture of the hostess takes nearly as long as the fade, which would hardly be seen.
    void FadeIn()
    {
        Alpha = 0.01f;
        After(0, () => FadeTo(1, 0.369f)); // in the frame after that picture
    }

    /// <summary>
    /// The buttons are locked first, so that a second press during the fade can't raise Declined
    /// again. The words and buttons fade out while the login fades in.
    /// </summary>
    void KnowRules()
    {
        buttons.Touchable = false;
        glow.Stop();
        Declined?.Invoke();
        new Timeline(this)
            .Append(buttons.FadeTo(0, Fade)).Join(welcome.HideWords(Fade)).Join(Login.FadeTo(1, Fade))
            .Call(ShowLogin);
    }

    /// <summary>
    /// Runs when the buttons have faded out. The login is already visible, but Touchable is set
    /// only when the text has been typed to its end.
    /// </summary>
    void ShowLogin()
    {
        buttons.Active = false;
        welcome.Typewriter("Then take a seat!", "You can find the tutorial under How to play.").Then(() => Login.Touchable = true);
    }
}

/// <summary>
/// Connects the panel to the reports and to the tutorial's opening.
/// </summary>
public sealed class TutorialPanelMediator(TutorialPanelView view, TutorialModel tutorial, TutorialFunnel funnel,
    OpenTutorialSignal openTutorial, IKeltraLogger logger) : Mediator
{
    protected override void OnRegister()
    {
        // Reports before dispatching, so the answer carries the UniqueId of this offer.
        view.Accepted += () =>
        {
            Report("Accepted");
            openTutorial.Dispatch(TutorialView.OpenedFrom.Firstcomer);
        };
        view.Declined += () => Report("Rejected");
        // Must come before the first report, because it creates the UniqueId that the funnel sends
        // along.
        tutorial.IncrementGroupId();
        logger.I($"TutorialPanel Opened. UniqueId : {tutorial.UniqueId}");
        Report("Opened");
    }

    /// <summary>
    /// The funnel turns the answer into lower case, so "Opened" is logged as "opened".
    /// </summary>
    void Report(string answer) => funnel.Report("lobby", "welcome_screen", answer);
}
