namespace Quellin.Rig;

/// <summary>Remembers the content of a folder and restores it when it is disposed.</summary>
sealed class SavedFiles(string folder) : IDisposable
{
    const string Lock = "in-use"; // the lock of the process that uses the folder

    readonly Dictionary<string, byte[]> files = Read(folder);

    public void Dispose()
    {
        foreach (string file in Find(folder)) File.Delete(file);
        foreach (var (file, content) in files) File.WriteAllBytes(file, content);
    }

    static Dictionary<string, byte[]> Read(string folder)
    {
        var files = new Dictionary<string, byte[]>();
        foreach (string file in Find(folder))
        {
            try { files.Add(file, File.ReadAllBytes(file)); }
            catch (FileNotFoundException) { } // the log has just deleted an old file
        }
        return files;
    }

    // While a file is being written, its name ends with ".new", and it can disappear at any moment.
    static IEnumerable<string> Find(string folder) => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        .Where(file => Path.GetFileName(file) != Lock && Path.GetExtension(file) != ".new");
}
