/*
 * Draws the pawn from the middle of the node's bottom edge, where the canvas origin is moved
 * first, and lays the picture over it at face height.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>A pawn that carries the player's picture.</summary>
public sealed class WalkerFigure : Node
{
    public WalkerFigure()
    {
        Size = new(94, 146);
        Add(new Drawing(Size.X, Size.Y, (canvas, area) =>
        {
            canvas.Translate(area.MidX, area.Bottom);
            HuntPieces.Pawn(canvas);
        }));
        Add(Picture, Place.Bottom(HuntPieces.FaceHeight));
    }

    public ProfilePicture Picture { get; } = new(2 * HuntPieces.FaceRadius);
}
