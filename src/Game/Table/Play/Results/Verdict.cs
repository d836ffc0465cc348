using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The winners of a game, and how the result is announced to the player.</summary>
/// <param name="Winners">Their seats.</param>
/// <param name="Sound">Null for a spectator.</param>
public sealed record Verdict(int[] Winners, string Title, string? Sound)
{
    public static Verdict Of(GameResultData data)
    {
        int[] winners = data.isSolo ? Best(data) : WinnerTeam(data) == 0 ? [0, 2] : [1, 3];
        if (!data.isPlayer) return new(winners, TitleForWatcher(data, winners), null);
        return winners.Contains(data.playerPosition)
            ? new(winners, "YOU WIN!", "Game result win")
            : new(winners, "YOU LOSE", "Game result lost");
    }

    static int[] Best(GameResultData data) => [.. data.Results.Where(result => result.rank == 1).Select(result => result.position)];

    // The team that gets the chips has won. If nobody gets any, the points decide.
    static int WinnerTeam(GameResultData data)
    {
        if (data.Results.LastOrDefault(result => result.winAmount > 0) is { } paid) return Utils.GetTeamFromPosition(paid.position);
        var teams = data.response.latestRoundResult?.roundScoreTeam;
        return teams is [var first, var second, ..] && second.totalPoints >= first.totalPoints ? 1 : 0;
    }

    static string TitleForWatcher(GameResultData data, int[] winners)
    {
        if (!data.isSolo) return winners.Contains(0) ? "RED TEAM WINS!" : "BLUE TEAM WINS!";
        return winners.Length > 0 && data.PlayerAt(winners[0]) is { } winner ? $"{winner.FirstName()} WINS!" : "";
    }
}
