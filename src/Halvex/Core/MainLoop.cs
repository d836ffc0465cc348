using System;
using System.Collections.Concurrent;

namespace Quellin.Halvex.Core;

/// <summary>
/// The loop of the program that uses this library: its frames, its clock and its main thread, which is the thread that creates or steps it.
/// The program calls <see cref="Step"/> once a frame.
/// </summary>
public sealed class MainLoop(TimeProvider clock)
{
    readonly ConcurrentQueue<Action> posted = new();
    int thread = Environment.CurrentManagedThreadId;

    /// <summary>Without a program there are no frames, and work for the main thread runs on any thread.</summary>
    public static MainLoop Current { get; set; } = new(TimeProvider.System) { thread = 0 };

    public TimeProvider Clock => clock;

    /// <summary>The program's own log, for <see cref="MainLoopAppender"/>.</summary>
    public IAppender? Appender { get; init; }

    internal EngineTaskRunner Routines { get; } = new();

    /// <summary>Raised for work on other threads. A program with its own clock should wait for it before it advances the clock.</summary>
    public event Action<System.Threading.Tasks.Task>? WorkStarted;

    /// <summary>Raised in each frame, after the work that other threads have posted.</summary>
    public event Action? Frame;

    public void Step()
    {
        thread = Environment.CurrentManagedThreadId;
        // Work that is posted meanwhile waits for the next frame, so that it can't block this one.
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var work); left--) Try(work);
        foreach (var listener in Delegate.EnumerateInvocationList(Frame)) Try(listener);
        Routines.Step();
    }

    /// <summary>Runs the work at once on the main thread, or in the next frame if called from another thread.</summary>
    public void Do(Action work)
    {
        if (thread == 0 || thread == Environment.CurrentManagedThreadId) Try(work);
        else posted.Enqueue(work);
    }

    internal void Watch(System.Threading.Tasks.Task work) => WorkStarted?.Invoke(work);

    static void Try(Action work) => work.Try(Log<MainLoop>.Instance);
}

static class ActionExtensions
{
    /// <summary>Runs the action and logs exceptions.</summary>
    public static void Try(this Action action, Logger log, string message = "Exception thrown during execution")
    {
        try { action(); }
        catch (Exception e) { log.Error(e, message); }
    }
}
