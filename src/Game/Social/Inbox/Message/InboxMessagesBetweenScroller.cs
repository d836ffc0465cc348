using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The conversation between the player and somebody else, with a text field for a new message.</summary>
public sealed class InboxMessagesBetweenScroller : Node, IRows
{
    const float WriterHeight = 56, WriterGap = 16, SendWidth = 120, Rim = 6;
    const int LongestMessage = 500;
    const string NotSent = "Not sent";

    readonly InboxService inbox;
    readonly UserModel userModel;
    readonly ProfilePictureHelper pictures;
    readonly BlockUserRequestSignal blockUser;
    readonly UserProfileRequestSignal askProfile;
    readonly INotificationService notifications;
    readonly LoadingWidgetService waiting;
    readonly MessageSentSignal messageSent;
    readonly Drafts drafts;
    readonly RowList list;
    readonly TextField input;
    readonly Button send;
    readonly List<InboxMessageDataModel> unconfirmed = []; // sent messages that the server hasn't confirmed
    List<InboxMessageDataModel> messages = [];
    LoadingWidgetService.Ticket? wait;
    long friendId;
    int request, unreadCount;
    bool isLoaded;

    public InboxMessagesBetweenScroller(InboxService inbox, UserModel userModel, ProfilePictureHelper pictures,
        BlockUserRequestSignal blockUser, UserProfileRequestSignal askProfile, INotificationService notifications, LoadingWidgetService waiting,
        CheckMessageBoxSuccessSignal unreadChanged, BlockUserSignal blockChanged, MessageSentSignal messageSent,
        Drafts drafts)
    {
        this.inbox = inbox;
        this.userModel = userModel;
        this.pictures = pictures;
        this.blockUser = blockUser;
        this.askProfile = askProfile;
        this.notifications = notifications;
        this.waiting = waiting;
        this.messageSent = messageSent;
        this.drafts = drafts;
        Add(new Drawing(DrawGround), Place.All());
        list = Add(new RowList(this, Vector2.One, onPaper: false));
        input = Add(new TextField("Write a message", changed: OnMessageTextValueChanged), Place.BottomLeft(0, 0).ByEdge);
        input.MaxLength = LongestMessage;
        input.Entered += OnSendButtonClicked;
        send = Add(new Button("Send", Kind.Go, OnSendButtonClicked), Place.BottomRight(0, 0).ByEdge);
        send.Size = new(SendWidth, WriterHeight);
        this.Listen(unreadChanged, OnUnreadCountChanged);
        this.Listen(blockChanged, _ => OnBlockChanged());
        this.Listen(messageSent, OnMessageSent);
        BlockButton = new("Block", Kind.Ghost, OnBlockButtonClicked, Icon.Block) { Size = new(150, 50) };
    }

    /// <summary>Isn't a part of this view: the screen that wants the button adds it.</summary>
    public Button BlockButton { get; }

    /// <summary>True in a panel with a light background.</summary>
    public bool OnPaper { get; set; }

    public int RowCount => messages.Count + 1;

    bool HasWriter => input.Active;

    bool IsFriendBlocked => userModel.usersIBlocked.Contains($"{friendId}");

    public void Show(InboxMessageDataModel model) =>
        Show(model.friend_uid, withWriter: !model.IsSystemMessage, withOverlay: !model.HasImage);

    public void ShowForProfilePanel(User friend) => Show(friend.longUID, withWriter: true, withOverlay: true);

    /// <summary>Also ignores responses that arrive later.</summary>
    public void Hide()
    {
        request++;
        wait?.Hide();
        Active = false;
    }

    public void ChangeViewBasedOnBlock(bool blocked)
    {
        BlockButton.Text = blocked ? "Unblock" : "Block";
        input.Placeholder = blocked ? "The user is blocked." : "Write a message";
        input.Usable = !blocked;
        ShowDraft();
    }

    // The first row fills the room above a short conversation, so that the newest message stands at the bottom.
    public float RowSize(int index)
    {
        if (index > 0) return HeightOf(messages[index - 1]);
        return messages.Count == 0 ? 0 : Math.Max(0, list.Size.Y - messages.Sum(HeightOf));
    }

    public Node FillRow(int index, RowList list)
    {
        if (index == 0) return list.Reuse<Space>();
        var message = messages[index - 1];
        if (message.IsSystemMessage)
        {
            var plate = list.Reuse<InboxGameMessageCell>();
            plate.SetData(message, list.Size.X);
            return plate;
        }
        var cell = list.Reuse(() => new InboxMessagesBetweenCell(pictures, askProfile.Dispatch));
        cell.SetData(message, list.Size.X, isOwn: message.friend_uid == userModel.user.longUID);
        return cell;
    }

    protected override void OnResize()
    {
        if (BlockButton == null || Size.Y < 1) return;
        input.Size = new(Size.X - SendWidth - 12, WriterHeight);
        float inset = HasWriter ? Rim : 0; // the game's own messages have no background
        list.Size = new(Size.X - 2 * inset, GroundHeight - 2 * inset);
        list.Place = Place.TopLeft(inset, inset).ByEdge;
        Redraw(scrollToEnd: true);
    }

    protected override void OnDisable() => wait?.Hide();

    float GroundHeight => Size.Y - (HasWriter ? WriterHeight + WriterGap : 0);

    float HeightOf(InboxMessageDataModel message) => message.IsSystemMessage
        ? InboxGameMessageCell.HeightOf(message, list.Size.X)
        : InboxMessagesBetweenCell.HeightOf(message, list.Size.X);

    void Show(long friend, bool withWriter, bool withOverlay)
    {
        friendId = friend;
        unreadCount = userModel.numberOfUnreadMessages;
        messages = [];
        isLoaded = false;
        unconfirmed.Clear();
        list.Reload(); // it still has the rows of the previous conversation
        Active = true;
        input.Active = send.Active = BlockButton.Active = withWriter;
        ChangeViewBasedOnBlock(IsFriendBlocked);
        OnResize();
        RequestMessagesBetween(withOverlay);
    }

    void RequestMessagesBetween(bool withOverlay)
    {
        int current = ++request;
        wait?.Hide();
        wait = withOverlay ? waiting.ShowCanvas(timeout: 0, delay: 0.5f, interactable: true) : null;
        inbox.ReadMessagesBetween(friendId, answer => End(() => Take(answer)), () => End(notifications.Apologise));

        // Ignores late responses, because another conversation may be open.
        void End(Action then)
        {
            if (current != request || Gone) return;
            wait?.Hide();
            then();
        }
    }

    void Take(List<InboxMessageDataModel> answer)
    {
        bool isAtEnd = list.Offset.Y >= list.Range.Y;
        messages = isLoaded ? AddUnconfirmed(answer) : [.. answer, .. unconfirmed];
        isLoaded = true;
        Redraw(scrollToEnd: isAtEnd);
    }

    // Those that are still being sent come last. The others keep their places; the server may have dropped old messages at the beginning.
    List<InboxMessageDataModel> AddUnconfirmed(List<InboxMessageDataModel> answer)
    {
        List<InboxMessageDataModel> all = [.. answer];
        var confirmed = messages.Except(unconfirmed).ToList();
        int dropped = Math.Max(0, confirmed.FindIndex(message => answer.Count > 0 && message.id == answer[0].id));
        foreach (var message in unconfirmed)
            all.Insert(message.create_date == NotSent ? Math.Clamp(messages.IndexOf(message) - dropped, 0, all.Count) : all.Count, message);
        return all;
    }

    // The friend may have answered. The number stays the same if his last message is still unread, because it couldn't be fetched.
    void OnUnreadCountChanged(int count)
    {
        if (Awake && HasWriter && count >= unreadCount) RequestMessagesBetween(withOverlay: false);
        unreadCount = count;
    }

    void Redraw(bool scrollToEnd)
    {
        list.Reload(keepPlace: !scrollToEnd);
        if (scrollToEnd && Stage != null) list.ScrollTo(list.Range, 0);
        Redraw();
    }

    void ShowDraft()
    {
        input.Text = input.Usable ? drafts.Messages.GetValueOrDefault(friendId, "") : "";
        send.Usable = input.Text != "";
    }

    void OnMessageTextValueChanged(string text)
    {
        input.Text = Utils.StripEmojis(text);
        send.Usable = input.Text != "";
        if (input.Usable) drafts.Messages[friendId] = input.Text;
    }

    void OnSendButtonClicked()
    {
        string text = input.Text.Trim();
        input.Text = "";
        if (text == "") return;
        var message = AddMessage(text);
        unconfirmed.Add(message);
        long friend = friendId;
        inbox.SendMessage(friend, text, () => Confirm(friend, message), () => ShowNotSent(friend, message));
    }

    void Confirm(long friend, InboxMessageDataModel message)
    {
        unconfirmed.Remove(message);
        messageSent.Dispatch(friend, message);
    }

    // The player may have written to his friend in the profile that is open above the conversation.
    void OnMessageSent(long friend, InboxMessageDataModel message)
    {
        if (!Awake || friend != friendId || messages.Contains(message)) return;
        messages.Add(message);
        ShowDraft();
        Redraw(scrollToEnd: true);
    }

    // The text returns to the field, so that the player can try again.
    void ShowNotSent(long friend, InboxMessageDataModel message)
    {
        drafts.Messages[friend] = $"{message.message} {drafts.Messages.GetValueOrDefault(friend)}".Trim();
        if (Awake && friend == friendId) ShowDraft();
        message.create_date = NotSent;
        bool isVisible = Awake && messages.Contains(message);
        if (isVisible) list.Refill();
        else notifications.AddNotification(QuellinConstants.NotSentText);
    }

    InboxMessageDataModel AddMessage(string text)
    {
        var user = userModel.user;
        var message = new InboxMessageDataModel
        {
            friend_uid = user.longUID,
            friend_platform = user.platform,
            friend_platform_uid = user.platformUID,
            is_read = 1,
            message = text,
            create_date = "Just now",
        };
        messages.Add(message);
        Redraw(scrollToEnd: true);
        return message;
    }

    // The player may have blocked his friend in the profile that is open above the conversation.
    void OnBlockChanged()
    {
        if (IsFriendBlocked == input.Usable) ChangeViewBasedOnBlock(IsFriendBlocked);
    }

    void OnBlockButtonClicked()
    {
        bool block = input.Usable;
        blockUser.Dispatch(friendId, block);
        ChangeViewBasedOnBlock(block);
    }

    void DrawGround(SKCanvas canvas, SKRect area)
    {
        var ground = new SKRect(0, 0, area.Width, GroundHeight);
        if (OnPaper) MessageRows.Ground(canvas, ground);
        else if (HasWriter) Surfaces.Glass(canvas, ground, 22);
    }

    // A type of its own, so that the list doesn't use an old message for it.
    sealed class Space : Node;
}
