using System.Runtime.InteropServices;

namespace Quellin.Engine;

/// <summary>The sound system of Linux. Without a sound card it would print error messages to the console.</summary>
static unsafe class Alsa
{
    public static void SilenceErrors()
    {
        var setErrorHandler = (delegate* unmanaged<delegate* unmanaged<void>, int>)Linux.Function("libasound.so.2", "snd_lib_error_set_handler");
        if (setErrorHandler != null) setErrorHandler(&Ignore);
    }

    [UnmanagedCallersOnly]
    static void Ignore() { }
}
