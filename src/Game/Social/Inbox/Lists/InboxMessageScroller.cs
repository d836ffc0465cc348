/*
 * Fills the list of conversations with reusable cells and turns their clicks into events that
 * carry the conversation's data or the friend's uid. FillItem takes a cell from the row list,
 * which calls Make when it needs a new one, and SetData replaces its contents.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>One row for each conversation. A new message of the game stands before those of friends.</summary>
public sealed class InboxMessageScroller(ProfilePictureHelper pictures) : InboxScroller<InboxMessageDataModel>
{
    public event Action<InboxMessageDataModel>? MessageClicked, Dismissed;
    public event Action<long>? ProfileClicked;

    protected override string UnreadTitle => "UNREAD ({0})";
    protected override string ReadTitle => "READ ({0})";
    protected override string NothingNewText => "No new messages.";

    /// <summary>
    /// True sorts before false, and the sort is stable: friend A, game, friend B becomes game, A,
    /// B.
    /// </summary>
    protected override IEnumerable<InboxMessageDataModel> Sort(IEnumerable<InboxMessageDataModel> unread) =>
        unread.OrderByDescending(message => message.IsSystemMessage);

    protected override Node FillItem(InboxMessageDataModel item, RowList list)
    {
        var cell = list.Reuse(Make);
        cell.SetData(item, pictures);
        return cell;
    }

    InboxMessageCell Make()
    {
        var cell = new InboxMessageCell();
        // The handlers are attached once per cell and read Data at the click, so they follow
        // whatever item the cell shows then.
        cell.SenderClicked += () => ProfileClicked?.Invoke(cell.Data.friend_uid);
        cell.ActionClicked += () => MessageClicked?.Invoke(cell.Data);
        cell.DismissClicked += () =>
        {
            Dismissed?.Invoke(cell.Data);
            Dismiss(cell.Data);
        };
        return cell;
    }
}

sealed class InboxMessageCell() : InboxCell("Read", Icon.Trash)
{
    const int LongestTitle = 33;

    public InboxMessageDataModel Data { get; private set; } = new();

    public void SetData(InboxMessageDataModel data, ProfilePictureHelper pictures)
    {
        Data = data;
        // Null gives an empty title. Only the text before the first line break is used, cut by the
        // limit of 33.
        string firstLine = (data.message ?? "").Split('\n')[0];
        Show(TextUtil.Truncate(firstLine, LongestTitle), data.create_date, data.IsRead, data.IsSystemMessage);
        if (!data.IsSystemMessage) ShowSender(pictures, data.friend_uid, data.friend_platform_uid, data.friend_platform);
    }
}
