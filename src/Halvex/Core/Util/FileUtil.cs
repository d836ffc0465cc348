using System;
using System.IO;
using System.Text.RegularExpressions;

namespace Quellin.Halvex.Core;

public static class FileUtil
{
    public static byte[] ReadAllBytes(string path) => File.ReadAllBytes(path);
    public static void WriteAllBytes(string path, byte[] bytes) => File.WriteAllBytes(path, bytes);

    /// <summary>
    /// All files below a folder whose path has the pattern in it, those of the folder itself first.
    /// Links to folders aren't followed: they may lead back.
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
