using Quellin.Engine;
using SkiaSharp;

namespace Quellin.Framework;

/// <param name="Uri">The address, by which the caches know the image.</param>
/// <param name="Success">To use the image for longer, call its <see cref="SharedImage.Keep"/>.</param>
public sealed record ImageRequest(string Uri, Action<SharedImage> Success)
{
    public Action<string>? Error { get; init; }

    /// <summary>Downloads the image even if a cache has it. The success callback may then be called twice.</summary>
    public bool RefreshCache { get; init; }

    /// <summary>Changes an image after its download, on another thread. The caches store the result.</summary>
    public Func<SKImage, SKImage>? PostProcess { get; init; }

    /// <summary>Logs where the image was found.</summary>
    public bool LogEnabled { get; init; }
}
