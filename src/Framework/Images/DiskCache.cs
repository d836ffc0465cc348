namespace Quellin.Framework;

/// <summary>A folder for files that can be downloaded again. It can be used by several threads. Errors are ignored: the file is then missing.</summary>
public sealed class DiskCache(string folder, int maxFileCount, TimeProvider clock) : IDisposable
{
    const string Suffix = ".cache";

    readonly Lock gate = new();
    bool isDisposed;

    public byte[]? Get(string key)
    {
        byte[]? data = null;
        Try(() =>
        {
            data = File.ReadAllBytes(PathOf(key));
            File.SetLastWriteTimeUtc(PathOf(key), clock.GetUtcNow().UtcDateTime); // systems don't record each access
        });
        return data;
    }

    /// <summary>The file is replaced in one step, so that it is never incomplete.</summary>
    public void Put(string key, byte[] data) => Try(() =>
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        string draft = Path.Combine(folder, "draft");
        File.WriteAllBytes(draft, data);
        File.SetLastWriteTimeUtc(draft, clock.GetUtcNow().UtcDateTime);
        File.Move(draft, PathOf(key), overwrite: true);
        foreach (string old in Files().OrderByDescending(File.GetLastWriteTimeUtc).Skip(maxFileCount)) File.Delete(old);
    });

    public void Remove(string key) => Try(() => File.Delete(PathOf(key)));

    public void Clear() => Try(() =>
    {
        foreach (string file in Directory.GetFiles(folder)) File.Delete(file);
    });

    /// <summary>Waits until the current write has finished. Later calls do nothing, because another process may be using the folder.</summary>
    public void Dispose()
    {
        lock (gate) isDisposed = true;
    }

    string[] Files() => Directory.GetFiles(folder, "*" + Suffix);

    string PathOf(string key) => Path.Combine(folder, CommonUtil.GetMD5FromString(key) + Suffix);

    void Try(Action work)
    {
        lock (gate)
        {
            if (isDisposed) return;
            try { work(); }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
        }
    }
}
