/*
 * Keeps the friends, the search text, the mode and the ticked ids, and serves them to a RowList as
 * rows of equal height. Reload derives the shown friends from these, and FillRow then fills a
 * reused row from them by index. Clicks in a row come back through Join, SendCoins and Click, and
 * leave as events or, in remove mode, change the ticks. A change of the rows themselves needs
 * Reload, while a change of their content needs just Refill.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>
/// The rows of the friends list. In remove mode it can be searched, and contains only friends from the game, because Facebook friends can't
/// be removed.
/// </summary>
public sealed class FriendsListScroller : Node, IRows
{
    const float RowHeight = 117;

    readonly ProfilePictureHelper pictures;
    readonly RowList list;
    readonly HashSet<string> ticked = [];
    /// <summary>
    /// Outside remove mode both names refer to the same list; in remove mode shown is a filtered
    /// copy. Row indices count in shown.
    /// </summary>
    List<Friend> friends = [], shown = [];
    string search = "";
    bool isRemoving;

    public FriendsListScroller(Vector2 size, ProfilePictureHelper pictures)
    {
        this.pictures = pictures;
        Size = size;
        Clips = true;
        Add(new Drawing((canvas, area) => Brush.Shade(canvas, area, 18, Palette.Paper, Palette.Cream)), Place.All());
        list = Add(new RowList(this, size - new Vector2(4, 0)) { Padding = 4 }, Place.Left(0).ByEdge);
    }

    public event Action<Friend>? JoinClicked, CoinsClicked, ProfileClicked;

    /// <summary>Raised with the number of selected friends.</summary>
    public event Action<int>? SelectionChanged;

    /// <summary>The ids of the selected friends.</summary>
    public IReadOnlyCollection<string> Selection => ticked;

    public int RowCount => shown.Count;

    public void SetData(IEnumerable<Friend> friends, bool keepPosition)
    {
        this.friends = [.. friends];
        // Ticks of friends who are gone are dropped: with 5 and 7 ticked and a new list that lacks
        // 5, only 7 stays. A search, in contrast, leaves the ticks of hidden rows alone.
        ticked.IntersectWith(this.friends.Select(friend => friend.uid!));
        SelectionChanged?.Invoke(ticked.Count);
        Reload(keepPosition);
    }

    public void Search(string text)
    {
        search = text;
        Reload(keepPosition: true);
    }

    public void SetRemoveMode(bool isRemoving)
    {
        this.isRemoving = isRemoving;
        // Entering and leaving the mode both reset the search and the ticks, so nothing selected
        // earlier can be carried into a later removal.
        search = "";
        ClearSelection();
        Reload(keepPosition: false);
    }

    public void ClearSelection()
    {
        ticked.Clear();
        SelectionChanged?.Invoke(0);
    }

    /// <summary>Updates the rows when the friends are the same but their data has changed.</summary>
    public void Refresh() => list.Refill();

    public float RowSize(int index) => RowHeight;

    public Node FillRow(int index, RowList list)
    {
        var row = list.Reuse(() => new FriendsListScrollerItem(this, pictures));
        var friend = shown[index];
        row.Show(friend, index, isRemoving, ticked.Contains(friend.uid!));
        return row;
    }

    internal void Join(Friend friend) => JoinClicked?.Invoke(friend);

    internal void SendCoins(Friend friend) => CoinsClicked?.Invoke(friend);

    internal void Click(Friend friend)
    {
        if (isRemoving) Tick(friend, !ticked.Contains(friend.uid!));
        else ProfileClicked?.Invoke(friend);
    }

    void Tick(Friend friend, bool isTicked)
    {
        if (isTicked) ticked.Add(friend.uid!);
        else ticked.Remove(friend.uid!);
        SelectionChanged?.Invoke(ticked.Count);
        list.Refill();
    }

    void Reload(bool keepPosition)
    {
        shown = isRemoving ? friends.FindAll(CanBeFound) : friends;
        list.Reload(keepPosition);
    }

    /// <summary>
    /// The search compares the beginning of the short name and ignores case: "an" finds "Anna" but
    /// not "Hanna".
    /// </summary>
    bool CanBeFound(Friend friend) => friend.game_friend && friend.ShortName.StartsWith(search, StringComparison.CurrentCultureIgnoreCase);
}
