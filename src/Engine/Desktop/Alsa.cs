using System.Runtime.InteropServices;

namespace Quellin.Engine;

/// <summary>One of the ways to a sound card on Linux. If there is none, it would fill the console with complaints.</summary>
static unsafe class Alsa
{
    public static void Hush()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint listen))
            _ = ((delegate* unmanaged<delegate* unmanaged<void>, int>)listen)(&Ignore);
    }

    [UnmanagedCallersOnly]
    static void Ignore() { }
}
