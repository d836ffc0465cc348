/*
 * Tests who gets a press of Escape: a popup, an open side panel or the scene. The constructor
 * connects a BackButton to a stage with two panels in the scene layer, and counts in left how
 * often the scene signal is raised. Each test opens something, types keys through Escape and
 * checks what has closed. xUnit makes a new instance for each test, so the counter and the log
 * start empty.
 */
using Quellin.Engine;

namespace Quellin.Framework.Tests;

public sealed class BackButtonTests : IDisposable
{
    readonly Stage stage = new();
    readonly LogBook log = new();
    readonly Layers layers;
    readonly PopupManager popups;
    readonly BackButtonSignal scene = new();
    readonly FramedPanel settings = new("Settings", 900, 576) { Name = "settings" };
    readonly Profile profile = new() { Name = "profile" };
    int left;

    public BackButtonTests()
    {
        layers = new(stage);
        popups = new(layers, log);
        _ = new BackButton(stage, layers, popups, new Panels(stage, new AudioManager(new Sounds(stage, _ => []) { EffectVolume = 0 }, log), log), scene, log);
        layers.Scenes.Add(settings);
        layers.Scenes.Add(profile);
        scene.Add(() => left++);
    }

    public void Dispose() => stage.Dispose();

    sealed class Profile() : SidePanel(400)
    {
        public int Pages { get; set; }

        /// <summary>
        /// The decrement happens on each call, even at zero. With Pages = 1 the first press sees 1
        /// &gt; 0 and is used up; the second sees 0 &gt; 0, leaves -1 and goes to the base class,
        /// which closes the panel.
        /// </summary>
        protected override bool OnBackButtonPressed() => Pages-- > 0 || base.OnBackButtonPressed();
    }

    void Escape(bool repeat = false)
    {
        stage.Type(new KeyPress(Key.Escape, Repeat: repeat));
        stage.Run(1);
    }

    [Fact]
    public void Escape_goes_to_the_popup_first_then_to_the_panel_then_to_the_scene()
    {
        settings.Open();
        var popup = new Popup("Sure?", 400, 300);
        popup.Show(popups);
        stage.Run(1);
        var seen = new List<(bool, bool, int)>();
        // Each round has one fresh press and one repeated one, but only one thing may react. If
        // repeats counted, settings would be closed in the first round already.
        for (int i = 0; i < 3; i++)
        {
            Escape();
            Escape(repeat: true); // the key is held
            seen.Add((popup.Gone, settings.IsOpen, left));
        }
        Assert.Equal([(true, true, 0), (true, false, 0), (true, false, 1)], seen);
    }

    [Theory]
    [InlineData(0.62f, true), InlineData(0, false)]
    public void Escape_does_not_reach_what_a_question_covers(float mask, bool keeps)
    {
        settings.Open();
        // The popup doesn't react to Escape itself, so it stays in both cases. With a mask of 0.62
        // it also keeps the press from the panel; with 0 the press gets through and closes
        // settings.
        new Popup("Warning", 400, 300) { HandlesBackButton = false, BackgroundMask = mask }.Show(popups);
        Escape();
        Assert.Equal((1, keeps), (popups.PopupCount, settings.IsOpen));
    }

    [Fact]
    public void Opening_a_panel_closes_the_previous_one()
    {
        settings.Open();
        stage.Run(1);
        profile.Pages = 1;
        profile.Open();
        stage.Run(1);
        Assert.False(settings.Active);
        Escape();
        Assert.True(profile.IsOpen);
        Escape();
        Assert.False(profile.Active);
        Assert.Equal(0, left);
        Assert.Contains("I Closing current active panel : settings", log.Lines);
    }

    [Fact]
    public void Opening_a_panel_closes_all_stacked_panels()
    {
        var above = layers.Scenes.Add(new FramedPanel("Friend", 900, 576) { LiesOverOthers = true });
        settings.Open();
        above.Open();
        Assert.True(settings.IsOpen);
        profile.Open();
        // The stage hasn't run since the panels were opened, so IsOpen has to change at once.
        // LiesOverOthers let the second panel leave settings open; profile doesn't set it and
        // closes both.
        Assert.Equal((false, false, true), (settings.IsOpen, above.IsOpen, profile.IsOpen));
    }

    [Fact]
    public void Escape_does_nothing_behind_the_loading_overlay()
    {
        var waiting = new LoadingWidgetService(layers, new(), new());
        var wait = waiting.ShowCanvas(delay: 0);
        Escape();
        Assert.Equal(0, left);
        wait.Hide();
        stage.Run(1);
        Escape();
        Assert.Equal(1, left);
    }
}
