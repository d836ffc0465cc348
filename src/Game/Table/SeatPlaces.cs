using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The places of the players' pictures, clockwise from the viewer at the bottom.</summary>
static class SeatPlaces
{
    public const int Count = 4;

    public static Place Of(int viewSeat) => viewSeat switch
    {
        0 => Place.Top(-60, 565),
        1 => Place.TopLeft(90, 330),
        2 => Place.Top(138),
        _ => Place.TopRight(90, 330),
    };
}
