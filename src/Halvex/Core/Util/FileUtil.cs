using System;
using System.IO;
using System.Text.RegularExpressions;

namespace Quellin.Halvex.Core;

public static class FileUtil
{
    public static byte[] ReadAllBytes(string path) => File.ReadAllBytes(path);
    public static void WriteAllBytes(string path, byte[] bytes) => File.WriteAllBytes(path, bytes);

    /// <summary>
    /// Calls the action for all files in a folder and its subfolders whose path matches the pattern, beginning with the folder itself.
    /// Links to folders aren't followed, because they could lead back.
    /// </summary>
    public static Result<string> RecurseFiles(string folderPath, string? pattern, Action<string> action)
    {
        try
        {
            Recurse(new(folderPath), pattern is null ? null : new(pattern), action);
            return Result<string>.Success();
        }
        catch (Exception e) { return Result<string>.Error("Could not recurse files.", exception: e); }
    }

    static void Recurse(DirectoryInfo folder, Regex? pattern, Action<string> action)
    {
        foreach (var file in folder.EnumerateFiles())
            if (pattern?.IsMatch(file.FullName) != false)
                action(file.FullName.Replace('\\', '/'));
        foreach (var inner in folder.EnumerateDirectories())
            if (inner.LinkTarget is null)
                Recurse(inner, pattern, action);
    }
}
