using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>Helper methods for comparing data objects.</summary>
public abstract class DataObject
{
    protected static int RotateBits(int val, int count) => (int)BitOperations.RotateLeft((uint)val, count);

    protected static bool SequenceEqual<T>(IEnumerable<T> a, IEnumerable<T> b, IEqualityComparer<T>? compare = null) =>
        a.SequenceEqual(b, compare);

    protected static bool DictionaryEqual<TKey, TValue>(IDictionary<TKey, TValue>? a, IDictionary<TKey, TValue>? b) =>
        CollectionsUtil.SameContents(a, b);
}
