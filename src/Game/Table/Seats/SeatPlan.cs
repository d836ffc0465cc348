using Quellin.Engine;

namespace Quellin.Game;

/// <summary>A seat as the player sees the table: he sits at the bottom, the others follow clockwise in the order of play.</summary>
public enum ProfilePosition { BOTTOM, LEFT, TOP, RIGHT }

static class SeatPlan
{
    /// <summary>Where the middle of the player's picture is.</summary>
    public static Place Place(ProfilePosition seat) => seat switch
    {
        ProfilePosition.BOTTOM => Engine.Place.Bottom(-60, 235),
        ProfilePosition.LEFT => Engine.Place.TopLeft(90, 330),
        ProfilePosition.TOP => Engine.Place.Top(138),
        ProfilePosition.RIGHT => Engine.Place.TopRight(90, 330)
    };
}
