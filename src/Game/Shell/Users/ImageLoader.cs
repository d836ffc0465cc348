using Quellin.Engine;
using Quellin.Framework;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows a picture from an address. It fills the frame without being distorted.</summary>
public sealed class ImageLoader(IImageRepository images) : Picture
{
    const float FadeTime = 0.25f, Radius = 20;

    string shown = ""; // the address of the current picture

    public event Action? OnSuccess, OnFail;

    /// <summary>Removes the previous picture at once, unless it is the same. Its response is ignored if it arrives late.</summary>
    public void Load(string url)
    {
        bool isShown = Image != null && url == shown;
        if (url != "" && (isShown || url == Awaits)) return;
        Image = null;
        Alpha = 0;
        Awaits = url;
        if (url != "") images.RequestImage(new(url, image => Show(url, image)) { Error = _ => Fail(url) });
    }

    protected override void Draw(SKCanvas canvas)
    {
        if (Image is not { } picture) return;
        var area = new SKRect(0, 0, Size.X, Size.Y);
        using var frame = new SKRoundRect(area, Radius);
        canvas.ClipRoundRect(frame, antialias: true);
        var whole = new SKRect(0, 0, picture.Image.Width, picture.Image.Height);
        canvas.DrawImage(picture.Image, whole.AspectFit(area.Size), area, Smooth);
    }

    void Show(string url, SharedImage image)
    {
        if (Gone || Awaits != url) return;
        OnSuccess?.Invoke();
        Image = image;
        shown = url;
        FadeTo(1, FadeTime);
    }

    void Fail(string url)
    {
        if (Gone || Awaits != url) return;
        Awaits = null;
        OnFail?.Invoke();
    }
}
