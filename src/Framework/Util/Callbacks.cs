namespace Quellin.Framework;

/// <summary>Calls listeners in the order in which they were added, each once. Exceptions are logged and don't affect the others.</summary>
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
