using System.Runtime.InteropServices;

namespace Quellin.Engine;

static class Linux
{
    /// <summary>The address of a function in one of the system's libraries. 0 where there is none, as on other systems.</summary>
    public static nint Function(string library, string name) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad(library, out nint handle) && NativeLibrary.TryGetExport(handle, name, out nint found) ? found : 0;
}
