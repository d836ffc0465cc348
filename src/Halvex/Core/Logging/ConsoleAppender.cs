using System;

namespace Quellin.Halvex.Core;

public sealed class ConsoleAppender : IAppender
{
    public void WriteMessage(LogLevel level, string name, string message, Exception? e)
    {
        var console = level >= LogLevel.Warn ? Console.Error : Console.Out;
        var time = MainLoop.Current.Clock.GetLocalNow();
        console.WriteLine($"{time:yyyy-MM-dd HH:mm:ss.fffffffzzz} [{name}] {level.ToString().ToUpperInvariant()}: {message}{(e is null ? "" : " - with exception:")}");
        if (e != null) Console.Error.WriteLine(e);
    }
}
