/*
 * Frames the shop's panels: a dimmed ground, the stall with its title, a back button and the
 * wallet. The constructor creates the children, and OnResize places them by the stall's width.
 * Content belongs in Body, which fills the room that the stall's frame leaves.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The shop's frame, with a back button and the player's wallet above it.</summary>
sealed class ShopWindow : Panel
{
    const float Widest = 1342, Margin = 52, Top = 96, Height = 688;

    readonly Action back;
    readonly Mask mask = new() { Active = true, Alpha = Surfaces.Dark };
    readonly Drawing stall;
    readonly Button backButton;

    /// <param name="open">The wallet leads to coins and cash.</param>
    public ShopWindow(Action back, Action<ShopController.Panel> open)
    {
        this.back = back;
        LiesOverOthers = true;
        AsOne = true;
        Add(mask, Place.Ground);
        Add(new Drawing(DrawShade), Place.Ground);
        stall = Add(new Drawing(Widest, Height, (canvas, area) => Stall.Draw(canvas, area, Title)), Place.Top(Top).ByEdge);
        Body = stall.Add(new Node());
        backButton = Add(new Button(Icon.Back, click: () => OnBackButtonPressed()) { Sound = "Close-Back", Name = "Back" });
        Add(new ShopWalletBehaviour(open), Place.Top(Pages.Corner));
    }

    public override Node Body { get; }

    public string Title
    {
        get;
        set
        {
            // An unchanged title needs no redraw. Otherwise the stall has to be told, because its
            // drawing reads Title by itself.
            if (!Set(ref field, value)) return;
            Subject = value;
            stall.Redraw();
        }
    } = "";

    protected override bool OnBackButtonPressed()
    {
        back();
        return true;
    }

    protected override void Appear(float share) => Alpha = share;

    protected override void OnResize()
    {
        // Layout may run before the constructor has finished. The back button is assigned after
        // the stall and Body, so once it exists, they do too.
        if (backButton == null) return;
        // A window 1,280 wide gives a stall of 1,228; from 1,394 upwards it stays at 1,342.
        float width = Math.Min(Widest, Size.X - Margin);
        stall.Size = new(width, Height);
        // Counted from the middle of the window, so the button follows the stall's left edge: at
        // full width 18 - 671 = -653.
        backButton.Place = Place.Top(18 - width / 2, Pages.Corner);
        var room = Stall.Room(new(0, 0, width, Height));
        Body.Size = new(room.Width, room.Height);
        Body.Place = Place.TopLeft(room.Left, room.Top).ByEdge;
    }

    // Darkens the top, so that the wallet can be read.
    static void DrawShade(SKCanvas canvas, SKRect window)
    {
        float top = window.MidY - Stage.Height / 2; // the window may be higher than the view
        Brush.Shade(canvas, new(window.Left, window.Top, window.Right, top + 100), 0, Palette.Night, Palette.Night);
        // The solid shade ends at top + 100, and from there it fades out over 80 units, so no hard
        // edge appears.
        Brush.Shade(canvas, new(window.Left, top + 100, window.Right, top + 180), 0, Palette.Night, Palette.Night.Fade(0));
    }
}
