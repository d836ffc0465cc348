using Quellin.Controls;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A button with two lines, or one if it is wide, and a badge for news.</summary>
sealed class LinkButton(string text, Action click) : Button(text, Kind.Secondary, click)
{
    const float WideWidth = 300;

    static readonly TextStyle Words = Look.Text.Label with { Weight = Weight.Black };

    public bool HasNews { get; set { if (Set(ref field, value)) Redraw(); } }

    protected override void Draw(SKCanvas canvas)
    {
        var ink = Buttons.Key(canvas, Area, 16, Kind, State);
        string text = Area.Width > WideWidth ? Text.Replace('\n', ' ') : Text;
        Prose.Lines(canvas, text, Area.MidX, Buttons.Face(Area, State).MidY, Words, ink);
        if (HasNews) Badges.Count(canvas, Area.Right - 8, 4, "!");
        DrawFocus(canvas, Area, 16);
    }
}
