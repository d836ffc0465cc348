using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The number of a player's books. It grows while the hostess explains it.</summary>
sealed class TutorialScoreBook : Node
{
    const float Large = 2;

    readonly TrickCounter counter = new();
    readonly Light glow;

    public TutorialScoreBook(SKColor color)
    {
        counter.Color = color;
        Size = counter.Size;
        glow = Add(new Light { Alpha = 0 }, Place.All());
        Add(counter, Place.All());
    }

    public int Books { set => counter.Tricks = value; }

    public Motion Enlarge(float duration) => Grow(Large, 1, duration);

    public Motion Diminish(float duration) => Grow(1, 0, duration);

    /// <summary>Enlarges the counter for a moment, and changes its number meanwhile.</summary>
    public Timeline Highlight(int count) => new Timeline(this).Append(Enlarge(0.5f)).Call(() => Books = count).Append(Diminish(0.5f));

    Timeline Grow(float scale, float light, float duration) =>
        new Timeline(this).Append(ScaleTo(scale, duration, Ease.SineOut)).Join(glow.FadeTo(light, duration, Ease.SineOut));

    sealed class Light : Node
    {
        protected override void Draw(SKCanvas canvas) => canvas.DrawRoundRect(new(0, 0, Size.X, Size.Y), 6, 6, Brush.Soft(Palette.Gold, 6));
    }
}
