/*
 * Carries one log event as mutable data; the stack trace comes as an object or as finished text,
 * depending on the constructor, or is absent.
 */
using System;
using System.Diagnostics;

namespace Quellin.Halvex.Core;

/// <summary>A log message with all its details, for appenders that send it elsewhere.</summary>
public sealed class LogMessage(LogLevel level, string name, string message, Exception? exception, DateTime timeOccurred)
{
    readonly string? logStackTraceString;

    public LogMessage(LogLevel level, string name, string message, Exception? exception, StackTrace? logStackTrace, DateTime timeOccurred)
        : this(level, name, message, exception, timeOccurred) => LogStackTrace = logStackTrace;

    public LogMessage(LogLevel level, string name, string message, Exception? exception, string? logStackTraceAsString, DateTime timeOccurred)
        : this(level, name, message, exception, timeOccurred) => logStackTraceString = logStackTraceAsString;

    public LogLevel Level { get; set; } = level;
    public string Name { get; set; } = name;
    public string Message { get; set; } = message;
    public Exception? Exception { get; set; } = exception;
    public StackTrace? LogStackTrace { get; set; }
    public DateTime TimeOccurred { get; set; } = timeOccurred;
    /// <summary>
    /// Text given to the constructor wins over LogStackTrace, even if that is set later. Without
    /// such text, the trace is converted anew at each read, and the result is null if neither
    /// exists.
    /// </summary>
    public string? LogStackTraceAsString => logStackTraceString ?? LogStackTrace?.ToString();
}
