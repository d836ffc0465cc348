using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A player's picture at the table, with the colour of his team and the tricks that he has taken.</summary>
public sealed class SeatPicture : Node
{
    const float Radius = Seats.Radius;

    readonly Drawing ring;
    readonly TrickCounter turnWins = new();

    public SeatPicture()
    {
        Size = new(2 * Radius);
        Face = Add(new ProfilePicture(2 * Radius));
        ring = Add(new Drawing((canvas, _) => Avatars.Ring(canvas, Radius, Radius, Radius, Color)), Place.All());
        Add(turnWins, Place.Center(-0.82f * Radius, 0.72f * Radius));
    }

    public ProfilePicture Face { get; }
    public SKColor Color { get; private set; }
    public int TurnWins => turnWins.Tricks;

    public void SetColoredImages(SKColor color)
    {
        Color = turnWins.Color = color;
        ring.Redraw();
    }

    public void SetTurnWins(int wins) => turnWins.Tricks = wins;
}
