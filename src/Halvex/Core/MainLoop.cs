using System;
using System.Collections.Concurrent;

namespace Quellin.Halvex.Core;

/// <summary>
/// The loop of the program that this library lives in: its frames, its clock and its main thread, which is the one that makes this object or steps it.
/// The program calls <see cref="Step"/> once a frame.
/// </summary>
public sealed class MainLoop(TimeProvider clock)
{
    readonly ConcurrentQueue<Action> posted = new();
    int thread = Environment.CurrentManagedThreadId;

    /// <summary>Without a program there are no frames, and what is meant for the main thread happens on any.</summary>
    public static MainLoop Current { get; set; } = new(TimeProvider.System) { thread = 0 };

    public TimeProvider Clock => clock;

    /// <summary>The program's own log, for <see cref="MainLoopAppender"/>.</summary>
    public IAppender? Appender { get; init; }

    internal EngineTaskRunner Routines { get; } = new();

    /// <summary>Other threads have something to do. A program with an invented clock lets no time pass until it is done.</summary>
    public event Action<System.Threading.Tasks.Task>? WorkStarted;

    /// <summary>Raised in each frame, after the work that other threads have left.</summary>
    public event Action? Frame;

    public void Step()
    {
        thread = Environment.CurrentManagedThreadId;
        // What comes in meanwhile waits for the next frame: work that leaves work can't hold this one.
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var work); left--) Try(work);
        foreach (var listener in Delegate.EnumerateInvocationList(Frame)) Try(listener);
        Routines.Step();
    }

    /// <summary>At once on the main thread; from another one in the next frame.</summary>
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
    /// <summary>What throws costs itself only.</summary>
    public static void Try(this Action action, Logger log, string message = "Exception thrown during execution")
    {
        try { action(); }
        catch (Exception e) { log.Error(e, message); }
    }
}
