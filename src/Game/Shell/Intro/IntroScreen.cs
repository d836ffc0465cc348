using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The login screen: buttons for the ways to sign in, or a progress bar during an automatic login.</summary>
public sealed class IntroScreen : Node
{
    const float FadeTime = 0.3f;

    readonly LoginButtons buttons;
    readonly LoadingBar progress = new();
    readonly TutorialPanelView offer;

    public IntroScreen(bool hasFacebook)
    {
        Add(new Terrace(), Place.Ground);
        Add(progress, Place.Top(458));
        buttons = Add(new LoginButtons(hasFacebook), Place.Top(554));
        offer = Add(new TutorialPanelView(hasFacebook), Place.All());
        if (BuildInfo.BuildType != BuildType.PRODUCTION)
            Add(new Label($"{BuildInfo.Version} ({BuildInfo.BuildNumber})", Text.Small, Palette.Paper.Fade(0.6f)), Place.TopRight(20, 16).ByEdge);
        foreach (var each in (LoginButtons[])[buttons, offer.Login])
        {
            each.LoginClicked += settings => LoginClicked?.Invoke(settings);
            each.LinkClicked += link => LinkClicked?.Invoke(link);
        }
        progress.Active = buttons.Active = offer.Active = false;
    }

    public event Action<LoginSettings>? LoginClicked;
    public event Action<string>? LinkClicked;

    /// <param name="withLegal">True if the player hasn't accepted the legal texts yet: pressing a button accepts them.</param>
    public void ShowLoginButtons(bool withLegal)
    {
        buttons.HasLegal = withLegal;
        Change(buttons);
    }

    public void ShowLoginProgress()
    {
        progress.Begin();
        Change(progress);
    }

    /// <summary>Offers the tutorial to a new player.</summary>
    public void ShowTutorial()
    {
        offer.Active = true;
        offer.Show();
    }

    void Change(Node to)
    {
        foreach (var other in (Node[])[buttons, progress, offer])
        {
            if (other != to) Hide(other);
        }
        to.Active = true;
        to.Touchable = true;
        to.FadeTo(1, FadeTime);
    }

    static void Hide(Node node)
    {
        node.Touchable = false;
        node.FadeTo(0, FadeTime).Then(() => node.Active = node.Touchable);
    }
}
