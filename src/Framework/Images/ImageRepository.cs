/*
 * Serves images from two caches and fills them by download. Find tries both caches; if need be,
 * Download sends a request, whose reply Take passes to Store. File access and decoding run on
 * background tasks. The routines check each frame whether these have ended, and only then touch
 * the memory cache, which has no lock.
 */
using Quellin.Engine;
using SkiaSharp;

namespace Quellin.Framework;

public interface IImageRepository
{
    /// <summary>Finds the image in memory, then on the disk, then on the web.</summary>
    void RequestImage(ImageRequest request);

    void RemoveImage(string uri);
}

public sealed class ImageRepository(
    IHttpClient http, IRoutineRunner runner, PendingWork pendingWork, IKeltraLogger logger, DiskCache disk, int capacity) : IImageRepository, IDisposable
{
    const int MaxBytes = 10 * 1024 * 1024;

    /// <summary>
    /// The capacity counts images, not bytes. LetGo gives back the hold that Remember took with
    /// Keep, when an image is dropped or replaced.
    /// </summary>
    readonly LruCache<SharedImage> memory = new(capacity, image => image.LetGo());

    public void RequestImage(ImageRequest request) => runner.startRoutine(Find(request));

    public void RemoveImage(string uri)
    {
        memory.Remove(uri);
        pendingWork.Add(Task.Run(() => disk.Remove(uri)));
    }

    public void Dispose() => disk.Dispose();

    IEnumerator<Wait> Find(ImageRequest request)
    {
        var image = memory.Get(request.Uri);
        if (image != null) Log(request, "Image found in memory cache.");
        else
        {
            var search = pendingWork.Add(Task.Run(() => image = Decode(disk.Get(request.Uri))));
            while (!search.IsCompleted) yield return Wait.Frame;
            // A missing, undecodable or oversized file gives null, so the image is downloaded and
            // the file replaced.
            if (image != null)
            {
                Log(request, "Image found in disk cache.");
                Remember(request.Uri, image);
            }
        }
        if (image != null) request.Success(image);
        if (image == null || request.RefreshCache) Download(request);
    }

    void Download(ImageRequest request)
    {
        Log(request, "Image will be fetched via http.");
        var call = new HttpRequest(request.Uri, RequestMethod.GET);
        if (request.LogEnabled) call.EnableBriefLog();
        http.Send(call, response => runner.startRoutine(Take(request, response.Bytes)), fault => request.Error?.Invoke(fault.Text));
    }

    IEnumerator<Wait> Take(ImageRequest request, byte[] bytes)
    {
        SharedImage? image = null;
        var work = pendingWork.Add(Task.Run(() => image = Store(request, bytes)));
        while (!work.IsCompleted) yield return Wait.Frame;
        if (image == null)
        {
            request.Error?.Invoke("Wrong image format");
            yield break;
        }
        Remember(request.Uri, image);
        request.Success(image);
    }

    SharedImage? Store(ImageRequest request, byte[] bytes)
    {
        // Decoding comes first, so that bytes that aren't an image don't reach the disk.
        if (Decode(bytes) is not { } image) return null;
        if (request.PostProcess is { } process)
        {
            image = new(process(image.Image));
            // The changed image is what gets stored, since Find doesn't apply PostProcess to what
            // it reads from the disk.
            using var file = image.Image.Encode(SKEncodedImageFormat.Png, 100);
            bytes = file.ToArray();
        }
        disk.Put(request.Uri, bytes);
        return image;
    }

    void Remember(string uri, SharedImage image)
    {
        image.Keep();
        memory.Put(uri, image);
    }

    void Log(ImageRequest request, string text)
    {
        if (request.LogEnabled) logger.I(text);
    }

    static SharedImage? Decode(byte[]? bytes)
    {
        // Rejects anything above 10,485,760 bytes before decoding. A download of 12 MB passes
        // WWWHttpClient, which allows 16 MB, but ends here and is reported as "Wrong image
        // format".
        if (bytes is not { Length: > 0 and <= MaxBytes }) return null;
        try { return SharedImage.Decode(bytes); }
        catch (InvalidDataException) { return null; }
    }
}
