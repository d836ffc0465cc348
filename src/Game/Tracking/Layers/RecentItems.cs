namespace Quellin.Game;

/// <summary>Keeps only the last items. Can be used on any thread.</summary>
sealed class RecentItems<T>(int limit)
{
    readonly Queue<T> items = new(limit);

    public void Add(T item)
    {
        lock (items)
        {
            if (items.Count == limit) items.Dequeue();
            items.Enqueue(item);
        }
    }

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<T> ToList()
    {
        lock (items) return [.. items];
    }
}
