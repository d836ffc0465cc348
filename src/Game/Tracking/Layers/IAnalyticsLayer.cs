namespace Quellin.Game;

public sealed record AnalyticsEvent(string Name, IReadOnlyDictionary<string, string> Parameters);

/// <summary>Takes named events of the game, where there is such a service.</summary>
public interface IAnalyticsLayer
{
    void LogEvent(string name, IReadOnlyDictionary<string, string> parameters);
}

/// <summary>Keeps the last events in memory, for whoever develops the game. They never reach a log: some have a player's own data.</summary>
public sealed class LocalAnalytics : IAnalyticsLayer
{
    readonly RecentItems<AnalyticsEvent> events = new(100);

    public IReadOnlyList<AnalyticsEvent> Events => events.ToList();

    public void LogEvent(string name, IReadOnlyDictionary<string, string> parameters) => events.Add(new(name, parameters));
}
