/*
 * Shows a popup with two text fields and answers through one of two events, SignedIn or Cancelled.
 * Check keeps the login button's Usable up to date after each change, and SignIn obeys it. The
 * popup is dismissed before either event is raised, so a handler finds it already closed.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Asks for the player's account at Facebook.</summary>
public sealed class FacebookDialog : Popup
{
    const float Gap = 12;

    readonly TextField address, password;
    readonly Button signIn;

    public FacebookDialog() : base("Facebook", 620, 372, closes: false)
    {
        Paper.Add(new Label("Sign in to play with your Facebook account.", Text.Message), Place.Top(38));
        address = Paper.Add(new TextField("E-mail address", Paper.Size.X, changed: _ => Check()) { MaxLength = 100 }, Place.Top(96));
        password = Paper.Add(new TextField("Password", Paper.Size.X, changed: _ => Check()) { Secret = true, MaxLength = 100 }, Place.Top(154));
        // Two buttons and the gap fill the width: 572 would give 280 for each.
        float half = (Paper.Size.X - Gap) / 2;
        signIn = Paper.Add(new Button("Log in", Kind.Go, SignIn, Icon.Facebook) { Size = new(half, 64) }, Place.BottomRight(0, 0).ByEdge);
        Paper.Add(new Button("Cancel", Kind.Secondary, Leave) { Size = new(half, 64) }, Place.BottomLeft(0, 0).ByEdge);
        address.Entered += SignIn;
        password.Entered += SignIn;
        // Sets the button before the first change; with empty fields it isn't usable.
        Check();
    }

    public event Action<string, string>? SignedIn;
    public event Action? Cancelled;

    protected override void Leave()
    {
        Dismiss();
        Cancelled?.Invoke();
    }

    /// <summary>
    /// Spaces alone don't count as an address, but they do as a password.
    /// </summary>
    void Check() => signIn.Usable = address.Text.Trim() != "" && password.Text != "";

    void SignIn()
    {
        // The fields' Entered events come here whatever state the button is in.
        if (!signIn.Usable) return;
        Dismiss();
        SignedIn?.Invoke(address.Text, password.Text);
    }
}
