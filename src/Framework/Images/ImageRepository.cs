using Quellin.Engine;

namespace Quellin.Framework;

public interface IImageRepository
{
    /// <summary>Finds the image in memory, then on the disk, then on the web. To use it for longer, call its <see cref="SharedImage.Keep"/>.</summary>
    /// <param name="refresh">Downloads the image in any case; the success callback may then be called twice.</param>
    void RequestImage(string uri, Action<SharedImage> success, Action<string>? error = null, bool refresh = false);

    void RemoveImage(string uri);
}

public sealed class ImageRepository(
    IHttpClient http, IRoutineRunner runner, PendingWork pendingWork, DiskCache disk, int capacity) : IImageRepository, IDisposable
{
    const int MaxBytes = 10 * 1024 * 1024;

    readonly LruCache<SharedImage> memory = new(capacity, image => image.LetGo());

    public void RequestImage(string uri, Action<SharedImage> success, Action<string>? error = null, bool refresh = false) =>
        runner.startRoutine(Find(uri, success, error, refresh));

    public void RemoveImage(string uri)
    {
        memory.Remove(uri);
        pendingWork.Add(Task.Run(() => disk.Remove(uri)));
    }

    public void Dispose() => disk.Dispose();

    IEnumerator<Wait> Find(string uri, Action<SharedImage> success, Action<string>? error, bool refresh)
    {
        var image = memory.Get(uri);
        if (image == null)
        {
            var search = pendingWork.Add(Task.Run(() => image = Decode(disk.Get(uri))));
            while (!search.IsCompleted) yield return Wait.Frame;
            if (image != null) Remember(uri, image);
        }
        if (image != null) success(image);
        if (image == null || refresh) Download(uri, success, error);
    }

    void Download(string uri, Action<SharedImage> success, Action<string>? error) => http.Send(
        new(uri, RequestMethod.GET),
        response => runner.startRoutine(Take(uri, response.Bytes, success, error)),
        fault => error?.Invoke(fault.Text));

    IEnumerator<Wait> Take(string uri, byte[] bytes, Action<SharedImage> success, Action<string>? error)
    {
        SharedImage? image = null;
        var work = pendingWork.Add(Task.Run(() =>
        {
            image = Decode(bytes);
            if (image != null) disk.Put(uri, bytes);
        }));
        while (!work.IsCompleted) yield return Wait.Frame;
        if (image == null)
        {
            error?.Invoke("Wrong image format");
            yield break;
        }
        Remember(uri, image);
        success(image);
    }

    void Remember(string uri, SharedImage image)
    {
        image.Keep();
        memory.Put(uri, image);
    }

    static SharedImage? Decode(byte[]? bytes)
    {
        if (bytes is not { Length: > 0 and <= MaxBytes }) return null;
        try { return SharedImage.Decode(bytes); }
        catch (InvalidDataException) { return null; }
    }
}
