/*
 * Shows the catalogue as a row of tabs above a horizontal list of gifts. ShowFor is the way in: it
 * stores the receiver's name and the function that judges each gift, then builds the tabs on its
 * first call or refills the cells on later ones. A tab sends its category's id through
 * GiftTabClickSignal, and the panel's own listener answers by loading that category. A press on a
 * cell ends in Choose, which either explains a refusal or sends GiftItemClickSignal.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The gifts that can be given to a player. The panel slides down from the top, and the player can still use his cards.</summary>
public sealed class GiftsPanel : Panel, IRows
{
    const float Wide = 792, Tall = 276, Outside = 30, CellSize = 190;
    const float TipSeconds = 5;

    readonly GiftsModel gifts;
    readonly IImageRepository images;
    readonly GiftTabClickSignal tabClicked;
    readonly GiftItemClickSignal giftClicked;
    readonly Sheet sheet = new() { Size = new(Wide, Tall) };
    readonly Label receiver = new("", Text.Label, Palette.Paper);
    readonly RowList scroller;
    /// <summary>
    /// Null until the first ShowFor; the tabs are then kept for as long as the panel lives.
    /// </summary>
    TabBar? tabs;
    /// <summary>
    /// In the order of the tabs, as a tab's index is looked up here.
    /// </summary>
    IReadOnlyList<Category> categories = [];
    /// <summary>
    /// The gifts of the chosen category; the list's row numbers are indexes into it.
    /// </summary>
    IReadOnlyList<Gift> shown = [];
    Func<Gift, Gift.Status> statusOf = _ => Gift.Status.Available;
    string receiverName = "";

    public GiftsPanel(GiftsModel gifts, [FromKeyedServices("GiftRepository")] IImageRepository images,
        GiftTabClickSignal tabClicked, GiftItemClickSignal giftClicked)
    {
        this.gifts = gifts;
        this.images = images;
        this.tabClicked = tabClicked;
        this.giftClicked = giftClicked;
        this.Listen(tabClicked, ShowCategory);
        Add(sheet, Place.Top(0).ByEdge);
        sheet.Add(receiver, Place.TopRight(204, 42) with { Pivot = new(0, 0.5f) });
        sheet.Add(new Button(Icon.Close, click: Close) { Name = "Close gifts", Sound = "Close-Back" }, Place.TopRight(44, 44));
        scroller = sheet.Add(new RowList(this, new(Wide - 32, 184), horizontal: true, onPaper: false), Place.Top(78).ByEdge);
    }

    public override Node Body => sheet;

    int IRows.RowCount => shown.Count;

    /// <summary>Updates the receiver, and which gifts he may get.</summary>
    public void ShowFor(string name, Func<Gift, Gift.Status> status)
    {
        receiverName = name;
        statusOf = status;
        receiver.Text = $"For {name}";
        // The label begins 204 from the right edge, so a width of 130 ends it at 74, before the
        // close button's middle at 44.
        receiver.Style = Text.Fit(receiver.Text, Text.Label, 130);
        if (tabs == null) CreateTabs();
        else scroller.Refill();
    }

    /// <summary>
    /// At share 0 the sheet is moved by 306, its height and the part above it, and is out of sight;
    /// at 0.5 by 153, at 1 not at all.
    /// </summary>
    protected override void Appear(float share) => sheet.Position = new(0, (1 - share) * (Tall + Outside), 0);

    float IRows.RowSize(int index) => CellSize;

    Node IRows.FillRow(int index, RowList list)
    {
        var cell = list.Reuse(() => new GiftItemCell(new(images, gifts)));
        var gift = shown[index];
        // A reused cell still holds another gift, so everything is set again. The click keeps the
        // gift and not the index, which would point elsewhere after a change of category.
        cell.SetData(gift, statusOf(gift), () => Choose(cell, gift));
        return cell;
    }

    /// <summary>
    /// Needs at least one category with gifts, since one is read by index below. TableGifts checks
    /// this before it opens the panel.
    /// </summary>
    void CreateTabs()
    {
        categories = gifts.GetFullCategories();
        string[] names = [.. categories.Select(category => category.Name ?? "")];
        tabs = sheet.Add(new TabBar(names, index => tabClicked.Dispatch(categories[index].Id)) { Size = new(440, 48) }, Place.TopLeft(20, 18).ByEdge);
        var first = gifts.GetFirstGift();
        // -1 if there is no first gift or its category has no tab.
        int index = categories.ToList().FindIndex(category => category.Id == first?.CategoryId);
        tabs.Selected = index;
        // Must come before the search below, because it fills the list that is searched.
        ShowCategory(categories[tabs.Selected].Id);
        if (index < 0) return;
        int place = shown.ToList().IndexOf(first!);
        // The fourth gift, at place 3, gives 2; the first would give -1 and is held at 0.
        scroller.JumpTo(Math.Max(0, place - 1)); // with a neighbour at each side
    }

    void ShowCategory(int categoryId)
    {
        shown = gifts.GetGiftsFromCategory(categoryId);
        scroller.Reload();
    }

    void Choose(Node cell, Gift gift)
    {
        // Judged anew at the press, as the balance may have changed since the cell was filled. Too
        // few coins give no reason, so such a gift is sent on like an available one. A new status
        // needs an arm here, or the switch throws.
        string? reason = statusOf(gift) switch
        {
            Gift.Status.HasPermenantGift => $"{receiverName} has a Permanent Gift. You can\nonly send more expensive gifts.",
            Gift.Status.SelfBoughtPermanentGift => $"{receiverName} already bought a Permanent Gift.\nYou cannot change it.",
            Gift.Status.Available or Gift.Status.NotEnoughCoins => null
        };
        if (reason != null) Tooltip.Show(cell, reason, TipSeconds);
        else giftClicked.Dispatch(gift);
    }

    sealed class Sheet : Node
    {
        public Sheet() => Solid = true;

        protected override void Draw(SKCanvas canvas)
        {
            // Starts above the sheet's own top, so the surface reaches past the screen's edge.
            Surfaces.Solid(canvas, new(0, -Outside, Size.X, Size.Y), 26);
            // 22 to the left of the receiver's label, which begins 204 from the right edge; move
            // the two together.
            Icons.Draw(canvas, Icon.Gift, Size.X - 226, 42, 24, Palette.Glow);
        }
    }
}
