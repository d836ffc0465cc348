using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A player's picture at the table, with the colour of his team and the number of his tricks.</summary>
public sealed class SeatPicture : Node
{
    const float Radius = Seats.Radius;

    readonly Drawing ring;
    readonly TrickCounter turnWins = new();

    /// <param name="time">The remaining time, shown on the picture's ring.</param>
    public SeatPicture(SeatRing? time = null)
    {
        Size = new(2 * Radius);
        Face = Add(new ProfilePicture(2 * Radius));
        ring = Add(new Drawing((canvas, _) => Avatars.Ring(canvas, Radius, Radius, Radius, Color)), Place.All());
        if (time != null) Add(time);
        Add(turnWins, Place.Center(-0.82f * Radius, 0.72f * Radius));
    }

    public ProfilePicture Face { get; }
    public SKColor Color { get; private set; }
    public int TurnWins => turnWins.Tricks;
    public bool ShowsTurnWins { set => turnWins.Active = value; }

    public void SetColoredImages(SKColor color)
    {
        Color = turnWins.Color = color;
        ring.Redraw();
    }

    public void SetTurnWins(int wins) => turnWins.Tricks = wins;
}
