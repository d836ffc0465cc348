using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Where the player signs in: a few ways in, or a bar while the game does it by itself.</summary>
public sealed class IntroScreen : Node
{
    const float FadeTime = 0.3f;

    readonly LoginButtons ways;
    readonly LoadingBar progress = new();

    public IntroScreen(bool hasFacebook)
    {
        Add(new Terrace(), Place.Ground);
        Add(progress, Place.Top(458));
        ways = Add(new LoginButtons(hasFacebook), Place.Top(554));
        if (BuildInfo.BuildType != BuildType.PRODUCTION)
            Add(new Label($"{BuildInfo.Version} ({BuildInfo.BuildNumber})", Text.Small, Palette.Paper.Fade(0.6f)), Place.TopRight(20, 16).ByEdge);
        progress.Active = ways.Active = false;
    }

    public event Action<LoginSettings>? LoginClicked
    {
        add => ways.LoginClicked += value;
        remove => ways.LoginClicked -= value;
    }

    public event Action<string>? LinkClicked
    {
        add => ways.LinkClicked += value;
        remove => ways.LinkClicked -= value;
    }

    /// <param name="withLegal">The player hasn't agreed yet: pressing a button means that he does.</param>
    public void ShowLoginButtons(bool withLegal)
    {
        ways.HasLegal = withLegal;
        Change(progress, ways);
    }

    public void ShowLoginProgress()
    {
        progress.Begin();
        Change(ways, progress);
    }

    static void Change(Node from, Node to)
    {
        from.Touchable = false;
        from.FadeTo(0, FadeTime).Then(() => from.Active = from.Touchable);
        (to.Active, to.Touchable) = (true, true);
        to.FadeTo(1, FadeTime);
    }
}
