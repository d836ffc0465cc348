/*
 * Checks the order in which popups open, close, return and are destroyed, with real layers and a
 * stage that the tests step through time. Show creates a popup, gives it to the manager and makes
 * it write its name to told when it is shown or dismissed. Opening and closing take time, so short
 * runs of 0.1 or 0.2 seconds catch a popup halfway, and a run of a second lets it finish.
 * AssertOnScreen then checks the result as a player would meet it, by asking the stage what lies
 * at a point.
 */
using Quellin.Engine;
using Quellin.Look;
using static Quellin.Framework.PopupPriority;

namespace Quellin.Framework.Tests;

public sealed class PopupTests : IDisposable
{
    readonly Stage stage = new();
    readonly Layers layers;
    readonly PopupManager popups;
    readonly List<string> told = [];

    public PopupTests()
    {
        layers = new(stage);
        popups = new(layers, new LogBook());
    }

    public void Dispose() => stage.Dispose();

    Popup Show(string name, PopupPriority priority = NORMAL, Node? scene = null)
    {
        var popup = new Popup(name, 400, 300) { Name = name, Priority = priority };
        scene?.Add(popup);
        ShowAgain(popup);
        return popup;
    }

    void ShowAgain(Popup popup) =>
        popup.Show(popups, () => told.Add($"{popup.Name} shown"), onDismiss: () => told.Add($"{popup.Name} dismissed"));

    /// <summary>
    /// The corner lies outside the popups, so this finds the mask behind them, or null when there
    /// is none.
    /// </summary>
    Node? Mask => stage.At(new(5, 5));

    /// <summary>The popup has its full size, and nothing behind it can be clicked.</summary>
    void AssertOnScreen(Popup popup)
    {
        Assert.True(popup is { Awake: true, Touchable: true, Alpha: 1, Scale: { X: 1, Y: 1 } }, $"{popup.Name} is not on the screen.");
        // (200, 150) is the middle of a popup of 400 by 300. If something lay over it, the stage
        // would name that instead.
        Assert.Equal(popup, stage.At(popup.IntoView(new(200, 150))));
        Assert.Equal(Surfaces.Dark, Mask?.Alpha);
    }

    [Fact]
    public void A_popup_that_was_still_closing_for_an_urgent_one_is_shown_again_afterwards()
    {
        var a = Show("A");
        stage.Run(1);
        var c = Show("C", IMMEDIATE);
        // Too short for A to finish closing. C is dismissed before its turn comes, which is why
        // told has no "C shown", and A must open again from halfway.
        stage.Run(0.2);
        c.Dismiss();
        stage.Run(1);
        AssertOnScreen(a);
        Assert.Equal(["A shown", "A dismissed", "C dismissed", "A shown"], told);
    }

    [Fact]
    public void A_popup_shown_again_waits_for_an_urgent_popup()
    {
        var a = new Popup("A", 400, 300) { Name = "A" };
        Popup? c = null;
        // The urgent popup is requested while A is being dismissed, so it is already in line when
        // A is shown again and A has to wait behind it.
        a.Show(popups, onDismiss: () => c = Show("C", IMMEDIATE));
        stage.Run(1);
        a.Dismiss();
        stage.Run(0.2);
        ShowAgain(a);
        stage.Run(1);
        AssertOnScreen(c!);
        Assert.False(a.Awake);
        c!.Dismiss();
        stage.Run(1);
        AssertOnScreen(a);
    }

    [Theory]
    [InlineData(LOW, NORMAL, "B A")]
    [InlineData(NORMAL, NORMAL, "A B")]
    [InlineData(NORMAL, LOW, "A B")]
    [InlineData(IMMEDIATE, NORMAL, "A B")]
    [InlineData(IMMEDIATE, IMMEDIATE, "B A")]
    public void Popups_are_shown_by_priority(PopupPriority first, PopupPriority second, string order)
    {
        // Both are requested before any frame runs, so priority decides and not the time of
        // opening. Equal popups keep their order, except that of two urgent ones the later comes
        // first.
        Popup[] both = [Show("A", first), Show("B", second)];
        stage.Run(1);
        string seen = "";
        while (popups.PopupCount > 0)
        {
            // Single also fails if both are awake, or none.
            var shown = both.Single(popup => popup.Awake);
            AssertOnScreen(shown);
            seen += $" {shown.Name}";
            shown.Dismiss();
            stage.Run(1);
        }
        Assert.Equal(order, seen.Trim());
        Assert.Null(Mask);
    }

    [Theory]
    [InlineData(0.2), InlineData(0.7)]
    public void A_popup_shown_again_while_it_closes_opens_again_and_reports_each_close_once(double rest)
    {
        var popup = Show("A", scene: layers.Scenes);
        stage.Run(rest); // it may not have finished opening
        popup.Dismiss();
        stage.Run(0.2);
        ShowAgain(popup);
        stage.Run(1);
        AssertOnScreen(popup);
        popup.Dismiss();
        stage.Run(1);
        // The close that was interrupted and the one at the end count once each; reopening must
        // not repeat or swallow a report.
        Assert.Equal(2, told.Count(line => line == "A dismissed"));
        // While shown, a popup may hang elsewhere in the tree. Afterwards it must be back under
        // the node it came from.
        Assert.Equal(layers.Scenes, popup.Parent);
        Assert.Null(Mask);
    }

    [Fact]
    public void The_mask_stays_for_the_next_popup_when_two_close_together()
    {
        Popup[] all = [Show("A"), Show("B"), Show("C")];
        stage.Run(1);
        all[0].Dismiss();
        stage.Run(0.1);
        // B is dismissed a moment after A, while the change between them is still going on. The
        // mask must not vanish with either, as C needs it.
        all[1].Dismiss();
        stage.Run(1);
        AssertOnScreen(all[2]);
    }

    [Fact]
    public void A_popup_goes_with_its_scene_and_makes_room_for_the_next()
    {
        var scene = layers.Scenes.Add(new Node());
        Show("A", scene: scene);
        Show("waits", scene: scene);
        // Neither this popup nor the next is a child of the scene. They are tied to it by GoesWith
        // and ClosesWithScene, and must leave the queue without ever being shown.
        new Popup("Leave?", 400, 300) { GoesWith = scene }.Show(popups, onShow: () => Assert.Fail("Its screen has gone."));
        new Popup("Exit?", 400, 300) { ClosesWithScene = true }.Show(popups, onShow: () => Assert.Fail("Its scene has gone."));
        var next = Show("next");
        stage.Run(1);
        scene.Destroy();
        stage.Run(1);
        AssertOnScreen(next);
        // A was open, so its dismissal is reported. "waits" never opened and leaves no trace.
        Assert.Equal(["A shown", "A dismissed", "next shown"], told);
        Assert.Equal(1, popups.PopupCount);
    }

    [Fact]
    public void A_popup_is_destroyed_when_it_has_closed_for_good()
    {
        var a = Show("A");
        stage.Run(1);
        var b = Show("B", IMMEDIATE);
        stage.Run(1);
        // A has closed for the urgent popup but is due to return, so it must not be destroyed yet.
        Assert.False(a.Gone);
        a.Dismiss(); // while it is waiting to be shown again
        b.Dismiss();
        stage.Run(1);
        Assert.True(a.Gone && b.Gone);
        // A was reported as dismissed when it made way for B. Dismissing it again while it waits
        // must not add a second report.
        Assert.Equal(["A shown", "A dismissed", "B shown", "B dismissed"], told);
    }

    [Fact]
    public void A_popup_of_a_scene_that_was_dismissed_while_it_waited_can_be_shown_later()
    {
        var first = Show("A");
        var waiting = Show("B", scene: layers.Scenes);
        // Dismissed before it was ever shown. It belongs to a scene, so it has to outlive this and
        // be ready for ShowAgain.
        waiting.Dismiss();
        first.Dismiss();
        stage.Run(1);
        ShowAgain(waiting);
        stage.Run(1);
        AssertOnScreen(waiting);
    }
}
