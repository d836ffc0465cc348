using System;

namespace Quellin.Halvex.Services;

static class ServicePath
{
    /// <summary>A name as one part of a path, whatever is in it. Dots alone would lead to another path, so they are left out.</summary>
    public static string Escape(string name) => name.Trim('.') == "" ? "" : Uri.EscapeDataString(name);
}
