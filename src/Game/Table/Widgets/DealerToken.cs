using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Marks the dealer's seat.</summary>
public sealed class DealerToken : Node
{
    const float Radius = 15;

    readonly Drawing token = new(2 * Radius, 2 * Radius, (canvas, area) => Seats.Dealer(canvas, area.MidX, area.MidY, Radius)) { Active = false };

    public DealerToken()
    {
        Place = Place.All();
        Add(token);
    }

    public void ActivateToken(int viewSeat)
    {
        var seat = SeatPlaces.Of(viewSeat);
        token.Place = seat with { Offset = seat.Offset + Seats.Radius * new Vector2(0.86f, 0.72f) };
        token.Active = true;
    }

    public void DeactivateToken() => token.Active = false;
}
