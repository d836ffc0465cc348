namespace Quellin.Game;

/// <summary>The kind of rooms that the player wants to see first.</summary>
public enum RoomGroup { Classic, Special }
