using System.Runtime.InteropServices;

namespace Quellin.Engine;

/// <summary>One of the ways to a sound card on Linux. If there is none, it would fill the console with complaints.</summary>
static unsafe class Alsa
{
    public static void Hush()
    {
        var listen = (delegate* unmanaged<delegate* unmanaged<void>, int>)Linux.Function("libasound.so.2", "snd_lib_error_set_handler");
        if (listen != null) listen(&Ignore);
    }

    [UnmanagedCallersOnly]
    static void Ignore() { }
}
