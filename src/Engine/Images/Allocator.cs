using System.Runtime.InteropServices;

namespace Quellin.Engine;

/// <summary>
/// Linux's C library learns from the first big picture that is freed to keep such memory for itself, and the process grows with each
/// table by the gaps in it. With fixed limits big pictures go back to the system.
/// </summary>
public static unsafe class Allocator
{
    const int TrimThreshold = -1, MapThreshold = -3, Megabyte = 1 << 20;

    /// <summary>Gives the gaps between small ones back, too. It is to pictures what a full collection is to objects.</summary>
    public static void Trim()
    {
        if (Find("malloc_trim") is not 0 and var trim) _ = ((delegate* unmanaged<nuint, int>)trim)(0);
    }

    internal static void GiveBigPicturesBack()
    {
        var set = (delegate* unmanaged<int, int, int>)Find("mallopt");
        if (set == null) return;
        set(MapThreshold, Megabyte);
        set(TrimThreshold, 2 * Megabyte); // what each frame takes and frees again stays
    }

    static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, function, out nint found) ? found : 0;
}
