using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>Slides in from the right edge and leaves the rest of the screen in use.</summary>
public class SidePanel : Panel
{
    const float Outside = 60; // its shadow reaches so far

    readonly Board board;

    public SidePanel(float width)
    {
        board = Add(new Board { Size = new(width, Stage.Height) }, Place.Right(0).ByEdge);
        Body = board.Add(new Node { Size = new(width - 38, Stage.Height - 34) }, Place.TopLeft(20, 16).ByEdge);
        board.Add(new Button(Icon.Close, click: () => OnBackButtonPressed()) { Sound = "Close-Back" }, Place.TopRight(44, 42));
    }

    public override Node Body { get; }

    protected override void Appear(float share) => board.Position = new((1 - share) * (board.Size.X + Outside), 0, 0);

    sealed class Board : Node
    {
        public Board() => Solid = true;

        protected override void Draw(SKCanvas canvas) => SidePanels.Draw(canvas, new(0, 0, Size.X, Size.Y), Size.X, close: null);
    }
}
