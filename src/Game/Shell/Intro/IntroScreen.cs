using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Where the player signs in: a few ways in, or a bar while the game does it by itself.</summary>
public sealed class IntroScreen : Node
{
    const float FadeTime = 0.3f;

    readonly Node ways = new() { Size = new(700, 260) };
    readonly LoadingBar progress = new();
    readonly LegalText legal = new();

    public IntroScreen(bool hasFacebook)
    {
        Add(new Terrace(), Place.Ground);
        Add(progress, Place.Top(458));
        Add(ways, Place.Top(554));
        ways.Add(Way("Play as guest", Kind.Primary, Icon.Play, LoginSettings.Guest_Login), Place.Top(hasFacebook ? -170 : 0, 36));
        if (hasFacebook) ways.Add(Way("Facebook", Kind.Secondary, Icon.Facebook, LoginSettings.Facebook_Login), Place.Top(170, 36));
        ways.Add(legal, Place.Top(224));
        if (BuildInfo.BuildType != BuildType.PRODUCTION)
            Add(new Label($"{BuildInfo.Version} ({BuildInfo.BuildNumber})", Text.Small, Palette.Paper.Fade(0.6f)), Place.TopRight(20, 16).ByEdge);
        progress.Active = ways.Active = false;
    }

    public event Action<LoginSettings>? LoginClicked;

    public event Action<string>? LinkClicked
    {
        add => legal.LinkClicked += value;
        remove => legal.LinkClicked -= value;
    }

    /// <param name="withLegal">The player hasn't agreed yet: pressing a button means that he does.</param>
    public void ShowLoginButtons(bool withLegal)
    {
        legal.Active = withLegal;
        Change(progress, ways);
    }

    public void ShowLoginProgress()
    {
        progress.Begin();
        Change(ways, progress);
    }

    Button Way(string words, Kind kind, Icon icon, LoginSettings settings) =>
        new(words, kind, () => LoginClicked?.Invoke(settings), icon) { Size = new(300, 72) };

    static void Change(Node from, Node to)
    {
        from.Touchable = false;
        from.FadeTo(0, FadeTime).Then(() => from.Active = from.Touchable);
        (to.Active, to.Touchable) = (true, true);
        to.FadeTo(1, FadeTime);
    }
}
