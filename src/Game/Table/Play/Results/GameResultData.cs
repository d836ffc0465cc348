using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>How a game has ended.</summary>
/// <param name="players">Who sat at the table then, by seat.</param>
/// <param name="playerPosition">The seat from which the table is seen.</param>
public sealed record GameResultData(GameResultResponse response, User?[] players, bool isSolo, int playerPosition);
