using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// A panel that opens above its button in the lobby's footer. The lobby is darkened behind it, except for the button, which closes the
/// panel.
/// </summary>
public abstract class LobbyPanelToggle : Panel
{
    static readonly SKRect Area = Brush.Box(20, 10, 580, 662);

    readonly Mask mask = new() { Active = true };
    readonly Board board = new();
    readonly FooterButton lit;

    protected LobbyPanelToggle(Icon sign, string name)
    {
        Duration = 0.21f;
        Button = new(sign, name, Toggle);
        lit = new(sign, name, () => OnBackButtonPressed());
        Add(mask, Place.Ground);
        Add(board, Place.TopLeft(Area.Left, Area.Top).ByEdge);
        Add(lit);
        Body = board.Add(new Node());
        var room = Callouts.Room(new(0, 0, Area.Width, Area.Height));
        Body.Size = new(room.Width, room.Height);
        Body.Place = Place.TopLeft(room.Left, room.Top).ByEdge;
    }

    /// <summary>The panel's button. Add it to the lobby's footer.</summary>
    public FooterButton Button { get; }

    /// <summary>The text on the button's badge.</summary>
    public string News { set => Button.News = lit.News = value; }

    public override Node Body { get; }

    /// <summary>Called when the player presses the button while the panel is closed.</summary>
    protected virtual void Show() => Open();

    protected override void Appear(float share)
    {
        mask.Alpha = share * Surfaces.Dim;
        board.Alpha = lit.Alpha = share;
    }

    protected override void OnEnable()
    {
        var middle = FromView(Button.Middle);
        lit.Place = Place.TopLeft(middle.X, middle.Y);
        board.PointAt = middle.X - Area.Left;
    }

    // A press outside the panel closes it.
    protected override bool OnPress(Pointer pointer) => OnBackButtonPressed();

    void Toggle()
    {
        if (IsOpen) Close();
        else Show();
    }

    sealed class Board : Node
    {
        public Board()
        {
            Solid = AsOne = true;
            Size = new(Area.Width, Area.Height);
        }

        /// <summary>The arrow's distance from the left edge.</summary>
        public float PointAt { get; set { if (Set(ref field, value)) Redraw(); } }

        protected override bool OnPress(Pointer pointer) => true;

        protected override void Draw(SKCanvas canvas) => Callouts.Draw(canvas, new(0, 0, Size.X, Size.Y), PointAt);
    }
}
