using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

public static partial class TaskUtil
{
    const int MaxExclusiveTasks = 256;

    static readonly Dictionary<string, TaskLock> exclusiveTasks = [];

    /// <summary>Tasks with the same id run one after the other. By default the id is the name of the method that creates them.</summary>
    public static Task RunExclusively(Func<Task> taskCreator, string? id = null) =>
        RunExclusively(() => taskCreator().CallbackOrForwardErrors(_ => true), id ?? Name(taskCreator));

    public static Task<T> RunExclusively<T>(Func<Task<T>> taskCreator, string? id = null)
    {
        id ??= Name(taskCreator);
        if (!exclusiveTasks.TryGetValue(id, out var queue))
        {
            var count = exclusiveTasks.Count;
            if (!Preconditions.False(count >= MaxExclusiveTasks, "Too many exclusive tasks are created {0}", count))
                return Task.FromException<T>(new InvalidOperationException($"Too many exclusive tasks are created {count}"));
            exclusiveTasks[id] = queue = new();
            queue.Emptied += () => exclusiveTasks.Remove(id);
        }
        return queue.Lock(taskCreator);
    }

    /// <summary>Drops all routines and everything that is queued. Their tasks never complete.</summary>
    public static void Cleanup()
    {
        foreach (var queue in exclusiveTasks.Values) queue.Clear();
        exclusiveTasks.Clear();
        MainLoop.Current.Routines.Clear();
    }

    internal static string Name(Delegate function) => $"{function.Method.DeclaringType?.FullName}.{function.Method.Name}";
}
