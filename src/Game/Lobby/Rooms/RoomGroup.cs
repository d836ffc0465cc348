namespace Quellin.Game;

/// <summary>Which rooms the player sees first.</summary>
public enum RoomGroup { Classic, Special }
