using System.Runtime.InteropServices;

namespace Quellin.Engine;

/// <summary>
/// Linux's C library learns from the first big picture that is freed to keep such memory for itself, and the process grows with each
/// table by the gaps in it. With fixed limits big pictures go back to the system.
/// </summary>
static unsafe class Allocator
{
    const int TrimThreshold = -1, MapThreshold = -3, Megabyte = 1 << 20;

    public static void GiveBigPicturesBack()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out nint library)) return;
        if (!NativeLibrary.TryGetExport(library, "mallopt", out nint function)) return;
        var set = (delegate* unmanaged<int, int, int>)function;
        set(MapThreshold, Megabyte);
        set(TrimThreshold, 2 * Megabyte); // what each frame takes and frees again stays
    }
}
