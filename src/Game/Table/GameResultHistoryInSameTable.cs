/*
 * Keeps a running count of wins and losses; a result without a positive winAmount counts as a
 * loss.
 */
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The player's results at this table so far.</summary>
public struct GameResultHistoryInSameTable
{
    public int WinCount { get; private set; }
    public int LoseCount { get; private set; }
    public bool IsLastGameWin { get; private set; }

    /// <summary>
    /// After 1 win and 3 losses this is true, but a win next makes it false despite 2 to 3.
    /// </summary>
    public readonly bool IsLoserInTotal => !IsLastGameWin && LoseCount > WinCount;

    public void AddResult(GameResult result)
    {
        IsLastGameWin = result.winAmount > 0;
        if (IsLastGameWin) WinCount++;
        else LoseCount++;
    }

    public void Reset() => this = default;
}
