/*
 * Keeps one token next to the dealer's seat and remembers whether the player's own seat, view seat
 * 0, is covered, so that a token that lands there meanwhile starts invisible.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Marks the dealer's seat.</summary>
public sealed class DealerToken : Node
{
    const float Radius = 15;

    readonly Drawing token =
        new(2 * Radius, 2 * Radius, (canvas, area) => Seats.Dealer(canvas, area.MidX, area.MidY, Radius)) { Active = false };
    bool isOwn, isOwnSeatCovered;

    public DealerToken()
    {
        Place = Place.All();
        Add(token);
    }

    public void ActivateToken(int viewSeat)
    {
        var seat = SeatPlaces.Of(viewSeat);
        token.Place = seat with { Offset = seat.Offset + Seats.Radius * new Vector2(0.86f, 0.72f) };
        isOwn = viewSeat == 0;
        // A fade from CoverOwnSeat may still run and would overwrite the alpha that is set next,
        // so it has to end first.
        token.KillMotions();
        token.Alpha = isOwn && isOwnSeatCovered ? 0 : 1;
        token.Active = true;
    }

    /// <summary>Goes and comes back with the player's own seat.</summary>
    public void CoverOwnSeat(bool covered)
    {
        isOwnSeatCovered = covered;
        if (isOwn) token.FadeTo(covered ? 0 : 1, 0.3f);
    }

    public void DeactivateToken() => token.Active = false;
}
