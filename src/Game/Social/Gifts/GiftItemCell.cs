/*
 * Offers one gift as a button with its picture above a drawn price. SetData may be called
 * repeatedly on the same cell: it replaces the gift, its status and the click action.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A gift with its price.</summary>
sealed class GiftItemCell : Node
{
    const float Wide = 182, Tall = 176, Picture = 90;

    readonly DrawnButton button;
    readonly GiftObject giftObject;
    Gift? data;
    Action? click;

    public GiftItemCell(GiftObject giftObject)
    {
        this.giftObject = giftObject;
        // Reads click when the button is pressed, so the latest action from SetData runs.
        button = Add(new DrawnButton(Wide, Tall, Draw, () => click?.Invoke()), Place.Center());
        giftObject.Size = new(Picture);
        button.Add(giftObject, Place.Top(56));
    }

    public void SetData(Gift gift, Gift.Status status, Action click)
    {
        this.click = click;
        bool isTooDear = status == Gift.Status.NotEnoughCoins;
        giftObject.IsGrey = isTooDear;
        button.Usable = !isTooDear;
        button.Name = gift.Name ?? "";
        // Loads the picture only for another gift or if there is no image yet, so a change of
        // status alone doesn't restart it.
        if (gift != data || giftObject.Image == null) giftObject.Initialize(gift);
        data = gift;
        button.Redraw();
    }

    void Draw(SKCanvas canvas, SKRect area, Press press)
    {
        if (data == null) return;
        string price = ((long)data.Price).ToChipFormat(showMillions: false);
        Gifts.Offer(canvas, area, price, data.Permanent == 1, press);
    }
}
