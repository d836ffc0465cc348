namespace Quellin.Framework;

/// <summary>A cache that drops the least recently used items.</summary>
/// <param name="removed">Called with each dropped item.</param>
public sealed class LruCache<T>(int size, Action<T> removed) where T : class
{
    readonly OrderedDictionary<string, T> kept = []; // least recently used first

    public T? Get(string key)
    {
        if (kept.Remove(key, out var data)) kept.Add(key, data);
        return data;
    }

    /// <summary>The item is kept even if the size is 0.</summary>
    public void Put(string key, T data)
    {
        if (kept.Count > 0 && kept.Count >= size) Remove(kept.GetAt(0).Key);
        Remove(key);
        kept.Add(key, data);
    }

    public void Remove(string key)
    {
        if (kept.Remove(key, out var data)) removed(data);
    }

    public void Clear()
    {
        foreach (string key in kept.Keys.ToArray()) Remove(key);
    }
}
