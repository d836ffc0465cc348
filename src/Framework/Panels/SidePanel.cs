using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>A panel that slides in from the right. The rest of the screen stays usable.</summary>
public class SidePanel : Panel
{
    const float Outside = 60; // the width of its shadow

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
