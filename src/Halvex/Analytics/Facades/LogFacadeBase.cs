namespace Quellin.Halvex.Analytics;

/// <summary>The way from this library to the maker's remote log.</summary>
public abstract class LogFacadeBase
{
    public abstract void LogPerformance(LogPerformanceBuilder builder);
    public abstract void LogLoadTime(LogLoadTimeBuilder builder);
    public abstract void LogCrash(LogCrashBuilder builder);

    /// <summary>What follows is sent together, with <see cref="EndBatch"/>.</summary>
    public abstract void StartBatch();

    public abstract void EndBatch();
}
