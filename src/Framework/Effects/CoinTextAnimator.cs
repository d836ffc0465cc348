using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>Where the difference floats, seen from the amount.</summary>
public enum BonusPosition { Top, Bottom }

/// <summary>Counts an amount up or down while the difference floats beside it. Put it where the amount stands.</summary>
/// <param name="show">Gets each amount as text: a label, or a drawing of the kit.</param>
/// <param name="format">Without it all digits are shown.</param>
public sealed class CoinTextAnimator(Action<string> show, Func<long, string>? format = null) : Node
{
    const float GainWay = 50, LossWay = 70;

    Motion? count;
    long shown;

    /// <summary>The difference has a shade behind it, so that it can be read on felt and wood.</summary>
    public bool HasShade { get; init; }

    public void SetAmount(long amount)
    {
        count?.Kill();
        Show(amount);
    }

    /// <summary>If it is counting already, it goes on from the amount that is just shown.</summary>
    public void Animate(long currentCoinValue, long newCoinValue, float duration = 0.9f, BonusPosition spawnPosition = BonusPosition.Top)
    {
        if (!Awake)
        {
            SetAmount(newCoinValue);
            return;
        }
        long start = count is { Ended: false } ? shown : currentCoinValue;
        SetAmount(start);
        count = Count(start, newCoinValue, duration, Show);
        Float(newCoinValue - currentCoinValue, duration, spawnPosition == BonusPosition.Top ? 1 : -1);
    }

    void Show(long amount)
    {
        shown = amount;
        show(Format(amount));
    }

    // What comes flies in, what goes flies off.
    void Float(long difference, float duration, int up)
    {
        bool gain = difference >= 0;
        var label = new Label((gain ? "+" : "") + Format(difference), Text.Heading, gain ? Palette.Gain : Palette.Loss);
        var floating = Add(HasShade ? new Drawing(label.Size.X, label.Size.Y, DrawShade) : new Node());
        floating.Add(label);
        floating.Position = new(0, gain ? up * GainWay : 0, 0);
        floating.MoveTo(new Vector2(0, gain ? 0 : up * LossWay), duration);
        floating.FadeTo(0, duration - 0.3f, Ease.ExpoIn).Then(floating.Destroy);
    }

    static void DrawShade(SKCanvas canvas, SKRect area) =>
        canvas.DrawRoundRect(SKRect.Inflate(area, 8, 0), area.Height / 2, area.Height / 2, Brush.Soft(Palette.Night.Fade(0.75f), 6));

    string Format(long amount) => format?.Invoke(amount) ?? TextUtil.GetFormattedChipString(amount, showMillions: false);
}
