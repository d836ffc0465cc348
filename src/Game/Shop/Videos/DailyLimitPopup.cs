/*
 * Tells the player that today's videos are used up and leads to the shop through the callback from
 * the constructor. The drawing fills the whole paper and the button lies on it at the bottom.
 * Nothing here checks whether the shop has a video: EngineAds does that before it shows the popup.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>All videos of a place have been seen today. The shop may have another one.</summary>
sealed class DailyLimitPopup : Popup
{
    public DailyLimitPopup(Action openShop) : base("See you tomorrow", 620, 420)
    {
        ClosesWithScene = true;
        Paper.Add(new Drawing(DrawChest), Place.All());
        var shop = new Button("SHOP", Kind.Go, icon: Icon.Shop) { Size = new(260, 66) };
        shop.Clicked += () =>
        {
            // Comes first, so that another click can't open the shop a second time.
            shop.Usable = false;
            openShop();
            Dismiss();
        };
        Paper.Add(shop, WatchAdButton.AtBottom);
    }

    static void DrawChest(SKCanvas canvas, SKRect room)
    {
        Tokens.Draw(canvas, Token.Chest, room.MidX, room.Top + 84, 150);
        Text.Draw(canvas, "You've watched all of today's videos here.", room.MidX, room.Top + 192, Text.Message, Palette.Ink, Align.Center);
        Text.Draw(canvas, "There's another one waiting in the shop.", room.MidX, room.Top + 222, Text.Message, Palette.Ink, Align.Center);
    }
}
