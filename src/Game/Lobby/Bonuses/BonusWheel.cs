/*
 * Shows a wheel of amounts that turns to a given segment and then displays the amount won in its
 * hub. A click on the hub only raises SpinClicked; the owner locks the button and calls SpinTo
 * with the result. Show must come before SpinTo, since the hub takes its text from the amounts set
 * there. During the spin TurnBy rotates the disc and plays a sound for passing segments, and at
 * the end the disc is redrawn in its final position.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The daily wheel, with its lamps and the button in its middle.</summary>
public sealed class BonusWheel : Node
{
    public const float Radius = 246;

    const float HubRadius = 62, Segment = 360f / Wheel.Segments;
    const float SpinDuration = 8; // seconds
    const int SpinCount = 2;

    readonly IAudioManager audio;
    readonly DailyBonusAnimationController lamps = new(Radius);
    readonly Disc disc = new();
    readonly Hub hub;
    Motion? spin;
    int peg;

    public BonusWheel(IAudioManager audio)
    {
        this.audio = audio;
        Size = new(2 * Radius);
        Add(new Drawing(Size.X, Size.Y, (canvas, area) => Wheel.Rim(canvas, area.MidX, area.MidY, Radius, _ => 0)), Place.Center());
        Add(lamps, Place.Center());
        Add(disc, Place.Center());
        Add(new Drawing(60, 80, (canvas, area) => Wheel.Pointer(canvas, area.MidX, area.MidY)), Place.Top(-14));
        hub = Add(new Hub(() => SpinClicked?.Invoke()), Place.Center());
    }

    public event Action? SpinClicked;

    /// <param name="amounts">Starts with the segment at the top and goes on counter-clockwise.</param>
    public void Show(IEnumerable<int?> amounts)
    {
        // A missing amount becomes an empty text, so that the later ones keep their segment index.
        disc.Amounts = [.. amounts.Select(amount => amount == null ? "" : TextUtil.GetFormattedChipString(amount.Value))];
        disc.Redraw();
        lamps.Play(DailyBonusAnimationState.INITIAL);
    }

    /// <summary>Disables the button, because the wheel can be spun only once.</summary>
    public void LockButton() => hub.Usable = false;

    /// <summary>
    /// The segment is an index into the amounts given to Show. The way is two full turns plus that
    /// many segments, so segment 3 ends at 720 degrees and three segments.
    /// </summary>
    public void SpinTo(int segment, Action onComplete)
    {
        float way = SpinCount * 360 + segment * Segment;
        lamps.Play(DailyBonusAnimationState.SPINNING);
        spin = new Tween(this, SpinDuration, share => TurnBy(way * share), Ease.CubicOut).Then(() =>
        {
            disc.Stop(segment);
            hub.Result = disc.Amounts[segment];
            lamps.Play(DailyBonusAnimationState.SPINCOMPLETE);
            onComplete();
        });
    }

    public void Stop() => spin?.Kill();

    void TurnBy(float degrees)
    {
        disc.Angles = new(0, 0, -degrees);
        // The added half moves the change to the middle between two segments: 0.4 segments give 0,
        // 0.6 give 1 and 1.4 still 1. The sound plays once per change, even if one frame passes
        // several segments.
        int passed = (int)(degrees / Segment + 0.5f);
        if (passed != peg) audio.PlaySfx("Daily bonus spin");
        peg = passed;
    }

    sealed class Disc : Node
    {
        int won = -1;

        public Disc() => Size = new(2 * Radius);

        public string[] Amounts { get; set; } = [.. Enumerable.Repeat("", Wheel.Segments)];

        // The highlight must stay at the top, so the stopped wheel is drawn in its final position instead of being rotated.
        public void Stop(int won)
        {
            this.won = won;
            Angles = default;
            Redraw();
        }

        /// <summary>
        /// Until Stop is called, won is -1: Math.Max keeps the turn at 0 then, while the -1 itself
        /// is passed on as the winner.
        /// </summary>
        protected override void Draw(SKCanvas canvas) =>
            Wheel.Draw(canvas, Radius, Radius, Radius, Amounts, turn: Math.Max(0, won) * Segment, won);
    }

    sealed class Hub : DrawnButton
    {
        public Hub(Action click) : base(2 * HubRadius, 2 * HubRadius, (_, _, _) => { }, click) => Name = "SPIN";

        public string Result { get; set { if (Set(ref field, value)) Redraw(); } } = "";

        protected override void Draw(SKCanvas canvas)
        {
            bool hasResult = Result != "";
            // A result replaces the name and is drawn in the normal state, even if the button is
            // locked by then. An empty result leaves the name in place.
            Wheel.Hub(canvas, HubRadius, HubRadius, HubRadius, hasResult ? Result : Name, hasResult ? Press.Normal : State);
        }
    }
}
