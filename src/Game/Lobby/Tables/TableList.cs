/*
 * Shows the sign of the current room and, beside it, a list that scrolls sideways through its
 * tables. ShowRoom must come first, because SetData reads the stored room; SetData then sorts the
 * tables and cuts them into columns of two. The list asks for these through IRows, one Pair for
 * each column, and clicks travel back out through the events.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using Table = Quellin.Protocol.Table;

namespace Quellin.Game;

/// <summary>The open tables of the current room, in two rows, the fuller ones first.</summary>
public sealed class TableList : Node, IRows
{
    const float Column = 454, Left = 304;

    readonly RowList list;
    readonly ProfilePictureHelper pictures;
    readonly RoomSign sign;
    /// <summary>
    /// One entry for each column, with one or two tables.
    /// </summary>
    List<Table[]> columns = [];
    Room? room;

    public TableList(ProfilePictureHelper pictures)
    {
        this.pictures = pictures;
        Size = new(1422, RoomCards.Height);
        list = Add(new RowList(this, new(1422 - Left, RoomCards.Height), horizontal: true, onPaper: false) { HasBars = false });
        // The lambdas read the events at the click, so handlers added after construction are
        // reached.
        sign = Add(new RoomSign(() => CreateTableClicked?.Invoke(), () => LeaveClicked?.Invoke()), Place.TopLeft(20, 0).ByEdge);
    }

    public event Action? CreateTableClicked, LeaveClicked;
    public event Action<long, int>? SitClicked;

    public int RowCount => columns.Count;
    public float RowSize(int index) => Column;

    public Node FillRow(int index, RowList list)
    {
        var row = list.Reuse(() => new Pair(this));
        row.Show(columns[index]);
        return row;
    }

    /// <summary>Shows another room, scrolled to its left end.</summary>
    public void ShowRoom(Room room, string players)
    {
        sign.Show(room.roomType, players);
        // For the same room only the sign is updated; its tables and the scroll position stay.
        if (room.roomID == this.room?.roomID) return;
        this.room = room;
        columns = [];
        list.Reload();
    }

    public void SetData(IEnumerable<Table> tables, string players)
    {
        sign.Show(room!.roomType, players);
        int before = columns.Count;
        // Five tables give three columns, the last with a single table.
        columns = [.. tables.OrderByDescending(table => table.PlayerCountInTable).Chunk(2)];
        // With the same number of columns, refilling them is enough. Otherwise the list must be
        // rebuilt, but it keeps its scroll position.
        if (columns.Count == before) list.Refill();
        else list.Reload(keepPlace: true);
    }

    protected override void OnResize()
    {
        // The constructor sets Size before it creates the list, so this can run while the list is
        // still null.
        if (list == null) return;
        list.Size = new(Size.X - Left, Size.Y);
        list.Place = Place.TopLeft(Left, 0).ByEdge;
    }

    sealed class Pair : Node
    {
        readonly TableListItem[] items;
        /// <summary>
        /// Evaluated at each Show, because a reused pair may outlive a change of room.
        /// </summary>
        readonly Func<bool> isTamble;

        public Pair(TableList list)
        {
            Size = new(Column, RoomCards.Height);
            items = [.. new[] { 0, Look.TableCards.Height + 20 }.Select(down => Add(
                new TableListItem(list.pictures, (table, seat) => list.SitClicked?.Invoke(table, seat)), Place.TopLeft(0, down).ByEdge))];
            isTamble = () => list.room?.gameType == GameType.Tamble;
        }

        public void Show(Table[] tables)
        {
            for (int i = 0; i < items.Length; i++)
            {
                // In a column with one table, the lower item is hidden.
                items[i].Active = i < tables.Length;
                if (i < tables.Length) items[i].SetData(tables[i], isTamble());
            }
        }
    }
}
