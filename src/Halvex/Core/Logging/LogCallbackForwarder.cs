/*
 * Receives log callbacks from the surrounding program, turns their type into a LogLevel and hands
 * text and stack trace to a Logger, unless the trace shows that this library's logging caused the
 * message.
 */
using System;

namespace Quellin.Halvex.Core;

public enum EngineLogType { Error, Assert, Warning, Log, Exception }

/// <summary>Forwards messages of the surrounding program to a logger.</summary>
/// <param name="preventRecursion">Leaves out messages that came from this library's log.</param>
public sealed class LogCallbackForwarder(Logger logger, bool preventRecursion)
{
    const string Format = "{0}\n{1}";

    /// <summary>
    /// Searched for in the stack trace. The dot after Logger's full name keeps traces that only
    /// mention LoggerFactory from matching.
    /// </summary>
    static readonly string[] own = [nameof(ConsoleAppender), $"{typeof(Logger).FullName}.", nameof(LogCallbackForwarder)];

    public LogCallbackForwarder(string logName, bool preventRecursion) : this(new Logger(logName), preventRecursion) { }
    public LogCallbackForwarder() : this(new Logger(typeof(LogCallbackForwarder)), true) { }

    public void Handler(string condition, string stackTrace, EngineLogType type)
    {
        if (!Enum.IsDefined(type)) return;
        if (preventRecursion && Array.Exists(own, name => stackTrace.Contains(name, StringComparison.Ordinal))) return;
        var level = type switch
        {
            EngineLogType.Log => LogLevel.Info,
            EngineLogType.Warning => LogLevel.Warn,
            EngineLogType.Error or EngineLogType.Assert or EngineLogType.Exception => LogLevel.Error,
        };
        // The texts go in as arguments, so braces within them aren't taken for placeholders of the
        // template.
        logger.Log(level, Format, condition, stackTrace);
    }
}
