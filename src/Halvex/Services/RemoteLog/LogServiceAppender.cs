using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services.RemoteLog;

/// <summary>Adds information to an entry, or removes secrets.</summary>
public interface IEntryModifier
{
    void Modify(Dictionary<string, string> entry);
}

/// <summary>Sends the program's log messages to the remote log.</summary>
/// <param name="sampler">Decides whether this player's messages are sent.</param>
public sealed class LogServiceAppender(
    LogSampler? sampler, LogServiceBase logService, string appId, params IReadOnlyList<IEntryModifier> modifiers) : IAppender
{
    const int StackTraceMaxLength = 5000;

    [ThreadStatic] static bool isWriting;

    /// <summary>Runs after the other modifiers.</summary>
    public LogModifier InnerModifier { get; } = new(appId);

    public void WriteMessage(LogLevel level, string name, string message, Exception? e)
    {
        // Messages about sending messages would cause endless recursion.
        bool isAboutThis = name.Contains(typeof(LogServiceAppender).Namespace!, StringComparison.Ordinal)
            || message.Contains("log/v1", StringComparison.Ordinal);
        if (isWriting || isAboutThis || logService.IsDisposed || sampler?.IsSampled(InnerModifier.PlayerId) == false) return;
        isWriting = true;
        try
        {
            if (e is AggregateException several && several.Flatten().InnerExceptions is { Count: > 0 } inner)
                foreach (var each in inner) Send(level, name, message, each);
            else Send(level, name, message, e);
        }
        finally { isWriting = false; }
    }

    void Send(LogLevel level, string name, string message, Exception? e)
    {
        string levelName = level.ToString().ToLowerInvariant();
        Dictionary<string, string> entry = new()
        {
            ["logName"] = name,
            ["logLevel"] = levelName,
            ["message"] = message,
            ["occurredAtTime"] = TimeUtil.CurrentDateTime().ToString("yyyy-MM-dd HH:mm:sszzz", CultureInfo.InvariantCulture),
            ["occurredAtTs"] = TimeUtil.CurrentTimestamp().ToString(CultureInfo.InvariantCulture),
            ["stackTrace"] = Shorten(e is null ? Environment.StackTrace : e.GetBaseException().StackTrace ?? "null")
        };
        if (e != null)
        {
            entry["exceptionType"] = string.Join('-', Chain(e).Select(each => each.GetType().Name));
            entry["exceptionMessage"] = e.GetBaseException().Message;
        }
        foreach (var modifier in modifiers.Append(InnerModifier)) modifier.Modify(entry);
        logService.Log(levelName, entry).ContinueWith(sent =>
        {
            if (sent.Status == TaskStatus.RanToCompletion) sent.Result.PreventUncheckedError();
        });
    }

    static string Shorten(string text) => text.Length > StackTraceMaxLength ? text[..StackTraceMaxLength] : text;

    static IEnumerable<Exception> Chain(Exception? e)
    {
        for (; e != null; e = e.InnerException) yield return e;
    }
}
