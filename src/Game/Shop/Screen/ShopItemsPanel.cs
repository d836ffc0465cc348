/*
 * Makes a card for each item it is given and lays the cards out in a fixed number of rows. When
 * the panel appears it raises Shown, and a listener answers by handing the items to Show, which
 * replaces the cards and passes their events on as its own. Both Show and a resize end in LayOut,
 * which centres the cards if they fit and lets them scroll if they don't.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Shows items in rows that scroll if necessary.</summary>
public abstract class ShopItemsPanel : Node
{
    const float Gap = 16, Side = 20, Above = 10; // cards scroll from edge to edge of the shop

    readonly ScrollView scroll = new(Vector2.One, onPaper: false) { HasBars = false };
    readonly List<ShopItemController> cards = [];
    readonly int rows;

    protected ShopItemsPanel(int rows)
    {
        this.rows = rows;
        Add(scroll, Place.TopLeft(-Side, -Above).ByEdge);
    }

    /// <summary>The player has come to this panel.</summary>
    public event Action? Shown;

    public event Action<ShopItemController>? BuyClicked, Expired;

    public IReadOnlyList<ShopItemController> Cards => cards;

    public void Show(IEnumerable<ICashItem> items)
    {
        scroll.Content.Clear();
        cards.Clear();
        foreach (var item in items)
        {
            var card = scroll.Content.Add(MakeCard(item));
            card.BuyClicked += chosen => BuyClicked?.Invoke(chosen);
            card.Expired += chosen => Expired?.Invoke(chosen);
            cards.Add(card);
        }
        LayOut();
    }

    protected abstract ShopItemController MakeCard(ICashItem item);

    protected override void OnEnable() => Shown?.Invoke();

    protected override void OnResize()
    {
        // The view starts 20 to the left and 10 above, so the extra 40 and 30 make it reach 20
        // beyond each side and 20 below.
        scroll.Size = Size + new Vector2(2 * Side, 3 * Above);
        LayOut();
    }

    void LayOut()
    {
        // The first card gives the measure for the whole grid, so there must be one, and the cards
        // of a panel share one size.
        if (cards.Count == 0) return;
        var card = cards[0].Size;
        // Rounds up: 7 cards in 2 rows need (7 + 2 - 1) / 2 = 4 columns.
        int columns = (cards.Count + rows - 1) / rows;
        float width = columns * (card.X + Gap) - Gap;
        scroll.Content.Size = new(Math.Max(width + 2 * Side, scroll.Size.X), scroll.Size.Y);
        float left = Math.Max(Side, (scroll.Size.X - width) / 2);
        for (int i = 0; i < cards.Count; i++)
        {
            // Fills column by column: with 2 rows, card 5 goes to column 2, row 1.
            var (column, row) = Math.DivRem(i, rows);
            cards[i].Place = Place.TopLeft(left + column * (card.X + Gap), Above + row * (card.Y + Gap)).ByEdge;
        }
    }
}

public sealed class ShopEmojiPanelController() : ShopItemsPanel(rows: 1)
{
    protected override ShopItemController MakeCard(ICashItem item) => new ShopEmojiSetController((EmojiModel)item);
}

public sealed class ShopTableColorPanelController() : ShopItemsPanel(rows: 2)
{
    protected override ShopItemController MakeCard(ICashItem item) => new ShopTableColorController((TableColorModel)item);
}
