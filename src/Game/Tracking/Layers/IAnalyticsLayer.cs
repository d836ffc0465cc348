namespace Quellin.Game;

public sealed record AnalyticsEvent(string Name, IReadOnlyDictionary<string, string> Parameters);

/// <summary>Stands for the SDK of an analytics service.</summary>
public interface IAnalyticsLayer
{
    void LogEvent(string name, IReadOnlyDictionary<string, string> parameters);
}

/// <summary>Keeps the last events in memory, for developers. They aren't logged, because they may contain personal data.</summary>
public sealed class LocalAnalytics : IAnalyticsLayer
{
    readonly RecentItems<AnalyticsEvent> events = new(100);

    public IReadOnlyList<AnalyticsEvent> Events => events.ToList();

    public void LogEvent(string name, IReadOnlyDictionary<string, string> parameters) => events.Add(new(name, parameters));
}
