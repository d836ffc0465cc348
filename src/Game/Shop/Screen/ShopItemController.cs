/*
 * Joins an ICashItem to the behaviour that displays it. The base class divides the card into
 * picture and foot, translates the item's state into ForSale or Purchased, and passes clicks and
 * expiry on with itself as the argument, so that a listener knows which card it was. The
 * subclasses fix the size of the card and draw the goods.
 */
using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A card with an item that is paid with cash.</summary>
public abstract class ShopItemController : Node
{
    /// <summary>
    /// The product with Item.Days is an int, which has room for 24,855 days.
    /// </summary>
    const int SecondsInDay = 86_400;

    readonly ShopCashItemBehaviour cashItemBehaviour;

    /// <param name="footHeight">The part below the picture, with its margin.</param>
    protected ShopItemController(ICashItem item, Vector2 size, float footHeight)
    {
        Item = item;
        Size = size;
        // The foot starts where the picture ends. A card 568 high with a footHeight of 136 has its
        // picture from 10 to 442 and its foot from 442 to 552.
        var picture = new SKRect(10, 10, size.X - 10, size.Y - footHeight + 10);
        var foot = new SKRect(16, picture.Bottom, size.X - 16, size.Y - 16);
        cashItemBehaviour = Add(new ShopCashItemBehaviour(size, picture, foot, DrawGoods));
        cashItemBehaviour.BuyClicked += () => BuyClicked?.Invoke(this);
        cashItemBehaviour.Expired += () => Expired?.Invoke(this);
    }

    public event Action<ShopItemController>? BuyClicked, Expired;

    public ICashItem Item { get; }

    /// <param name="isBeingBought">The server hasn't answered yet.</param>
    public void UpdateView(bool isBeingBought)
    {
        // This test comes first: until the answer arrives the card counts as owned for the item's
        // full term, such as 7 * 86,400 = 604,800 seconds, whatever the item itself says.
        if (isBeingBought) cashItemBehaviour.Purchased(Item.Days * SecondsInDay, animate: false);
        else if (Item.IsOwned) cashItemBehaviour.Purchased(Item.SecondsLeft, animate: false);
        else cashItemBehaviour.ForSale(Item.Days, Item.Price, Item.IsNew);
    }

    public void ShowPurchase() => cashItemBehaviour.Purchased(Item.Days * SecondsInDay, animate: true);

    public void ShowNotEnoughCash() => cashItemBehaviour.NotEnoughCash();

    protected abstract void DrawGoods(SKCanvas canvas, SKRect picture);
}

public sealed class ShopEmojiSetController(EmojiModel model) : ShopItemController(model, new(351, 568), footHeight: 136)
{
    // One felt for each set, so that its faces stand out.
    static readonly int[] Grounds = [5, 1, 2, 4];

    protected override void DrawGoods(SKCanvas canvas, SKRect picture)
    {
        var set = EmojiPictures.SetOf(Item.Id);
        // The number of the set is the index, so a further set needs its own entry in Grounds or
        // drawing it throws.
        Stall.Case(canvas, picture, Felt.Colors[Grounds[(int)set]], (art, area) =>
        {
            // Eight faces in two columns and four rows around the middle. Face 5 is in column 1
            // and row 2, so it lies 68 to the right and 50 below.
            for (int i = 0; i < 8; i++)
                Emojis.Draw(art, set, (Feeling)i, area.MidX + (i % 2 - 0.5f) * 136, area.MidY + (i / 2 - 1.5f) * 100, 88);
        });
    }
}

public sealed class ShopTableColorController(TableColorModel model) : ShopItemController(model, new(262, 276), footHeight: 134)
{
    // A plain floor shows every colour as it is.
    static readonly FeltColor Floor = new("Floor", Palette.Sand, Palette.Clay.Lighter(0.25f));

    protected override void DrawGoods(SKCanvas canvas, SKRect picture) =>
        Stall.Case(canvas, picture, Floor, (art, area) => Goods.Table(art, area.MidX, area.MidY - 7, 172, model.Color));
}
