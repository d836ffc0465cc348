using System;

namespace Quellin.Halvex.Core;

/// <summary>Writes to the log of the program whose frame is running, because a process may contain several.</summary>
public sealed class MainLoopAppender : IAppender
{
    public void WriteMessage(LogLevel level, string name, string message, Exception? e) => MainLoop.Current.Appender?.WriteMessage(level, name, message, e);
}
