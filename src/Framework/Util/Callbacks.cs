namespace Quellin.Framework;

/// <summary>Listeners in the order they came, each at most once. One that throws costs itself only.</summary>
sealed class Callbacks(IKeltraLogger logger)
{
    Action[] all = [];

    public void Add(Action callback)
    {
        if (!all.Contains(callback)) all = [.. all, callback];
    }

    public void Remove(Action callback) => all = [.. all.Where(each => each != callback)];

    public void Clear() => all = [];

    public void Run()
    {
        foreach (var callback in all)
        {
            try { callback(); }
            catch (Exception fault) { logger.E($"{callback.Method.DeclaringType?.Name}.{callback.Method.Name} failed.", fault); }
        }
    }
}
