namespace Quellin.Framework;

/// <summary>A folder for what can be had again. It may be used by several threads, and never fails: at worst it remembers nothing.</summary>
public sealed class DiskCache(string folder, int maxFileCount, TimeProvider clock) : IDisposable
{
    const string Suffix = ".cache";

    readonly Lock gate = new();
    bool isOver;

    public byte[]? Get(string key)
    {
        byte[]? data = null;
        Try(() =>
        {
            data = File.ReadAllBytes(PathOf(key));
            File.SetLastWriteTimeUtc(PathOf(key), clock.GetUtcNow().UtcDateTime); // systems don't note each reading
        });
        return data;
    }

    /// <summary>The file appears whole or not at all.</summary>
    public void Put(string key, byte[] data) => Try(() =>
    {
        Directory.CreateDirectory(folder);
        string draft = Path.Combine(folder, "draft");
        File.WriteAllBytes(draft, data);
        File.SetLastWriteTimeUtc(draft, clock.GetUtcNow().UtcDateTime);
        File.Move(draft, PathOf(key), overwrite: true);
        foreach (string old in Directory.GetFiles(folder, "*" + Suffix).OrderByDescending(File.GetLastWriteTimeUtc).Skip(maxFileCount)) File.Delete(old);
    });

    public void Remove(string key) => Try(() => File.Delete(PathOf(key)));

    /// <summary>Waits for what is being written. Whatever comes later is left out: the folder may be somebody else's by then.</summary>
    public void Dispose()
    {
        lock (gate) isOver = true;
    }

    string PathOf(string key) => Path.Combine(folder, CommonUtil.GetMD5FromString(key) + Suffix);

    void Try(Action work)
    {
        lock (gate)
        {
            if (isOver) return;
            try { work(); }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
        }
    }
}
