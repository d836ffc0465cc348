/*
 * Lists notifications that can be accepted or dismissed, on top of a base class that keeps the
 * items, groups them into rows and slides answered ones out. A click goes from the cell to Answer,
 * which dismisses the row and then raises Accepted or Rejected; the work behind an answer is left
 * to the listeners. After each rebuild OnRebuilt decides whether the button for all coins is
 * shown.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Friend requests, coins from friends, and other news.</summary>
public sealed class InboxNotificationScroller : InboxScroller<InboxNotificationDataModel>
{
    /// <summary>
    /// The button takes 66 of this and its distance from the bottom 18, which leaves 6 between it
    /// and the list.
    /// </summary>
    const float ButtonRoom = 90;

    readonly ProfilePictureHelper pictures;
    readonly Button acceptAll;

    public InboxNotificationScroller(ProfilePictureHelper pictures)
    {
        this.pictures = pictures;
        acceptAll = Add(new Button("Accept and send to all", Kind.Go, () => AcceptAllClicked?.Invoke(), Icon.Gift), Place.Bottom(18).ByEdge);
        acceptAll.Size = new(420, 66);
        acceptAll.Active = false;
    }

    public event Action? AcceptAllClicked;
    public event Action<InboxNotificationDataModel>? Accepted, Rejected;
    public event Action<long>? ProfileClicked;

    protected override string UnreadTitle => "NEWS ({0})";
    protected override string ReadTitle => "OTHERS ({0})";
    protected override string NothingNewText => "No new notifications.";

    /// <summary>Returns all items, and removes the coins that can be accepted from the list, so that they can't be accepted twice.</summary>
    public List<InboxNotificationDataModel> TakeAcceptable()
    {
        // Copied before SetItems runs, because Items is evaluated lazily and would afterwards lack
        // the coins that the caller needs. Their ids aren't noted as deleted, so a later update
        // that still contains them shows them again.
        List<InboxNotificationDataModel> all = [.. Items];
        SetItems(all.Where(item => !item.IsAllowedToAcceptCoin));
        return all;
    }

    protected override Node FillItem(InboxNotificationDataModel item, RowList list)
    {
        var cell = list.Reuse(Make);
        cell.SetData(item, pictures);
        return cell;
    }

    protected override void OnRebuilt()
    {
        // Looks at visible rows only, so coins further down don't bring up the button. A changed
        // Footer resizes the list.
        acceptAll.Active = ItemsInView.Any(item => item.IsAllowedToAcceptCoin);
        Footer = acceptAll.Active ? ButtonRoom : 0;
    }

    InboxNotificationCell Make()
    {
        var cell = new InboxNotificationCell();
        // The handlers read cell.Data when the click comes, because the list reuses a cell for
        // other items.
        cell.SenderClicked += () => ProfileClicked?.Invoke(cell.Data.friend_uid);
        cell.ActionClicked += () => Answer(cell.Data, Accepted);
        cell.DismissClicked += () => Answer(cell.Data, Rejected);
        return cell;
    }

    void Answer(InboxNotificationDataModel item, Action<InboxNotificationDataModel>? answer)
    {
        Dismiss(item); // first, because an answered friend request is removed at once if it isn't leaving
        answer?.Invoke(item);
    }
}

sealed class InboxNotificationCell() : InboxCell("Accept", Icon.Close)
{
    public InboxNotificationDataModel Data { get; private set; } = new();

    public void SetData(InboxNotificationDataModel data, ProfilePictureHelper pictures)
    {
        Data = data;
        Show(data.notification ?? "", data.create_date, isRead: false, isFromGame: false);
        ShowSender(pictures, data.friend_uid, data.friend_platform_uid, data.friend_platform);
        // A friend request can be answered at any time. Coins that may not be accepted keep their
        // button, but it is unusable.
        ShowAction(isThere: data.IsFriendRequest || data.IsSendCoins, isUsable: data.IsFriendRequest || data.IsAllowedToAcceptCoin);
    }
}
