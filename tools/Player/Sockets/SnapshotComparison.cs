using System.Text.Json;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>Compares the snapshots that the server sends to returning players with the states that a player at the table has seen.</summary>
sealed class SnapshotComparison
{
    readonly HashSet<string> seen = [];
    readonly List<string> snapshots = [];

    public int Snapshots => snapshots.Count;

    /// <summary>Snapshots of states that no player has seen.</summary>
    public IEnumerable<string> Differences => snapshots.Except(seen);

    public void AddSeen(GameDataUpdate game)
    {
        lock (seen) seen.Add(Serialize(game));
    }

    public void AddSnapshot(GameDataUpdate snapshot)
    {
        lock (seen) snapshots.Add(Serialize(snapshot));
    }

    /// <summary>The part that all players may see.</summary>
    static string Serialize(GameDataUpdate game) => JsonSerializer.Serialize(new
    {
        game.GameId,
        game.roundNumber,
        game.dealerPosition,
        game.gameState,
        game.currentPlayerPosition,
        game.playerBids,
        game.turnNumber,
        game.firstPlayerPosition,
        game.cardsOnGround,
        game.currentRoundResult,
        game.roundResultHistory,
    });
}
