using System;

namespace Quellin.Halvex.Services;

static class ServicePath
{
    /// <summary>Escapes a name for use in a path. Names that consist of dots would lead to another path, so they become empty.</summary>
    public static string Escape(string name) => name.Trim('.') == "" ? "" : Uri.EscapeDataString(name);
}
