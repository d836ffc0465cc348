using System;

namespace Quellin.Halvex.Core;

public static class EventsUtil
{
    /// <summary>Calls all handlers, even if some of them throw.</summary>
    public static void SafeInvoke(Action? handler, Logger log) => Each(handler, log, each => each());

    public static void SafeInvoke<T>(Action<T>? handler, T argument, Logger log) => Each(handler, log, each => each(argument));
    public static void SafeInvoke<T>(EventHandler<T>? handler, object? sender, T args, Logger log) => Each(handler, log, each => each(sender, args));

    static void Each<T>(T? handlers, Logger log, Action<T> call) where T : Delegate
    {
        if (!Preconditions.NotNull(log, "log")) return;
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try { call(handler); }
            catch (Exception e) { log.Error(e, "Encountered exception in event handler: {0}.", handler.Method); }
        }
    }
}
