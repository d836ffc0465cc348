namespace Quellin.Game;

/// <summary>A seat as the player sees the table: he sits at the bottom, the others follow clockwise in the order of play.</summary>
public enum ProfilePosition { BOTTOM, LEFT, TOP, RIGHT }
