namespace Quellin.Game;

/// <summary>A table with computer players, for as many games as the player likes.</summary>
public sealed class PracticeScreen(TableParts parts) : TableScreen(parts);
