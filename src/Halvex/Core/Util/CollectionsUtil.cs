using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Content = System.Collections.Generic.IDictionary<string, object?>;

namespace Quellin.Halvex.Core;

/// <summary>Helper methods for sequences and dictionaries.</summary>
public static partial class CollectionsUtil
{
    public static bool IsEmpty<T>(IEnumerable<T>? enumerable) => enumerable?.Any() != true;
    public static int CountElements<T>(IEnumerable<T>? enumerable) => enumerable?.Count() ?? 0;
    public static T[] ToArrayNoLinq<T>(IEnumerable<T> source) => source.ToArray();

    /// <summary>The smallest element; the first of several equal ones.</summary>
    public static Option<T> MinNoLinq<T>(IEnumerable<T> source, Comparison<T> comparison)
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(comparison);
        var least = Option<T>.None();
        foreach (var item in source)
            if (least.IsEmpty || comparison(item, least.Value!) < 0)
                least = Option<T>.Some(item);
        return least;
    }

    public static List<T> GetRange<T>(IEnumerable<T> enumerable, int index, int count) =>
        enumerable is List<T> list ? list.GetRange(index, count) : [.. enumerable.Skip(index).Take(count)];

    public static Dictionary<TKey, TOut> MapValues<TKey, TIn, TOut>(
        IDictionary<TKey, TIn> source, Func<TIn, TOut> lambda, IEqualityComparer<TKey>? comparer = null) where TKey : notnull
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(lambda);
        return source.ToDictionary(entry => entry.Key, entry => lambda(entry.Value), comparer);
    }

    /// <summary>Whether both have the same keys with equal values, in any order.</summary>
    public static bool SameContents<TKey, TValue>(IDictionary<TKey, TValue>? dict1, IDictionary<TKey, TValue>? dict2) =>
        dict1 is null || dict2 is null
            ? dict1 == dict2
            : dict1.Count == dict2.Count && dict1.All(entry => dict2.TryGetValue(entry.Key, out var other) && Equals(entry.Value, other));

    public static bool SequenceEqual<T>(IEnumerable<T> seq1, IEnumerable<T> seq2) => seq1.SequenceEqual(seq2);

    public static string GetContentsAsString(Content dict) => $"{{ {string.Join(", ", dict.Select(entry => $"{entry.Key} = {Print(entry.Value)}"))} }}";

    public static string GetCollectionAsString(IEnumerable collection) => $"[ {string.Join(", ", collection.Cast<object?>().Select(Print))} ]";

    public static void GetContentsAsString(Content dict, StringBuilder text) => text.Append(GetContentsAsString(dict));
    public static void GetCollectionAsString(IEnumerable collection, StringBuilder text) => text.Append(GetCollectionAsString(collection));

    static string Print(object? value) => value switch
    {
        null => "null",
        string text => text,
        Content dict => GetContentsAsString(dict),
        IDictionary dict => GetContentsAsString(dict.Keys.Cast<object>().ToDictionary(StringUtil.ToStringInvariant, key => dict[key])),
        IEnumerable items => GetCollectionAsString(items),
        _ => StringUtil.ToStringInvariant(value),
    };
}
