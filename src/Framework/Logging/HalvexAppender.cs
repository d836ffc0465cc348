using Quellin.Halvex.Core;

namespace Quellin.Framework;

/// <summary>Writes errors of the Halvex library to the game's log. Its other messages are for developers only.</summary>
sealed class HalvexAppender(IKeltraLogger logger) : IAppender
{
    public void WriteMessage(LogLevel level, string name, string message, Exception? e)
    {
        if (level == LogLevel.Error) logger.E($"{name}: {message}", e);
        else logger.D($"{name}: {message} {e}");
    }
}
