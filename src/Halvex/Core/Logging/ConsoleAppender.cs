/*
 * Writes log messages to the console with local time, logger name and level, using the error
 * stream from Warn upwards.
 */
using System;

namespace Quellin.Halvex.Core;

public sealed class ConsoleAppender : IAppender
{
    public void WriteMessage(LogLevel level, string name, string message, Exception? e)
    {
        // Depends on LogLevel being declared in rising order of severity.
        var console = level >= LogLevel.Warn ? Console.Error : Console.Out;
        var time = MainLoop.Current.Clock.GetLocalNow();
        var end = e is null ? "" : " - with exception:";
        console.WriteLine($"{time:yyyy-MM-dd HH:mm:ss.fffffffzzz} [{name}] {level.ToString().ToUpperInvariant()}: {message}{end}");
        // The exception goes to the error stream even if its message went to the output stream.
        if (e != null) Console.Error.WriteLine(e);
    }
}
