using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A player's chips. Several quick changes are shown one after the other.</summary>
public sealed class SeatChips : Node
{
    const float CountSeconds = 0.9f, NameHeight = 40;

    readonly CoinTextAnimator animator;
    readonly Queue<long> changes = [];
    long shown, latest;
    bool counts;

    public SeatChips() => animator = Add(new CoinTextAnimator(Write, chips => chips.ToChipFormat()) { HasShade = true, Layer = DifferenceLayer });

    /// <summary>Gains and losses float in it, in front of the gift beside the plate and behind the speech bubbles.</summary>
    public Node DifferenceLayer { get; } = new() { Position = new(0, 0, -0.5f) };

    /// <summary>The side on which gains and losses are shown. The player's name is above the chips and stays free.</summary>
    public BonusPosition Side
    {
        get;
        set
        {
            field = value;
            animator.Position = new(0, value == BonusPosition.Top ? NameHeight : 0, 0);
        }
    }

    public string Text { get; private set; } = "";

    public void Set(long chips)
    {
        changes.Clear();
        shown = latest = chips;
        animator.SetAmount(chips);
    }

    public void ChangeTo(long chips)
    {
        if (chips == latest) return;
        changes.Enqueue(latest = chips);
        if (!counts) ShowNext();
    }

    protected override void Draw(SKCanvas canvas) => Amounts.Draw(canvas, Token.Chip, Text, 0, 0, Look.Text.Small, Palette.Glow);

    void ShowNext()
    {
        counts = changes.TryDequeue(out long next);
        if (!counts) return;
        animator.Animate(shown, next, CountSeconds, Side);
        shown = next;
        After(CountSeconds, ShowNext);
    }

    void Write(string amount)
    {
        if (amount == Text) return;
        Text = amount;
        Redraw();
    }
}
