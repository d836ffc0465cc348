namespace Quellin.Game;

/// <summary>The place of a seat on the screen. The player sits at the bottom, the others follow clockwise in playing order.</summary>
public enum ProfilePosition { BOTTOM, LEFT, TOP, RIGHT }
