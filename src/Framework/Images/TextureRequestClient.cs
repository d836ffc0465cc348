using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Puts images from afar into pictures. Those that ask for the same one share its download.</summary>
public sealed class TextureRequestClient(IImageRepository images, Stage stage)
{
    const float RetryDelay = 10; // seconds until an address that failed is asked again

    readonly Dictionary<string, List<Picture>> waiting = [];

    /// <summary>
    /// The newest request of a picture counts, unless it is given another image by then. Until the image is there, it shows what it showed.
    /// </summary>
    public void Request(Picture picture, string url, bool refresh = false)
    {
        picture.Awaits = url;
        if (waiting.TryGetValue(url, out var others))
        {
            others.Add(picture);
            return;
        }
        waiting[url] = [picture];
        images.RequestImage(url, image => Render(url, image), _ => Forget(url), refresh);
    }

    void Render(string url, SharedImage image)
    {
        if (!waiting.Remove(url, out var pictures)) return;
        foreach (var picture in pictures)
            if (!picture.Gone && picture.Awaits == url) picture.Image = image;
    }

    // Who asks meanwhile is not forgotten.
    void Forget(string url)
    {
        if (!waiting.TryGetValue(url, out var pictures)) return;
        pictures.Clear();
        stage.Root.After(RetryDelay, () =>
        {
            waiting.Remove(url);
            foreach (var picture in pictures)
                if (!picture.Gone && picture.Awaits == url) Request(picture, url);
        });
    }
}
