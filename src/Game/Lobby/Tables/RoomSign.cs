/*
 * Draws the card of the room whose tables are listed, with its art, name and player count, above
 * two buttons that run the actions given at construction. TableList passes new values through
 * Show, which redraws the card only if one of them has changed.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The card of the current room. It stays at the left, where the player finds the way back.</summary>
sealed class RoomSign : Node
{
    RoomKind kind;
    string players = "";

    public RoomSign(Action createTable, Action leave)
    {
        Size = new(264, RoomCards.Height);
        Add(new Button("Create table", click: createTable, icon: Icon.Plus) { Size = new(224, 60) }, Place.Bottom(112));
        Add(new Button("All rooms", Kind.Secondary, leave, Icon.Back) { Size = new(224, 50) }, Place.Bottom(45));
    }

    public void Show(RoomType type, string players)
    {
        // The single | makes both Set calls run. With || a changed kind would skip storing the new
        // player count.
        if (Set(ref kind, FancyCarouselItem.KindOf(type)) | Set(ref this.players, players)) Redraw();
    }

    protected override void Draw(SKCanvas canvas)
    {
        var card = new SKRect(0, 0, Size.X, Size.Y);
        Surfaces.Paper(canvas, card, RoomCards.Radius);
        RoomCards.Art(canvas, new SKRect(10, 10, card.Right - 10, 272), kind);
        Text.Draw(canvas, RoomCards.Name(kind), card.MidX, 306, Text.Title, Palette.Ink, Align.Center);
        Badges.Fact(canvas, card.MidX - 54, 340, Icon.Friends, players, Palette.Clay);
    }
}
