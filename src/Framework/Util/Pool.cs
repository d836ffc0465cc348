namespace Quellin.Framework;

/// <summary>An object that can be used again.</summary>
public interface IPoolable
{
    /// <summary>Resets the object to its first state.</summary>
    void Restore();
}

/// <summary>Lends objects that are expensive to create. It can be used by several threads.</summary>
/// <param name="size">How many objects are created and used again.</param>
/// <param name="expandable">If more are needed, others are created for a single use.</param>
public sealed class Pool<T>(int size, Func<T> generator, bool expandable) where T : class, IPoolable
{
    readonly Lock gate = new();
    readonly Stack<T> available = [];
    readonly HashSet<T> inUse = new(ReferenceEqualityComparer.Instance);

    public int NumActive => inUse.Count;
    public int NumInactive => available.Count;
    public int NumTotal => NumActive + NumInactive;

    /// <returns>Null if all are in use and the pool isn't expandable.</returns>
    public T? GetInstance()
    {
        lock (gate)
        {
            if (!available.TryPop(out var instance))
            {
                if (NumTotal >= size) return expandable ? generator() : null;
                instance = generator();
            }
            inUse.Add(instance);
            return instance;
        }
    }

    /// <returns>False if the object doesn't belong to the pool; it isn't restored then.</returns>
    public bool ReturnInstance(T value)
    {
        lock (gate)
        {
            if (!inUse.Remove(value)) return false;
            value.Restore();
            available.Push(value);
            return true;
        }
    }

    /// <summary>Forgets all objects, including those that are in use.</summary>
    public void Clean()
    {
        lock (gate)
        {
            available.Clear();
            inUse.Clear();
        }
    }
}
