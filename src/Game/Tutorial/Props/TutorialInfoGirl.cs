using System.Text.RegularExpressions;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The hostess above the table, with a speech bubble that has its full size before the text is typed.</summary>
sealed partial class TutorialInfoGirl : Node
{
    const float Left = 168, Right = 316, Padding = 64; // the bubble's distances from the window's edges, and its padding
    const float PerLetter = 0.02f;

    static readonly TextStyle Usual = new(23, Weight.SemiBold);

    readonly Drawing girl = new(116, 116, (canvas, area) => Hostess.Round(canvas, area.MidX, area.MidY, area.Width / 2));
    readonly Drawing bubble = new((canvas, area) => Bubbles.Speech(canvas, area, Side.Left));
    readonly Label text = new("", Usual);

    /// <param name="words">Words between [ and ] are highlighted.</param>
    public TutorialInfoGirl(string words)
    {
        text.Show(Marks().Replace(words.Replace("\n ", "\n"), $"<color=#{(uint)Palette.Bronze & 0xFFFFFF:X6}><b>$1</b></color>"));
        Add(girl, Place.TopLeft(84, 82));
        Add(bubble);
        bubble.Add(text, Place.Left(Padding / 2 - 2).ByEdge);
    }

    public Timeline Reveal()
    {
        girl.Scale = bubble.Scale = default;
        return new Timeline(this).Append(girl.ScaleTo(1, 0.5f, Ease.SineIn)).Wait(0.25f).Append(bubble.ScaleTo(1, 0.5f));
    }

    public Timeline GirlText() => new Timeline(this).Wait(0.25f).Append(text.Typewriter(PerLetter)).Wait(0.5f);

    // The text is smaller in a narrow window.
    protected override void OnResize()
    {
        float room = Size.X - Left - Right;
        text.Style = Usual;
        float share = Math.Min(1, (room - Padding) / text.Size.X);
        text.Style = Usual with { Size = MathF.Floor(Usual.Size * share * 2) / 2 };
        bubble.Size = new(text.Size.X + Padding, 112);
        bubble.Place = Place.TopLeft(Left, 74) with { Pivot = new(0, 0.5f) };
    }

    [GeneratedRegex(@"\[(.*?)\]")]
    private static partial Regex Marks();
}
