/*
 * Keeps fetched values in a dictionary whose entries point into a linked list ordered by use, so
 * that lookup, reordering and eviction need no search. Get answers from the cache, asks the
 * subclass's Fetch for what is missing and stores the result. The lock isn't held during a fetch,
 * so IsNewer decides whether a fetched value may replace one cached meanwhile. Dictionary and list
 * must change together under the lock.
 */
using System.Collections.Generic;
using System.Collections.ObjectModel;
using System.Linq;

namespace Quellin.Halvex.Core;

/// <summary>Caches fetched values. If there are too many, the least recently used are removed.</summary>
public abstract class AsyncCacheBase<TKey, TValue>(int max = 1024) where TKey : notnull
{
    readonly Dictionary<TKey, LinkedListNode<(TKey Key, TValue Value)>> cache = [];
    readonly LinkedList<(TKey Key, TValue Value)> list = new(); // the most recently used first; also used as the lock for both

    public int Count
    {
        get
        {
            lock (list) return cache.Count;
        }
    }

    public Task<Option<TValue>> Get(TKey key)
    {
        var held = GetDirect(key);
        return held.IsSet ? Task.FromResult(held) : Fetch(key).CallbackOrForwardErrors(fetched => fetched.Result.Map(value => Merge(key, value)));
    }

    /// <summary>Keys without a value in the source are missing in the result.</summary>
    public Task<ReadOnlyDictionary<TKey, TValue>> Get(HashSet<TKey> keys)
    {
        var held = Find(keys);
        if (held.Count == keys.Count) return Task.FromResult(held.AsReadOnly());
        var missing = keys.Where(key => !held.ContainsKey(key)).ToHashSet();
        return Fetch(missing).CallbackOrForwardErrors(fetched =>
        {
            lock (list)
            {
                // The values are then read back from the cache, because Update may have kept a
                // newer one than was fetched.
                Update(fetched.Result);
                foreach (var key in missing)
                    if (cache.TryGetValue(key, out var node))
                        held[key] = node.Value.Value;
            }
            return held.AsReadOnly();
        });
    }

    /// <summary>Returns only cached values.</summary>
    public Option<TValue> GetDirect(TKey key)
    {
        lock (list) return Use(key) is { } node ? Option<TValue>.Some(node.Value.Value) : default;
    }

    public ReadOnlyDictionary<TKey, TValue> GetDirect(HashSet<TKey> keys) => Find(keys).AsReadOnly();

    /// <returns>False if the cached value is newer.</returns>
    public bool Update(TKey key, TValue updated)
    {
        lock (list)
        {
            if (!cache.ContainsKey(key)) MakeRoom(1);
            return Store(key, updated);
        }
    }

    /// <summary>Caches the values unless the cached ones are newer. Too many new values replace all others, even beyond the maximum.</summary>
    /// <returns>The keys whose values were cached.</returns>
    public HashSet<TKey> Update(IDictionary<TKey, TValue>? updates)
    {
        if (updates is not { Count: > 0 }) return [];
        lock (list)
        {
            // Updates of cached keys count too: with a maximum of 4, three entries and two
            // updates, 3 + 2 exceeds 4 and the oldest entry goes.
            MakeRoom(updates.Count);
            return [.. updates.Where(update => Store(update.Key, update.Value)).Select(update => update.Key)];
        }
    }

    public void Evict(TKey key)
    {
        lock (list)
            if (cache.Remove(key, out var node))
                list.Remove(node);
    }

    public void EvictAll()
    {
        lock (list)
        {
            cache.Clear();
            list.Clear();
        }
    }

    protected abstract Task<Option<TValue>> Fetch(TKey key);
    protected abstract Task<ReadOnlyDictionary<TKey, TValue>> Fetch(HashSet<TKey> keys);
    /// <summary>
    /// Gets the cached value first and the incoming one second; true lets the incoming one replace
    /// it.
    /// </summary>
    protected abstract bool IsNewer(TValue original, TValue other);

    /// <summary>
    /// Returns what the cache holds afterwards, even if Update rejected the fetched value. One lock
    /// spans both steps, so that no other thread can evict the key in between.
    /// </summary>
    TValue Merge(TKey key, TValue fetched)
    {
        lock (list)
        {
            Update(key, fetched);
            return cache[key].Value.Value;
        }
    }

    Dictionary<TKey, TValue> Find(HashSet<TKey> keys)
    {
        // Use gives null for absent keys, and OfType drops them. The lazy query must be consumed
        // inside the lock, since it moves nodes.
        lock (list) return keys.Select(Use).OfType<LinkedListNode<(TKey Key, TValue Value)>>().ToDictionary(node => node.Value.Key, node => node.Value.Value);
    }

    /// <summary>
    /// Needs the lock even for a lookup, because it changes the order of the list.
    /// </summary>
    LinkedListNode<(TKey Key, TValue Value)>? Use(TKey key)
    {
        if (!cache.TryGetValue(key, out var node)) return null;
        list.Remove(node);
        list.AddFirst(node);
        return node;
    }

    bool Store(TKey key, TValue value)
    {
        // Use has already moved the node to the front, so a rejected value also counts as a use.
        if (Use(key) is not { } node) cache[key] = list.AddFirst((key, value));
        else if (IsNewer(node.Value.Value, value)) node.Value = (key, value);
        else return false;
        return true;
    }

    /// <summary>
    /// Runs before the new values are stored, so that a batch doesn't push out its own entries.
    /// </summary>
    void MakeRoom(int count)
    {
        while (list.Last is { } last && cache.Count + count > max) Evict(last.Value.Key);
    }
}
