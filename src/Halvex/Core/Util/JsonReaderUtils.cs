using System;
using System.Collections.Generic;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Core;

/// <summary>Reads lists and dictionaries. Returns null for JSON's null.</summary>
public static class JsonReaderUtils
{
    public static List<T>? ParseList<T>(JsonReader reader, Func<JsonReader, T> parser)
    {
        if (!reader.ReadArrayStart()) return null;
        var list = new List<T>();
        for (var more = reader.ReadArrayInitial(); more; more = reader.ReadArrayNext()) list.Add(parser(reader));
        return list;
    }

    /// <summary>If a key occurs several times, the last value is used.</summary>
    public static Dictionary<string, T>? ParseDictionary<T>(JsonReader reader, Func<JsonReader, T> parser)
    {
        if (!reader.ReadObjectStart()) return null;
        var dictionary = new Dictionary<string, T>();
        while (reader.ReadKey() is { } key) dictionary[key.ToString()] = parser(reader);
        return dictionary;
    }
}
