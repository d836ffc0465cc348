using System.Runtime.InteropServices;

namespace Quellin.Engine;

static class Linux
{
    /// <summary>The address of a function in a system library.</summary>
    /// <returns>0 if there is no such function, as on other systems.</returns>
    public static nint Function(string library, string name) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad(library, out nint handle) && NativeLibrary.TryGetExport(handle, name, out nint found) ? found : 0;
}
