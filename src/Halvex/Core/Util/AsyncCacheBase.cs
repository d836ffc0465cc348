using System.Collections.Generic;
using System.Collections.ObjectModel;
using System.Linq;

namespace Quellin.Halvex.Core;

/// <summary>Keeps what was fetched, up to a number of entries; the one that was used least recently goes first.</summary>
public abstract class AsyncCacheBase<TKey, TValue>(int max = 1024) where TKey : notnull
{
    readonly Dictionary<TKey, LinkedListNode<(TKey Key, TValue Value)>> cache = [];
    readonly LinkedList<(TKey Key, TValue Value)> list = new(); // the most recently used first; it guards both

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

    /// <summary>Without those that the source doesn't have.</summary>
    public Task<ReadOnlyDictionary<TKey, TValue>> Get(HashSet<TKey> keys)
    {
        var held = Find(keys);
        if (held.Count == keys.Count) return Task.FromResult(held.AsReadOnly());
        var missing = keys.Where(key => !held.ContainsKey(key)).ToHashSet();
        return Fetch(missing).CallbackOrForwardErrors(fetched =>
        {
            lock (list)
            {
                Update(fetched.Result);
                foreach (var key in missing)
                    if (cache.TryGetValue(key, out var node))
                        held[key] = node.Value.Value;
            }
            return held.AsReadOnly();
        });
    }

    /// <summary>Only what is here already.</summary>
    public Option<TValue> GetDirect(TKey key)
    {
        lock (list) return Use(key) is { } node ? Option<TValue>.Some(node.Value.Value) : default;
    }

    public ReadOnlyDictionary<TKey, TValue> GetDirect(HashSet<TKey> keys) => Find(keys).AsReadOnly();

    /// <summary>False when the one that is here is newer.</summary>
    public bool Update(TKey key, TValue updated)
    {
        lock (list)
        {
            if (!cache.ContainsKey(key)) MakeRoom(1);
            return Store(key, updated);
        }
    }

    /// <summary>Gives the keys whose values were taken over. More of them than there is room for take it all the same, and all that was here before goes.</summary>
    public HashSet<TKey> Update(IDictionary<TKey, TValue>? updates)
    {
        if (updates is not { Count: > 0 }) return [];
        lock (list)
        {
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
    protected abstract bool IsNewer(TValue original, TValue other);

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
        lock (list) return keys.Select(Use).OfType<LinkedListNode<(TKey Key, TValue Value)>>().ToDictionary(node => node.Value.Key, node => node.Value.Value);
    }

    LinkedListNode<(TKey Key, TValue Value)>? Use(TKey key)
    {
        if (!cache.TryGetValue(key, out var node)) return null;
        list.Remove(node);
        list.AddFirst(node);
        return node;
    }

    bool Store(TKey key, TValue value)
    {
        if (Use(key) is not { } node) cache[key] = list.AddFirst((key, value));
        else if (IsNewer(node.Value.Value, value)) node.Value = (key, value);
        else return false;
        return true;
    }

    void MakeRoom(int count)
    {
        while (list.Last is { } last && cache.Count + count > max) Evict(last.Value.Key);
    }
}
