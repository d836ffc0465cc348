using SkiaSharp;

namespace Quellin.Look;

/// <summary>
/// Draws texts that the kit's own font can't, such as names in other scripts and emoji. The engine provides it, because it can lay out any
/// text. <see cref="Text"/> calls it when necessary.
/// </summary>
public interface ITypesetter
{
    static ITypesetter? Present { get; set; }

    float Width(string text, TextStyle style);

    /// <param name="start">The left end of the baseline.</param>
    void Draw(SKCanvas canvas, string text, SKPoint start, TextStyle style, SKColor color);
}
