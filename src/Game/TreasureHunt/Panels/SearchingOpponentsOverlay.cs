/*
 * Covers the map with a mask, the player's picture and a turning ring while opponents are sought.
 * Show and Hide fade the overlay and share one motion, which is killed before the next begins. The
 * ring turns only while the node is active, because OnEnable starts it and OnDisable kills it.
 * Cancelling only raises an event; the overlay closes when Hide is called.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Lies over the map while the server looks for players.</summary>
public sealed class SearchingOpponentsOverlay : Node
{
    const float FadeTime = 0.369f, Radius = 110, SecondsPerTurn = 4, FramesForTurn = 20;

    static readonly Avatar[] others = [Avatar.Fox, Avatar.Zola, Avatar.Otto];

    /// <summary>
    /// A node of its own, so that it can turn while the three avatars and the player's picture
    /// stand still.
    /// </summary>
    readonly Node ring;
    readonly Label step = new("", Text.Body, Palette.Mist);
    readonly Button cancel;
    Motion? fade, turn;

    public SearchingOpponentsOverlay()
    {
        Solid = Modal = true;
        Active = false;
        Alpha = 0;
        Add(new Drawing((canvas, area) => Surfaces.Mask(canvas, area, Surfaces.Deep)), Place.Ground);
        ring = Add(new Drawing(2 * Radius, 2 * Radius, DrawRing), Place.Center(0, 80));
        Add(Picture, Place.Center(0, 80));
        Add(new Drawing(2 * Radius, 2 * Radius, DrawOthers), Place.Center(0, 80));
        Add(new Label("Searching for opponents", Text.Title, Palette.Paper), Place.Center(0, -82));
        Add(step, Place.Center(0, -118));
        cancel = Add(new Button("Cancel", Kind.Ghost, () => OnSearchCancel?.Invoke()) { Size = new(220, 60) }, Place.Center(0, -196));
    }

    public event Action? OnSearchCancel;

    public ProfilePicture Picture { get; } = new(Radius * 1.12f);
    /// <summary>
    /// Tells whether the overlay is wanted, not whether it can be seen: it is false during the fade
    /// after Hide.
    /// </summary>
    public bool IsOpen { get; private set; }

    public void Show(int step, int steps)
    {
        this.step.Text = $"Step {step} of {steps}";
        // HideCancel may have removed the button in an earlier search.
        cancel.Active = true;
        IsOpen = Active = true;
        fade?.Kill();
        fade = FadeTo(1, FadeTime);
    }

    public void Hide()
    {
        if (!IsOpen) return;
        IsOpen = false;
        fade?.Kill();
        // The node is switched off only after the fade, and that also ends the turning.
        fade = FadeTo(0, FadeTime).Then(() => Active = false);
    }

    /// <summary>The others have been found, and wait for the player.</summary>
    public void HideCancel() => cancel.Active = false;

    protected override void OnEnable() =>
        turn = ring.SpinTo(new(0, 0, -360), SecondsPerTurn, Ease.Linear).Repeat(Loop.Again).Pace(FramesForTurn);
    protected override void OnDisable() => turn?.Kill();

    protected override bool OnPress(Pointer pointer) => true;

    static void DrawRing(SKCanvas canvas, SKRect area)
    {
        Brush.Light(canvas, Brush.Around(area.MidX, area.MidY, Radius * 2), Palette.Gold.Fade(0.45f));
        canvas.DrawCircle(area.MidX, area.MidY, Radius, Brush.Line(Palette.Paper.Fade(0.2f), 3));
        // Each arc is 42 degrees long and, before the ring turns, ends 20 degrees ahead of an
        // avatar. The first avatar is at about -29 degrees, so its arc runs from about -91 to -49.
        for (int i = 0; i < others.Length; i++)
            canvas.DrawArc(Brush.Around(area.MidX, area.MidY, Radius), AngleOf(i) * 180 / MathF.PI - 62, 42, false,
                Brush.Line(Palette.Gold, 4));
    }

    static void DrawOthers(SKCanvas canvas, SKRect area)
    {
        for (int i = 0; i < others.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(AngleOf(i));
            Avatars.Draw(canvas, others[i], area.MidX + cos * Radius, area.MidY + sin * Radius, 27);
        }
    }

    /// <summary>
    /// In radians, spread evenly over the circle: about -0.5, 1.59 and 3.69 for the three avatars.
    /// </summary>
    static float AngleOf(int index) => index * MathF.Tau / others.Length - 0.5f;
}
