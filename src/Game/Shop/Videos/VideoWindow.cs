/*
 * Plays a clip with one tween over VideoClip.Seconds, whose progress is kept in share and drives
 * the clip, the countdown ring and the progress bar. It ends either through onEnd, when the tween
 * is complete, or through onSkip, from the button or Escape. It doesn't close itself: the
 * callbacks from VideoPlayer do that, after a finished video only when the server has answered or
 * the last try has failed.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows a rewarded video over the whole game. If the player skips it, there is no reward.</summary>
sealed class VideoWindow : ForegroundWindow
{
    const float Bar = 70, Frames = 30; // a second

    readonly int reward;
    readonly Action onEnd, onSkip;
    readonly Drawing screen;
    readonly Button skip;
    float share;

    public VideoWindow(int reward, Action onEnd, Action onSkip)
    {
        this.reward = reward;
        this.onEnd = onEnd;
        this.onSkip = onSkip;
        screen = Add(new Drawing(DrawVideo), Place.Ground);
        skip = Add(new Button("Skip", Kind.Ghost, Skip, Icon.Forward) { Size = new(130, 48) }, Place.TopRight(20, 11).ByEdge);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        new Tween(this, VideoClip.Seconds, Show).Pace(Frames).Then(() =>
        {
            // The window stays open while the reward is collected. A skip in that time would
            // report a second result, and OnEscape checks this flag too.
            skip.Active = false;
            onEnd();
        });
    }

    protected override void OnEscape()
    {
        if (skip.Active) Skip();
    }

    void Skip()
    {
        skip.Active = false;
        // Stops the tween, whose end would otherwise still call onEnd and collect a reward for a
        // skipped video.
        KillMotions();
        onSkip();
    }

    void Show(float share)
    {
        this.share = share;
        screen.Redraw();
    }

    void DrawVideo(SKCanvas canvas, SKRect window)
    {
        canvas.DrawRect(window, Brush.Fill(Palette.Night));
        // As high as the stage and centred, so a taller window shows only the night colour above
        // and below it. The clip leaves a strip of Bar at the top and bottom for the texts.
        var view = new SKRect(window.Left, window.MidY - Stage.Height / 2, window.Right, window.MidY + Stage.Height / 2);
        VideoClip.Draw(canvas, new(view.Left, view.Top + Bar, view.Right, view.Bottom - Bar), share);
        float top = view.Top + Bar / 2;
        // Rounded up, so 7.5 remaining seconds are shown as 8, and 0 appears only at the very end.
        Timers.Ring(canvas, view.Left + 46, top, 24, 1 - share, (int)MathF.Ceiling(VideoClip.Seconds * (1 - share)));
        string promise = reward > 0 ? "You get your coins when the video ends" : "Your bonus grows when the video ends";
        Text.Draw(canvas, promise, view.Left + 86, top, Text.Label, Palette.Mist);
        // With a reward the bar stops 170 before the edge, to leave room for the amount.
        var bar = new SKRect(view.Left + 20, view.Bottom - 42, view.Right - (reward > 0 ? 170 : 20), view.Bottom - 28);
        Surfaces.Progress(canvas, bar, share, Palette.Amber);
        if (reward <= 0) return;
        string amount = reward.ToString("N0", CultureInfo.InvariantCulture);
        Amounts.Draw(canvas, Token.Chip, amount, view.Right - 84, bar.MidY, Text.Heading, Palette.Glow);
    }
}
