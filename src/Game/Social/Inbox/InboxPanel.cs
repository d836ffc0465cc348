/*
 * Switches between two states: the tabs with the lists of messages and notifications, or the page
 * of one conversation. Show puts both lists into waiting and raises Requested; the handler answers
 * through OnInboxReceived, which opens the asked conversation or picks a tab. Update brings later
 * arrivals into the lists without switching tab or page. CurrentMode records the state, and is
 * NONE while the choice of a list is still open. When the panel is disabled, the caller's callback
 * runs first, then Closed is raised.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

public enum InboxMode { NOTIFICATION_LIST, MESSAGE_LIST, MESSAGE, NONE }

/// <summary>Messages and notifications, and the page of one message.</summary>
public sealed class InboxPanel : PagePanel
{
    const float Width = 1000, TabsWidth = 440, TabsHeight = 48;

    readonly TabBar tabs;
    readonly Drawing badges;
    readonly InboxMessageController page;
    Action? onClose;
    /// <summary>
    /// Used by the next response only: OnInboxReceived sets it to 0, so that a later fetch doesn't
    /// jump into the conversation again.
    /// </summary>
    long openMessagesBetweenUid;
    /// <summary>
    /// True if Show was given a player. Back then closes the inbox from the conversation instead of
    /// leading to the lists.
    /// </summary>
    bool isAutoOpen;

    public InboxPanel(InboxMessageScroller messages, InboxNotificationScroller notifications, InboxMessageController page) :
        base("Inbox", Width)
    {
        Messages = messages;
        Notifications = notifications;
        this.page = page;
        tabs = Add(new TabBar(["Messages", "Notifications"], SwitchTab) { Size = new(TabsWidth, TabsHeight) }, Place.Top(Pages.Corner));
        badges = tabs.Add(new Drawing(DrawBadges), Place.All());
        Body.Add(messages, Place.All());
        Body.Add(notifications, Place.All());
        Body.Add(page, Place.All());
        Add(page.Conversation.BlockButton, Place.TopRight(20 + page.Conversation.BlockButton.Size.X / 2, Pages.Corner));
        messages.MessageClicked += ShowMessagesBetween;
        messages.Changed += badges.Redraw;
        notifications.Changed += badges.Redraw;
        ShowLists();
    }

    /// <summary>Raised when the lists must be fetched.</summary>
    public event Action? Requested;

    public event Action? Closed;

    public InboxMessageScroller Messages { get; }
    public InboxNotificationScroller Notifications { get; }
    public InboxMode CurrentMode { get; private set; } = InboxMode.NONE;
    public bool ShowsList => IsOpen && CurrentMode is InboxMode.MESSAGE_LIST or InboxMode.NOTIFICATION_LIST;

    /// <param name="mode">The first list; NONE for the one with more new items.</param>
    /// <param name="openMessagesBetweenUid">The player whose conversation opens at once; 0 for none.</param>
    /// <param name="onClose">Called once, however the inbox is closed.</param>
    public void Show(InboxMode mode, long openMessagesBetweenUid = 0, Action? onClose = null)
    {
        // If the inbox is shown again before it was closed, the earlier caller gets his callback
        // here, before the new one replaces it.
        Finish();
        this.openMessagesBetweenUid = openMessagesBetweenUid;
        this.onClose = onClose;
        isAutoOpen = openMessagesBetweenUid > 0;
        Messages.AwaitItems();
        Notifications.AwaitItems();
        // Sets CurrentMode to NONE, so it must run before SwitchTabs, or the asked mode would be
        // lost.
        ShowLists();
        SwitchTabs(mode);
        Open();
        Requested?.Invoke();
    }

    public void OnInboxReceived(InboxResponse data)
    {
        var messages = data.messages!.Items;
        Messages.SetItems(messages);
        Notifications.SetItems(data.notifications!.Items);
        // Null if the list has no conversation with that player; the lists stay then. In mode NONE
        // the tab with more unread items wins, and messages win a tie: 2 and 2 show messages, 1
        // and 3 show notifications. A tab picked while waiting has changed the mode already, so
        // that choice stays.
        var toOpen = openMessagesBetweenUid > 0 ? messages.Find(message => message.friend_uid == openMessagesBetweenUid) : null;
        openMessagesBetweenUid = 0;
        if (toOpen != null) ShowMessagesBetween(toOpen);
        else if (CurrentMode == InboxMode.NONE)
            SwitchTabs(Messages.UnreadCount >= Notifications.UnreadCount ? InboxMode.MESSAGE_LIST : InboxMode.NOTIFICATION_LIST);
    }

    /// <summary>Adds what has arrived while the lists are open.</summary>
    public void Update(InboxResponse data)
    {
        Messages.Update(data.messages!.Items);
        Notifications.Update(data.notifications!.Items);
    }

    public void ShowMessagesBetween(InboxMessageDataModel model)
    {
        CurrentMode = InboxMode.MESSAGE;
        Title = model.IsSystemMessage ? model.FullName : model.FullName.ToShortNameFormat();
        tabs.Active = Messages.Active = Notifications.Active = false;
        page.Active = true;
        page.Init(model, this);
    }

    /// <summary>Returns from a message to the lists, or closes the inbox.</summary>
    public void OnExitButtonPressed() => OnBackButtonPressed();

    protected override bool OnBackButtonPressed()
    {
        if (CurrentMode != InboxMode.MESSAGE || isAutoOpen) return base.OnBackButtonPressed();
        // The mode is NONE afterwards, so the response to this request picks the tab anew by the
        // unread counts.
        ShowLists();
        Requested?.Invoke();
        return true;
    }

    protected override void OnDisable()
    {
        page.Conversation.Hide();
        Finish();
        Closed?.Invoke();
    }

    void Finish()
    {
        var callback = onClose;
        // Emptied before the call, so a callback that shows or closes the inbox again can't be run
        // twice.
        onClose = null;
        callback?.Invoke();
    }

    void ShowLists()
    {
        CurrentMode = InboxMode.NONE;
        Title = "Inbox";
        page.Conversation.Hide();
        page.Conversation.BlockButton.Active = page.Active = false;
        tabs.Active = true;
        ShowTab();
    }

    void SwitchTabs(InboxMode mode)
    {
        CurrentMode = mode;
        // With NONE the selected tab stays in view until a response decides.
        if (mode is InboxMode.MESSAGE or InboxMode.NONE) return;
        tabs.Selected = mode == InboxMode.MESSAGE_LIST ? 0 : 1;
        ShowTab();
    }

    void SwitchTab(int tab)
    {
        CurrentMode = tab == 0 ? InboxMode.MESSAGE_LIST : InboxMode.NOTIFICATION_LIST;
        ShowTab();
    }

    void ShowTab()
    {
        Messages.Active = tabs.Selected == 0;
        Notifications.Active = tabs.Selected == 1;
    }

    void DrawBadges(SKCanvas canvas, SKRect area)
    {
        // In an area from 0 to 440 the badges are at x = 200 and x = 424, near the right end of
        // each tab.
        DrawBadge(canvas, area.MidX - 20, Messages.UnreadCount);
        DrawBadge(canvas, area.Right - 16, Notifications.UnreadCount);
    }

    static void DrawBadge(SKCanvas canvas, float x, int count)
    {
        if (count > 0) Badges.Count(canvas, x, 4, $"{count}");
    }
}
