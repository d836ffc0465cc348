using System.Reflection;

namespace Quellin.Framework;

/// <summary>Calls the methods that are marked with <see cref="SceneEventAttribute"/>, in the order in which their objects were added.</summary>
public sealed class SceneEventBinder(IKeltraLogger logger)
{
    sealed record Handler(MethodInfo Method, string Scene, SceneEventType Type);

    static readonly Dictionary<Type, Handler[]> HandlersByType = [];

    readonly List<(object Owner, Handler Handler)> bindings = [];

    public void Add(object owner)
    {
        foreach (var handler in HandlersOf(owner.GetType())) bindings.Add((owner, handler));
    }

    public void Remove(object owner)
    {
        if (HandlersOf(owner.GetType()).Length > 0) bindings.RemoveAll(binding => binding.Owner == owner);
    }

    public void Dispatch(string scene, SceneEventType type)
    {
        foreach (var (owner, handler) in bindings.ToArray()) // a copy, because handlers may add and remove objects
            if (handler.Scene == scene && handler.Type == type) Call(handler.Method.CreateDelegate<Action>(owner));
    }

    void Call(Action handler)
    {
        try { handler(); }
        catch (Exception fault) { logger.E($"{handler.Method.DeclaringType?.Name}.{handler.Method.Name} failed.", fault); }
    }

    static Handler[] HandlersOf(Type type)
    {
        if (!HandlersByType.TryGetValue(type, out var handlers)) HandlersByType[type] = handlers = [.. Find(type)];
        return handlers;
    }

    static IEnumerable<Handler> Find(Type type) =>
        from method in type.GetMethods()
        where method.IsDefined(typeof(SceneEventAttribute), inherit: false) // checked first, because creating the attribute is much slower
        let when = method.GetCustomAttribute<SceneEventAttribute>()!
        select new Handler(method, when.Scene, when.SceneEventType);
}
