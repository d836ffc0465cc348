using System;

namespace Quellin.Halvex.Core;

/// <summary>Writes to the log of that program whose frame runs: several may live in one process.</summary>
public sealed class MainLoopAppender : IAppender
{
    public void WriteMessage(LogLevel level, string name, string message, Exception? e) => MainLoop.Current.Appender?.WriteMessage(level, name, message, e);
}
