/*
 * Turns log arguments into text, calling itself for the values in collections. Strings are matched
 * before IEnumerable, as they would otherwise be split into characters.
 */
using System;
using System.Collections;
using System.Linq;

namespace Quellin.Halvex.Core;

public static class PrintUtil
{
    public const string NullResult = "(null)";
    public const string EmptyDictionary = "[  ]";
    public const string Exception = "(exceptionThrown)";

    /// <summary>Includes the elements of collections.</summary>
    public static string ConvertToString(object? obj) => obj switch
    {
        null => NullResult,
        string text => text,
        IDictionary { Count: 0 } => EmptyDictionary,
        IDictionary entries => $"[ {string.Join(", ", entries.Keys.Cast<object>().Select(key => $"{{ {key}={ConvertToString(entries[key])} }}"))} ]",
        IEnumerable items => $"[ {string.Concat(items.Cast<object?>().Select(item => $"{{ {ConvertToString(item)} }} "))}]",
        _ => Print(obj),
    };

    /// <summary>
    /// A failing conversion costs only this value. An exception from enumerating a collection isn't
    /// caught here and makes Logger.Format fall back to the template.
    /// </summary>
    static string Print(object obj)
    {
        try { return StringUtil.ToStringInvariant(obj); }
        catch (Exception) { return Exception; }
    }
}
