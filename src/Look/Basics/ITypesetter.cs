using SkiaSharp;

namespace Quellin.Look;

/// <summary>
/// Writes what the kit's own font can't, such as names in other scripts and emoji. The engine hands one in, for it can lay out any text;
/// <see cref="Text"/> calls it by itself, so whoever draws a name need not know of this.
/// </summary>
public interface ITypesetter
{
    static ITypesetter? Present { get; set; }

    float Width(string text, TextStyle style);

    /// <param name="start">The left end of the line on which the letters stand.</param>
    void Draw(SKCanvas canvas, string text, SKPoint start, TextStyle style, SKColor color);
}
