using System.Text.Json;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>How a table looked at each moment to those who were there, and what the server said of it to those who came later.</summary>
sealed class Album
{
    readonly HashSet<string> seen = [];
    readonly List<string> snapshots = [];

    public int Snapshots => snapshots.Count;

    /// <summary>Snapshots that nobody can confirm.</summary>
    public IEnumerable<string> Differences => snapshots.Except(seen);

    public void Witness(GameDataUpdate game)
    {
        lock (seen) seen.Add(Public(game));
    }

    public void Add(GameDataUpdate snapshot)
    {
        lock (seen) snapshots.Add(Public(snapshot));
    }

    /// <summary>What everybody may see.</summary>
    static string Public(GameDataUpdate game) => JsonSerializer.Serialize(new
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
