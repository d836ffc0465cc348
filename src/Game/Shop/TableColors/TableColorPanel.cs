/*
 * Lists the colours in a scrolling grid and passes clicks, purchases and expiries on to the
 * mediator as ids. Show rebuilds the cells from the models, while RefreshAll updates the existing
 * cells after a selection, a purchase or an expiry. The mediator loads the list when the panel is
 * shown and has it sorted when the panel is hidden.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The colours in the table's settings. More than eight of them scroll.</summary>
public sealed class TableColorPanel : Node
{
    const int Columns = 4;
    /// <summary>
    /// A cell measures 84 by 92, so there are 8 units between columns and 34 between rows, where
    /// the name is written.
    /// </summary>
    const float Step = 92, Row = 126, Edge = 12; // marks and outlines stand out of their cells

    readonly ScrollView scroll = new(new(Columns * Step + Edge, 2 * Row + Edge), onPaper: false);
    readonly List<TableColorItem> items = [];

    public TableColorPanel()
    {
        Size = new(Columns * Step, 2 * Row);
        // Moved out by Edge, while the cells are moved in by the same amount. They line up with
        // the panel, and their marks aren't cut off by the scroll view.
        Add(scroll, Place.TopLeft(-Edge, -Edge).ByEdge);
    }

    public event Action? Shown, Hidden;
    public event Action<int>? ColorClicked, BuyClicked, Expired;

    public IReadOnlyList<TableColorItem> Items => items;

    public void Show(IReadOnlyList<TableColorModel> colors)
    {
        scroll.Content.Clear();
        items.Clear();
        foreach (var color in colors)
        {
            // The count before adding is the new item's index. Index 5 gives row 1 and column 1,
            // placed at 12 + 92 = 104 and 12 + 126 = 138.
            var (row, column) = Math.DivRem(items.Count, Columns);
            var item = new TableColorItem(color, id => ColorClicked?.Invoke(id), id => BuyClicked?.Invoke(id), id => Expired?.Invoke(id));
            items.Add(scroll.Content.Add(item, Place.TopLeft(Edge + column * Step, Edge + row * Row).ByEdge));
        }
        // Rounds up: 8 colours need 11 / 4 = 2 rows, 9 need 12 / 4 = 3, and none need 0.
        int rows = (items.Count + Columns - 1) / Columns;
        scroll.Content.Size = new(Columns * Step, rows * Row + Edge);
    }

    public void ShowSelected()
    {
        if (items.Find(item => item.Model.IsSelected) is { } selected) scroll.Reveal(selected);
    }

    protected override void OnEnable() => Shown?.Invoke();
    protected override void OnDisable() => Hidden?.Invoke();
}

public sealed class TableColorPanelMediator(TableColorPanel view, ITableColorService colors, CashPurchases purchases,
    SelectTableColorRequestSignal select, BuyTableColorRequestSignal buy, RefreshTableColorsSignal refresh,
    CashItemsChangedSignal catalogueChanged, CashPurchaseEndedSignal purchaseEnded) : Mediator
{
    protected override void OnRegister()
    {
        view.Shown += Open;
        // Sorting waits until the panel is hidden, so cells don't change places right after a
        // purchase.
        view.Hidden += colors.Sort;
        view.ColorClicked += select.Dispatch;
        view.BuyClicked += Buy;
        view.Expired += Expire;
        Listen(refresh, RefreshAll);
        // A refresh can arrive while the purchase still counts as open. This second one makes the
        // cell usable again.
        Listen(purchaseEnded, RefreshAll);
        // Cells are tied to the models they were made with, so a changed catalogue needs new
        // cells.
        Listen(catalogueChanged, Load);
    }

    void Open()
    {
        Load();
        view.ShowSelected();
    }

    void Load()
    {
        view.Show(colors.AllTableColors);
        // New cells start as if nothing were being bought, so open purchases have to be marked
        // afterwards.
        RefreshAll();
    }

    void Buy(int id)
    {
        buy.Dispatch(id);
        // Greys out the cell if the command has opened a purchase; if it refused, IsOpen stays
        // false and the cell remains usable.
        RefreshAll();
    }

    void Expire(int id)
    {
        colors.Deactivate(id);
        RefreshAll();
    }

    void RefreshAll()
    {
        foreach (var item in view.Items) item.Refresh(purchases.IsOpen(Protocol.ProtocolConstants.BuyTableColorCommand, item.Model.Id));
    }
}
