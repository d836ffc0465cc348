namespace Quellin.Engine;

/// <summary>
/// Pictures lie outside .NET's heap. Linux's C library would keep the memory of freed pictures for later use,
/// separately for each thread, unless it is given limits.
/// </summary>
public static unsafe class Allocator
{
    const string CLibrary = "libc.so.6";
    const int TrimThreshold = -1, MapThreshold = -3, MaxArenas = -8, Megabyte = 1 << 20;

    /// <summary>Returns the gaps between small pictures to the system. This takes some milliseconds.</summary>
    public static void Trim()
    {
        var trim = (delegate* unmanaged<nuint, int>)Linux.Function(CLibrary, "malloc_trim");
        if (trim != null) trim(0);
    }

    /// <summary>Must be called first of all, before the program starts threads.</summary>
    public static void SetLimits()
    {
        var set = (delegate* unmanaged<int, int, int>)Linux.Function(CLibrary, "mallopt");
        if (set == null) return;
        set(MapThreshold, Megabyte); // memory of bigger pictures is returned at once
        set(TrimThreshold, 2 * Megabyte); // what each frame allocates and frees is kept
        set(MaxArenas, 4); // otherwise each thread keeps memory of its own
    }
}
