using Quellin.Engine;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>Downloads images for pictures. Requests for the same address share one download.</summary>
public sealed class TextureRequestClient(IImageRepository images, Stage stage)
{
    const float RetryDelay = 10; // seconds before a failed address is tried again

    readonly Dictionary<string, List<Picture>> waiting = [];

    /// <summary>
    /// If a picture requests several images, only the last one is shown; none if it was given another image meanwhile. Until then it doesn't change.
    /// </summary>
    /// <param name="postProcess">Changes the image after its download.</param>
    public void Request(Picture picture, string url, bool refresh = false, Func<SKImage, SKImage>? postProcess = null)
    {
        picture.Awaits = url;
        if (waiting.TryGetValue(url, out var others))
        {
            others.Add(picture);
            return;
        }
        waiting[url] = [picture];
        images.RequestImage(new(url, image => Render(url, image))
        {
            Error = _ => Forget(url, postProcess),
            RefreshCache = refresh,
            PostProcess = postProcess,
        });
    }

    void Render(string url, SharedImage image)
    {
        if (!waiting.Remove(url, out var pictures)) return;
        foreach (var picture in pictures)
            if (!picture.Gone && picture.Awaits == url) picture.Image = image;
    }

    // Requests that are made until the next attempt take part in it.
    void Forget(string url, Func<SKImage, SKImage>? postProcess)
    {
        if (!waiting.TryGetValue(url, out var pictures)) return;
        pictures.Clear();
        stage.Root.After(RetryDelay, () =>
        {
            waiting.Remove(url);
            foreach (var picture in pictures)
                if (!picture.Gone && picture.Awaits == url) Request(picture, url, postProcess: postProcess);
        });
    }
}
