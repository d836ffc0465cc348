using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Fetches both lists and keeps them for a while.</summary>
public sealed class LeaderboardService(QuellinHttpClient http, HttpRequestManager requests, LoadingWidgetService waiting, IEngineTime time)
{
    const float CACHE_VALID_DURATION = 300; // seconds, from the request on
    const float Timeout = 5; // seconds

    List<LeaderboardPlayer>? top25, dailyWinners;
    float lastRequestTime;
    bool isFetching;

    /// <summary>The list that the player looked at last.</summary>
    public ELeaderboardType LastType { get; set; }

    /// <param name="callback">Gets the richest players and the winners of the day. Not called without an answer in time.</param>
    public void FetchDailyLeaderboard(Action<List<LeaderboardPlayer>, List<LeaderboardPlayer>> callback)
    {
        bool isFresh = time.RealtimeSinceStartup - lastRequestTime < CACHE_VALID_DURATION;
        if (top25 != null && dailyWinners != null && isFresh)
        {
            callback(top25, dailyWinners);
            return;
        }
        if (isFetching) return; // a double click
        isFetching = true;
        var wait = waiting.ShowCanvas(Timeout, delay: 0.5f, onTimeout: () => isFetching = false);
        var request = requests.GetBuilderWithMandatoryParameters(RequestMethod.POST).AddParameter("data", "top_players,daily_winners");
        lastRequestTime = time.RealtimeSinceStartup;
        http.Send<LeaderboardResponse>(request, answer =>
        {
            wait.Hide();
            top25 = [.. answer.top_players!.OfType<LeaderboardPlayer>()];
            dailyWinners = [.. answer.daily_winners!.OfType<LeaderboardPlayer>()];
            if (isFetching) callback(top25, dailyWinners); // nobody waits for a late answer
            isFetching = false;
        });
    }
}
