/*
 * Offers five entries, each of which calls the open action from the constructor with its own
 * panel. The view holds no data: it raises Shown when it appears, and a listener answers with
 * ShowPackages and ShowGoods, which turn prices and counts into the words on the entries. OnResize
 * places coins and cash as two tall cards on the left and stacks the other three on the right.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The entrance: five ways into the shop.</summary>
public sealed class ShopMainPanelController : Node
{
    const float Gap = 16, Narrow = 1100;

    readonly ShopEntry coins, cash, emoji, tableColors, remainingCards;

    public ShopMainPanelController(Action<ShopController.Panel> open)
    {
        coins = Add(new ShopEntry("Coins", Felt.Colors[0],
            (canvas, area) => Goods.Chips(canvas, area.MidX, area.MidY, area.Width * 0.9f, 5), () => open(ShopController.Panel.Coin)));
        cash = Add(new ShopEntry("Cash", Felt.Colors[2],
            (canvas, area) => Goods.Notes(canvas, area.MidX, area.MidY, area.Width * 0.86f, 4), () => open(ShopController.Panel.Cash)));
        emoji = Add(new ShopEntry("Emoji", Felt.Colors[4], DrawFaces, () => open(ShopController.Panel.Emoji)));
        tableColors = Add(new ShopEntry("Table colors", Felt.Colors[6],
            (canvas, area) => Goods.Table(canvas, area.MidX, area.MidY, 128, Felt.Colors[1]), () => open(ShopController.Panel.TableColor)));
        remainingCards = Add(new ShopEntry("Remaining cards", Felt.Colors[3],
            (canvas, area) => Goods.CardsOut(canvas, area.MidX, area.MidY, 128), () => open(ShopController.Panel.Features)));
        remainingCards.Detail = "See what's still in play";
    }

    public event Action? Shown;

    /// <summary>The cheapest package of each, such as "€0.99"; empty if there is none.</summary>
    public void ShowPackages(string coinPrice, string cashPrice, bool hasCoinsSale, bool hasCashSale)
    {
        // Without a price the line stays empty, rather than ending after "from".
        coins.Detail = coinPrice == "" ? "" : $"from {coinPrice}";
        cash.Detail = cashPrice == "" ? "" : $"from {cashPrice}";
        coins.HasSale = hasCoinsSale;
        cash.HasSale = hasCashSale;
    }

    public void ShowGoods(int newEmojiSets, int colors)
    {
        // The count picks the wording: 0 gives a general line, 1 the singular, and 3 gives "3 new
        // sets".
        emoji.Detail = newEmojiSets switch { 0 => "For more fun at the table", 1 => "1 new set", _ => $"{newEmojiSets} new sets" };
        tableColors.Detail = colors == 1 ? "1 color for your table" : $"{colors} colors for your table";
    }

    protected override void OnEnable() => Shown?.Invoke();

    protected override void OnResize()
    {
        // A resize can come before the constructor has filled the fields. This entry is made last,
        // so once it exists the other four do too.
        if (remainingCards == null) return;
        // The right column takes a larger share on a narrow screen. At a width of 1232 it gets
        // (1232 - 32) * 0.36 = 432, and the two tall cards share the rest with 384 each.
        float side = (Size.X - 2 * Gap) * (Size.X < Narrow ? 0.42f : 0.36f);
        float wide = (Size.X - 2 * Gap - side) / 2;
        // Three entries and two gaps fill the height: of 572, each gets (572 - 32) / 3 = 180, and
        // the last one starts at 2 * (180 + 16) = 392.
        float low = (Size.Y - 2 * Gap) / 3;
        Put(coins, 0, 0, wide, Size.Y);
        Put(cash, wide + Gap, 0, wide, Size.Y);
        Put(emoji, Size.X - side, 0, side, low);
        Put(tableColors, Size.X - side, low + Gap, side, low);
        Put(remainingCards, Size.X - side, 2 * (low + Gap), side, low);
    }

    static void Put(Node entry, float left, float top, float width, float height)
    {
        entry.Size = new(width, height);
        entry.Place = Place.TopLeft(left, top).ByEdge;
    }

    static void DrawFaces(SKCanvas canvas, SKRect area)
    {
        Emojis.Draw(canvas, EmojiSet.Cats, Feeling.Cool, area.MidX - 32, area.MidY - 26, 68);
        Emojis.Draw(canvas, EmojiSet.Ghosts, Feeling.Amazed, area.MidX + 36, area.MidY - 20, 62);
        Emojis.Draw(canvas, EmojiSet.Smiles, Feeling.Loving, area.MidX + 2, area.MidY + 30, 78);
    }
}
