using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Explains a team's points in sentences. Text between [ and ] is highlighted.</summary>
static class RoundExplanation
{
    const int Books = 6; // tricks that a team needs besides its bid

    /// <param name="position">The seat of a member of the team.</param>
    public static IEnumerable<string> Of(RoundResult result, int position, bool isPlain)
    {
        int team = Utils.GetTeamFromPosition(position);
        if (Array.Find(result.roundScoreTeam ?? [], row => row.team == team) is not { } score) return [];
        return [.. isPlain ? Plain(score) : Main(result, score), $"reached [{score.totalPoints}] total points."];
    }

    static IEnumerable<string> Plain(RoundResult.RoundScoreTeam score)
    {
        yield return $"got [{score.trickNumber}] books";
        if (score.trickNumber > Books) yield return $"got [{score.trickNumber - Books}] extra tricks over 6 tricks";
        yield return $"got [{score.roundPoints}] round points";
    }

    static IEnumerable<string> Main(RoundResult result, RoundResult.RoundScoreTeam score)
    {
        bool hasBid = Utils.GetTeamFromPosition(result.bidOwnerPosition) == score.team && result.bidOwnerPosition >= 0;
        int bid = hasBid ? result.bidAmount : 0, needed = bid + Books, won = score.trickNumber;
        int extra = score.roundPoints > 0 ? won - needed : 0; // only the bidder's team gets points, and not before the round has ended
        int extraPoints = result.trump == 0 ? 2 * extra : extra;
        yield return $"bid [{bid}]";
        if (hasBid) yield return $"had to get at least [{bid}+{Books}={needed}] books to get points";
        yield return $"got [{won}] books";
        if (extra > 0) yield return $"got [{extraPoints}] extra points for [{won}-{needed}={extra}] extra book";
        string points = extra > 0 ? $"{score.roundPoints - extraPoints}+{extraPoints}={score.roundPoints}" : $"{score.roundPoints}";
        yield return $"got [{points}] round points";
    }
}
