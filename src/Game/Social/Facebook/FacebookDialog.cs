/*
 * Asks for a name and for leave to see the player's friends, and reports the outcome by one of two
 * events. Both ways out dismiss the dialog before they raise their event, so handlers run after
 * the dismissal. The name is trimmed for the check and for the event alike.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The login dialog of <see cref="FacebookStandIn"/>. It has no password field, because players would type their real one.</summary>
public sealed class FacebookDialog : Popup
{
    const float Gap = 12;
    const int LongestName = 30;

    readonly TextField name;
    readonly CheckBox friends = new("Let the game see my friends", on: true);
    readonly Button signIn;

    public FacebookDialog() : base("Facebook", 620, 372, closes: false)
    {
        Paper.Add(new Label("A stand-in on this computer, not the real Facebook.", Text.Message), Place.Top(38));
        name = Paper.Add(new TextField("Name", Paper.Size.X, changed: _ => Check()) { MaxLength = LongestName }, Place.Top(96));
        Paper.Add(friends, Place.TopLeft(0, 132).ByEdge);
        float half = (Paper.Size.X - Gap) / 2;
        signIn = Paper.Add(new Button("Log in", Kind.Go, SignIn, Icon.Facebook) { Size = new(half, 64) }, Place.BottomRight(0, 0).ByEdge);
        Paper.Add(new Button("Cancel", Kind.Secondary, Leave) { Size = new(half, 64) }, Place.BottomLeft(0, 0).ByEdge);
        name.Entered += SignIn;
        // The name starts empty, and the field reports only changes, so the button has to be
        // switched off here.
        Check();
    }

    /// <summary>Raised with the player's name, and whether the game may see his friends.</summary>
    public event Action<string, bool>? SignedIn;
    public event Action? Cancelled;

    protected override void Leave()
    {
        Dismiss();
        Cancelled?.Invoke();
    }

    void Check() => signIn.Usable = name.Text.Trim() != "";

    void SignIn()
    {
        // The field's Entered event comes here without passing the button, so an empty name must
        // be stopped again.
        if (!signIn.Usable) return;
        Dismiss();
        SignedIn?.Invoke(name.Text.Trim(), friends.On);
    }
}
