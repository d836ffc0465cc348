using System.Numerics;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Engine;

/// <summary>
/// The view is as wide as the window, between 4:3 and 21:9. In a window of another shape it is centred, and only nodes with
/// <see cref="Place.Ground"/> fill the rest.
/// </summary>
public sealed partial class Stage
{
    const float Slimmest = 4 / 3f, Widest = 21 / 9f;

    SKSizeI pixels;
    SKPointI corner;

    /// <summary>Pixels per unit.</summary>
    public float Density { get; private set; }

    /// <summary>The size of the whole window in units.</summary>
    public Vector2 Window { get; private set; }

    public void Draw(SKCanvas canvas, SKSizeI pixels)
    {
        if (pixels != this.pixels) Fit(pixels);
        StartNewcomers(); // OnStart must run before a node is drawn
        Changed = false;
        Paint(canvas);
    }

    /// <summary>A picture of the window, scaled down if its longer side exceeds <paramref name="longest"/>. Call this at the end of a frame.</summary>
    public SharedImage Capture(int longest = 1280)
    {
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        Paint(surface.Canvas);
        var whole = surface.Snapshot();
        float scale = (float)longest / Math.Max(pixels.Width, pixels.Height);
        if (scale >= 1) return new(whole);
        using (whole)
        {
            var size = new SKImageInfo((int)MathF.Round(pixels.Width * scale), (int)MathF.Round(pixels.Height * scale));
            using var small = SKSurface.Create(size);
            small.Canvas.DrawImage(whole, small.Canvas.LocalClipBounds, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            return new(small.Snapshot());
        }
    }

    /// <summary>Converts a pixel of the window to a point of the view.</summary>
    public SKPoint FromPixel(float x, float y) => new((x - corner.X) / Density, (y - corner.Y) / Density);

    /// <summary>Converts a point of the view to a pixel of the window.</summary>
    public SKPoint ToPixel(SKPoint point) => new(point.X * Density + corner.X, point.Y * Density + corner.Y);

    void Fit(SKSizeI pixels)
    {
        float before = Density;
        this.pixels = pixels;
        Density = Math.Min(pixels.Height, MathF.Ceiling(pixels.Width / Slimmest)) / Height; // rounded up, because half a pixel doesn't make another shape
        if (Density != before) Root.ReleaseHidden(); // closed panels may stay closed, and their pictures have the wrong size now
        Window = new Vector2(pixels.Width, pixels.Height) / Density;
        Root.Size = new(Math.Min(Window.X, Widest * Height), Height);
        Root.FitGrounds();
        corner = new((int)(pixels.Width - Root.Size.X * Density) / 2, (int)(pixels.Height - Height * Density) / 2);
    }

    void Paint(SKCanvas canvas)
    {
        if (corner != default) canvas.Clear(Palette.Night);
        Root.DrawTree(canvas, Matrix4x4.CreateScale(Density, Density, 1) * Matrix4x4.CreateTranslation(corner.X, corner.Y, 0), 1);
    }
}
