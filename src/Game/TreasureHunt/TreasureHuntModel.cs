namespace Quellin.Game;

/// <summary>The timed event and the player's way through it.</summary>
public sealed class TreasureHuntModel
{
    /// <summary>The event is played at solo tables.</summary>
    public bool IsSolo { get; set; }

    public UserData User { get; } = new();

    public sealed class UserData
    {
        /// <summary>The step that the player plays, or plays next; 0 if he isn't on his way.</summary>
        public int CurrentStep { get; set; }
    }
}
