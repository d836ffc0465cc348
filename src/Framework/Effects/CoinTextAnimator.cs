using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Framework;

/// <summary>Whether the difference appears above or below the amount.</summary>
public enum BonusPosition { Top, Bottom }

/// <summary>Counts an amount up or down while the difference floats beside it. Place it at the position of the amount.</summary>
/// <param name="show">Shows an amount, for example in a label.</param>
/// <param name="format">Without it all digits are shown.</param>
public sealed class CoinTextAnimator(Action<string> show, Func<long, string>? format = null) : Node
{
    const float GainDistance = 50, LossDistance = 70;

    Motion? count;
    long shown;

    /// <summary>Darkens the background of the difference, so that it is readable on felt and wood.</summary>
    public bool HasShade { get; init; }

    public void SetAmount(long amount)
    {
        count?.Kill();
        Show(amount);
    }

    /// <summary>The node in which the difference floats, where this one would be covered by others.</summary>
    public Node? Layer { get; init; }

    /// <summary>If it is still counting, it continues from the amount that is currently shown.</summary>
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

    // A gain floats towards the amount, a loss away from it.
    void Float(long difference, float duration, int up)
    {
        bool gain = difference >= 0;
        var label = new Label((gain ? "+" : "") + Format(difference), Text.Heading, gain ? Palette.Gain : Palette.Loss);
        var floating = (Layer ?? this).Add(HasShade ? new Drawing(label.Size.X, label.Size.Y, Surfaces.Haze) : new Node());
        floating.Add(label);
        var start = floating.PositionBelow(Middle);
        var end = start;
        if (gain) start.Y += up * GainDistance;
        else end.Y += up * LossDistance;
        floating.Position = start;
        floating.MoveTo(new Vector2(end.X, end.Y), duration);
        floating.FadeTo(0, duration - 0.3f, Ease.ExpoIn).Then(floating.Destroy);
    }

    string Format(long amount) => format?.Invoke(amount) ?? TextUtil.GetFormattedChipString(amount, showMillions: false);
}
