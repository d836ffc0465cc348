/*
 * Measures and draws single lines of text through one cache, so that Width and Draw share the
 * layout of the same text and style. An instance puts itself into ITypesetter.Present when the
 * module is initialized.
 */
using System.Runtime.CompilerServices;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Engine;

/// <summary>Lays out names and messages in any script for the kit. Layouts are cached, because the same names are drawn again and again.</summary>
sealed class Typesetter : ITypesetter
{
    const int MaxCached = 300;

    readonly Dictionary<(string Text, TextStyle Style), Paragraph> kept = [];

#pragma warning disable CA2255 // Texts are measured before there is a stage, so no constructor could do this in time.
    [ModuleInitializer]
    internal static void Begin() => ITypesetter.Present = new Typesetter();
#pragma warning restore CA2255

    public float Width(string text, TextStyle style) => LayOut(text, style).Width;

    public void Draw(SKCanvas canvas, string text, SKPoint start, TextStyle style, SKColor color)
    {
        var line = LayOut(text, style);
        canvas.Save();
        // The start point lies on the baseline, so the origin moves up by the baseline's distance.
        canvas.Translate(start.X, start.Y - line.Baseline);
        line.Draw(canvas, color: color);
        canvas.Restore();
    }

    Paragraph LayOut(string text, TextStyle style)
    {
        if (kept.TryGetValue((text, style), out var line)) return line;
        // A full cache is emptied as a whole; lines still needed are laid out again.
        if (kept.Count == MaxCached) kept.Clear();
        // The key has no colour, because Draw passes its own.
        return kept[(text, style)] = new([new(text, new(style, Palette.Ink))], maxLines: 1);
    }
}
