using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Analytics;

/// <summary>Items that were begun and haven't ended, in the order in which they began.</summary>
sealed class OpenItems<T> where T : class
{
    readonly OrderedDictionary<uint, T> items = [];
    uint nextId = 1;

    public int Count => items.Count;
    public IEnumerable<T> All => items.Values;

    /// <returns>The item's id, which is never 0.</returns>
    public uint Add(T item)
    {
        uint id = nextId;
        nextId = id == uint.MaxValue ? 1 : id + 1;
        items[id] = item;
        return id;
    }

    public T? Remove(uint id) => items.Remove(id, out var item) ? item : null;

    /// <summary>Removes and returns the oldest item if it is overdue. Called in each frame, so it allocates nothing.</summary>
    public T? RemoveOldest<TArgument>(TArgument argument, Func<T, TArgument, bool> isOverdue)
    {
        if (items.Count == 0) return null;
        var oldest = items.GetAt(0).Value;
        if (!isOverdue(oldest, argument)) return null;
        items.RemoveAt(0);
        return oldest;
    }
}
