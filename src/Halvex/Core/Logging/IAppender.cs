using System;

namespace Quellin.Halvex.Core;

public enum LogLevel { Trace, Debug, Info, Warn, Error }

/// <summary>A target of log messages. It is called on the main thread only.</summary>
public interface IAppender
{
    void WriteMessage(LogLevel level, string name, string message, Exception? e);
}
