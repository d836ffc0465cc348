using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Fetches both leaderboards and caches them.</summary>
public sealed class LeaderboardService(QuellinHttpClient http, HttpRequestManager requests, LoadingWidgetService waiting, IEngineTime time,
    INotificationService notifications)
{
    const float CACHE_VALID_DURATION = 300; // seconds since the request
    const float Timeout = 5; // seconds

    List<LeaderboardPlayer>? top25, dailyWinners;
    float lastRequestTime;
    LoadingWidgetService.Ticket? wait;

    /// <summary>The list that the player has opened last.</summary>
    public ELeaderboardType LastType { get; set; }

    /// <param name="callback">Gets the richest players and the winners of the day. It isn't called if the answer comes too late.</param>
    public void FetchDailyLeaderboard(Action<List<LeaderboardPlayer>, List<LeaderboardPlayer>> callback)
    {
        bool isFresh = time.RealtimeSinceStartup - lastRequestTime < CACHE_VALID_DURATION;
        if (top25 != null && dailyWinners != null && isFresh)
        {
            callback(top25, dailyWinners);
            return;
        }
        if (wait is { HasEnded: false }) return; // a double click
        var current = wait = waiting.ShowCanvas(Timeout, delay: 0.5f, onTimeout: notifications.Apologise);
        var request = requests.GetBuilderWithMandatoryParameters(RequestMethod.POST).AddParameter("data", "top_players,daily_winners");
        float requestTime = time.RealtimeSinceStartup;
        http.Send<LeaderboardResponse>(request, answer =>
        {
            bool isLate = current.HasEnded;
            current.Hide();
            lastRequestTime = requestTime; // not before, because after a failure the old lists would count as new
            top25 = [.. answer.top_players!.OfType<LeaderboardPlayer>()];
            dailyWinners = [.. answer.daily_winners!.OfType<LeaderboardPlayer>()];
            if (!isLate) callback(top25, dailyWinners);
        }, (_, _) =>
        {
            if (current.HasEnded) return;
            current.Hide();
            notifications.Apologise();
        });
    }
}
