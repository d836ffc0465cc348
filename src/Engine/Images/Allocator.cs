namespace Quellin.Engine;

/// <summary>
/// Pictures lie outside .NET's heap. Linux's C library learns from the first big one that is freed to keep such memory for itself,
/// in a store for each thread, unless it is given limits.
/// </summary>
public static unsafe class Allocator
{
    const string CLibrary = "libc.so.6";
    const int TrimThreshold = -1, MapThreshold = -3, MostArenas = -8, Megabyte = 1 << 20;

    /// <summary>Gives the gaps between small pictures back to the system. That takes some milliseconds.</summary>
    public static void Trim()
    {
        var trim = (delegate* unmanaged<nuint, int>)Linux.Function(CLibrary, "malloc_trim");
        if (trim != null) trim(0);
    }

    /// <summary>The first thing that a program does, before it starts threads.</summary>
    public static void SetLimits()
    {
        var set = (delegate* unmanaged<int, int, int>)Linux.Function(CLibrary, "mallopt");
        if (set == null) return;
        set(MapThreshold, Megabyte); // a bigger picture goes back at once
        set(TrimThreshold, 2 * Megabyte); // what each frame takes and frees again stays
        set(MostArenas, 4); // else each thread keeps that much for itself
    }
}
