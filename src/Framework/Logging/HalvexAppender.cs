using Quellin.Halvex.Core;

namespace Quellin.Framework;

/// <summary>Brings what goes wrong in the maker's libraries into the game's log. The rest is for developers.</summary>
sealed class HalvexAppender(IKeltraLogger logger) : IAppender
{
    public void WriteMessage(LogLevel level, string name, string message, Exception? e)
    {
        if (level == LogLevel.Error) logger.E($"{name}: {message}", e);
        else logger.D($"{name}: {message} {e}");
    }
}
