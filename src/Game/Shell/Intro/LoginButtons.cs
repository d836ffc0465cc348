using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The buttons for signing in, and the legal texts that a player accepts by that.</summary>
public sealed class LoginButtons : Node
{
    const float Tall = 72;

    readonly LegalText legal = new();
    readonly ButtonGlow glow = new();

    /// <param name="width">The width of a button.</param>
    public LoginButtons(bool hasFacebook, float width = 300)
    {
        Size = new(700, 260);
        float aside = hasFacebook ? width / 2 + 20 : 0;
        glow.Size = new(width, Tall);
        Add(glow, Place.Top(aside, 36)); // behind the recommended button
        Add(MakeButton("Play as guest", Kind.Primary, Icon.Play, LoginSettings.Guest_Login, width), Place.Top(-aside, 36));
        if (hasFacebook) Add(MakeButton("Facebook", Kind.Secondary, Icon.Facebook, LoginSettings.Facebook_Login, width), Place.Top(aside, 36));
        Add(legal, Place.Top(224));
    }

    public event Action<LoginSettings>? LoginClicked;

    public event Action<string>? LinkClicked
    {
        add => legal.LinkClicked += value;
        remove => legal.LinkClicked -= value;
    }

    /// <summary>True if the player hasn't accepted the legal texts yet: pressing a button accepts them.</summary>
    public bool HasLegal { set => legal.Active = value; }

    /// <summary>Highlights the recommended button.</summary>
    public void Glow() => glow.Glow();

    Button MakeButton(string words, Kind kind, Icon icon, LoginSettings settings, float width) =>
        new(words, kind, () => LoginClicked?.Invoke(settings), icon) { Size = new(width, Tall) };
}
