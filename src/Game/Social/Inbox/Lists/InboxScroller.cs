using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>A list of the inbox: the unread items and then the read ones, each group with a title and a count.</summary>
public abstract class InboxScroller<T> : Node, IRows where T : class, IInboxItem
{
    const float TitleHeight = 40, ItemHeight = 120, TextHeight = 90, Inset = 6, SlideTime = 0.3f;

    readonly RowList list;
    readonly List<T> items = [];
    readonly List<Row> rows = [];
    readonly HashSet<string?> deleted = []; // the server may not know it yet
    readonly Dictionary<T, float> leaving = []; // how far each has slid out, from 0 to 1

    protected InboxScroller()
    {
        Add(new Drawing((canvas, area) => Surfaces.Glass(canvas, area, 22)), Place.All());
        list = Add(new RowList(this, Vector2.One, onPaper: false) { Padding = Inset }, Place.TopLeft(Inset, Inset).ByEdge);
    }

    /// <summary>Raised when items were added or removed.</summary>
    public event Action? Changed;

    public int RowCount => rows.Count;

    public int UnreadCount => items.Count(item => item.IsUnread);

    protected abstract string UnreadTitle { get; }
    protected abstract string ReadTitle { get; }
    protected abstract string NothingNewText { get; }

    /// <summary>All items except those that are sliding out.</summary>
    protected IEnumerable<T> Items => items.Where(item => !leaving.ContainsKey(item));

    /// <summary>The items in the visible rows.</summary>
    protected IEnumerable<T> ItemsInView => rows.Where((_, index) => list.RowAt(index) != null).Select(row => row.Item).OfType<T>();

    /// <summary>Free room below the list.</summary>
    protected float Footer { get; set { if (Set(ref field, value)) OnResize(); } }

    /// <summary>Adds what has arrived while the player looks at the list. What was new stays new, though the server takes it for read.</summary>
    public void Update(IEnumerable<T> received)
    {
        var current = received.Where(item => !deleted.Contains(item.id))
            .Select(item => items.Find(known => known.id == item.id) ?? item)
            .ToList();
        items.Clear();
        items.AddRange(current);
        Rebuild(keepPlace: true);
    }

    /// <summary>Replaces the list. It may have been requested before the player deleted some of its items.</summary>
    public void SetItems(IEnumerable<T> newItems)
    {
        deleted.UnionWith(leaving.Keys.Select(item => item.id));
        leaving.Clear();
        var next = newItems.Where(item => !deleted.Contains(item.id)).ToList();
        items.Clear();
        items.AddRange(next);
        Rebuild(keepPlace: false);
    }

    /// <summary>Shows an empty page, and doesn't say that there is nothing new.</summary>
    public void AwaitItems()
    {
        SetItems([]);
        deleted.Clear();
        rows.Clear();
        list.Reload();
    }

    /// <summary>Removes items at once, except those that are sliding out already.</summary>
    public void RemoveItems(Func<T, bool> which)
    {
        var removed = Items.Where(which).ToList();
        if (removed.Count == 0) return;
        items.RemoveAll(removed.Contains);
        deleted.UnionWith(removed.Select(item => item.id));
        Rebuild(keepPlace: true);
    }

    /// <summary>Shows an item again whose answer didn't reach the server. Does nothing if the inbox was opened again since.</summary>
    public void Restore(T item)
    {
        if (!leaving.Remove(item) && !deleted.Remove(item.id)) return;
        if (!items.Contains(item)) items.Insert(0, item);
        Rebuild(keepPlace: true);
    }

    public float RowSize(int index) =>
        rows[index].Item != null ? ItemHeight : rows[index].IsTitle ? TitleHeight : TextHeight;

    public Node FillRow(int index, RowList list)
    {
        if (rows[index].Item is not { } item)
        {
            var line = list.Reuse<InboxTextCell>();
            line.SetData(rows[index].Text, rows[index].IsTitle);
            return line;
        }
        var cell = FillItem(item, list);
        cell.Subject = item.id;
        cell.Usable = !leaving.ContainsKey(item);
        return cell;
    }

    protected abstract Node FillItem(T item, RowList list);

    /// <summary>By default unread items keep the server's order.</summary>
    protected virtual IEnumerable<T> Sort(IEnumerable<T> unread) => unread;

    /// <summary>Called when the rows have been rebuilt.</summary>
    protected virtual void OnRebuilt() { }

    /// <summary>Slides the row out and then closes the gap. The motion belongs to the list, which may give the row to another item.</summary>
    protected void Dismiss(T item)
    {
        if (!leaving.TryAdd(item, 0)) return;
        if (list.RowAt(rows.FindIndex(row => row.Item == item)) is { } cell) cell.Usable = false;
        new Tween(this, SlideTime, share => SlideOut(item, share), Ease.QuadOut).Then(() => Remove(item));
    }

    protected override void OnResize()
    {
        if (list == null || Size.Y < 1) return;
        list.Size = new(Size.X - 2 * Inset, Size.Y - 2 * Inset - Footer);
    }

    void SlideOut(T item, float share)
    {
        if (!leaving.ContainsKey(item)) return;
        leaving[item] = share;
        int index = rows.FindIndex(row => row.Item == item);
        if (list.RowAt(index) is { } cell) Slide(cell, share);
    }

    void Slide(Node cell, float share) => cell.Position = cell.Position with { X = -share * Size.X };

    void Remove(T item)
    {
        if (!leaving.Remove(item)) return;
        items.Remove(item);
        deleted.Add(item.id);
        Rebuild(keepPlace: true);
    }

    void Rebuild(bool keepPlace)
    {
        var unread = Sort(items.Where(item => item.IsUnread)).ToList();
        var read = items.Where(item => item.IsRead).ToList();
        rows.Clear();
        rows.Add(new(string.Format(null, UnreadTitle, unread.Count), IsTitle: true));
        if (unread.Count == 0) rows.Add(new(NothingNewText));
        rows.AddRange(unread.Select(item => new Row("", Item: item)));
        rows.Add(new(string.Format(null, ReadTitle, read.Count), IsTitle: true));
        rows.AddRange(read.Select(item => new Row("", Item: item)));
        list.Reload(keepPlace);
        foreach (var (item, share) in leaving.ToList()) SlideOut(item, share);
        OnRebuilt();
        Changed?.Invoke();
    }

    readonly record struct Row(string Text, bool IsTitle = false, T? Item = null);
}

/// <summary>The title of a group, or the text that is shown if a group is empty.</summary>
sealed class InboxTextCell : Node
{
    readonly Label title = new("", Text.Label, Palette.Glow), line = new("", Text.Message, Palette.Mist);

    public InboxTextCell()
    {
        Add(title, Place.Left(22).ByEdge);
        Add(line, Place.Center());
    }

    public void SetData(string text, bool isTitle)
    {
        title.Text = isTitle ? text : "";
        line.Text = isTitle ? "" : text;
    }
}
