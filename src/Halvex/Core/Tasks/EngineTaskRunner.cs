using System;
using System.Buffers;
using System.Collections;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

/// <summary>Runs the routines of a main loop, one step per frame.</summary>
sealed class EngineTaskRunner
{
    const int MaxEngineRoutines = 256;

    readonly HashSet<IEnumerator> routines = [];

    /// <summary>The dispatcher on which delays end.</summary>
    public IThreadDispatcher? DelayDispatcher { get; set; }

    public Task Run(IEnumerator routine)
    {
        var end = new TaskCompletionSource<bool>();
        IEnumerator? running = null;
        running = TaskUtil.EngineRoutineRunner(routine, e =>
        {
            lock (routines) routines.Remove(running!);
            if (e is null) end.TrySetResult(true);
            else end.TrySetException(e);
        });
        int count;
        lock (routines)
        {
            count = routines.Count;
            if (count < MaxEngineRoutines) routines.Add(running);
        }
        if (!Preconditions.True(count < MaxEngineRoutines, "Too many engine routines are created {0}", count))
            return Task.FromException(new InvalidOperationException($"Too many engine routines are created {count}"));
        running.MoveNext();
        return end.Task;
    }

    // A routine that waits for a task calls this within its own step. It isn't stepped twice, because running iterators ignore further calls.
    public void Step()
    {
        IEnumerator[] now;
        int count;
        lock (routines)
        {
            count = routines.Count;
            now = ArrayPool<IEnumerator>.Shared.Rent(count);
            routines.CopyTo(now);
        }
        foreach (var routine in now.AsSpan(0, count)) routine.MoveNext();
        ArrayPool<IEnumerator>.Shared.Return(now, clearArray: true);
    }

    public void Clear()
    {
        lock (routines) routines.Clear();
    }
}
