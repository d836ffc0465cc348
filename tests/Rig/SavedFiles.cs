namespace Quellin.Rig;

/// <summary>Remembers a folder and brings it back at the end, so that nothing counts that was saved meanwhile.</summary>
sealed class SavedFiles(string folder) : IDisposable
{
    const string Lock = "in-use"; // by whoever has the folder

    readonly Dictionary<string, byte[]> files = Find(folder).ToDictionary(file => file, File.ReadAllBytes);

    public void Dispose()
    {
        foreach (string file in Find(folder)) File.Delete(file);
        foreach (var (file, content) in files) File.WriteAllBytes(file, content);
    }

    // A file that is being written has ".new" behind its name until it is complete, and may be gone at any moment.
    static IEnumerable<string> Find(string folder) => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        .Where(file => Path.GetFileName(file) != Lock && Path.GetExtension(file) != ".new");
}
