namespace Quellin.Game;

/// <summary>A table with other people.</summary>
public sealed class GameScreen(TableParts parts) : TableScreen(parts);
