/*
 * Plays a timed sequence of overlapping popups, once when the page starts and again at the press
 * of a button. OnCreate makes the one manager that the popups go through, so it must run before
 * Remove or Play. Play sets the order with waits: two popups at 0 s, an IMMEDIATE one at 1 s that
 * is dismissed at 1.3 s, and the first dismissed at 2.8 s.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Gallery;

/// <summary>A popup waits for another one; an urgent one replaces it, and it is shown again while it is still closing.</summary>
sealed class PopupPage : ControlPage
{
    /// <summary>
    /// Null until OnCreate; the constructor's buttons read it when pressed, not when they are made.
    /// </summary>
    PopupManager? popups;

    public PopupPage() : base("Popups")
    {
        Desk.Add(new Button("A message", Kind.Secondary, () => Remove()), Place.Center(0, 60));
        Desk.Add(new Button("Two messages and an urgent one", Kind.Secondary, () => Run(Play())), Place.Center(0, -20));
    }

    public override float[] Moments => [0.1f, 1, 1.2f, 1.5f, 2.5f, 4];

    protected override void OnCreate() => popups = new(new Layers(this), new Silence());

    protected override void OnStart() => Run(Play());

    IEnumerator<Wait> Play()
    {
        var first = Remove();
        Popup second = new MessagePopup(
            "SORRY", "You are banned from purchasing items.\nIf you have any questions, please send a feedback.", "CLOSE", kind: Kind.Primary);
        second.Show(popups!);
        yield return Wait.For(1);
        const string lost = "Connection lost. Please check your internet connection and try to reconnect.";
        var urgent = new MessagePopup("No connection", lost, "Reconnect") { Priority = PopupPriority.IMMEDIATE };
        urgent.Show(popups!);
        yield return Wait.For(0.3);
        urgent.Dismiss();
        yield return Wait.For(1.5);
        first.Dismiss();
    }

    MessagePopup Remove()
    {
        var popup = new MessagePopup("ARE YOU SURE?", "Do you want to remove 2 of your friends?", "REMOVE", refuse: "CANCEL", kind: Kind.Danger);
        popup.Show(popups!);
        return popup;
    }
}
