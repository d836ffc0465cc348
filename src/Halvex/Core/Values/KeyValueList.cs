using System.Collections.Generic;

namespace Quellin.Halvex.Core;

/// <summary>Pairs in the order in which they were added. Keys needn't be unique.</summary>
public sealed class KeyValueList<TKey, TValue> : List<KeyValuePair<TKey, TValue>>
{
    public void Add(TKey key, TValue value) => Add(new(key, value));
}
