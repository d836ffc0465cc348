/*
 * Holds the server's answer with both leaderboards, which counts as a success only if both lists
 * are present; they may still be empty or contain null entries.
 */
namespace Quellin.Game;

/// <summary>A player on a leaderboard.</summary>
public sealed class LeaderboardPlayer : HttpPlayer
{
    public int rank { get; set; }
}

public sealed class LeaderboardResponse : IHttpApiResponse
{
    public List<LeaderboardPlayer?>? top_players { get; set; }
    public List<LeaderboardPlayer?>? daily_winners { get; set; }

    public bool IsSuccess() => top_players != null && daily_winners != null;
}
