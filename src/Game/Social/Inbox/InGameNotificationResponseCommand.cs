/*
 * Turns a short notice from the server into a notification on the screen. The response brings only
 * an id, so Execute raises the unread count, stays alive with Retain and fetches the text over
 * HTTP; Show then releases the command and adds the notification. NoticeButtons picks the button
 * from the fetched fields: a named button goes first, then a gift, then an item for sale.
 */
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Fetches a notice from the server and shows it as a notification with its button.</summary>
public sealed class InGameNotificationResponseCommand(InGameNotificationResponse response, UserModel userModel,
    CheckMessageBoxSuccessSignal unreadChanged, QuellinHttpClient http, HttpRequestManager requests, INotificationService notifications,
    NoticeButtons buttons, UserLogoutSignal logout) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        // Raised first and then sent, so 2 unread messages become 3 and listeners get 3. It
        // happens before the fetch and stays even if that fails.
        if (response.shouldIncrementUnreadCount) unreadChanged.Dispatch(++userModel.numberOfUnreadMessages);
        // The answer comes after Execute has returned, so the command must be held until Show or
        // Cancel.
        Retain();
        Listen(logout, _ => Cancel());
        // The answer's inner object may be used without a check, because IsSuccess demands its
        // message.
        http.Send<HttpOnlineNotificationWrapper>(
            requests.CreateInGameNotificationMessageRequest(response.messageId), answer => Show(answer.get_online_notification!), (_, _) => Cancel());
    }

    void Show(HttpOnlineNotification notice)
    {
        if (!IsRetained) return; // the player has signed out
        // Before the early return below, so that a friend request doesn't leave the command
        // retained.
        Release();
        if (notice.button == SystemMessageButtonConstants.FriendRequest) return; // it has a banner of its own
        notifications.AddNotification(new NotificationModel(notice.message)
        {
            icon = notice.gift > 0 ? Icon.Gift : Icon.Bell,
            visibleTimeout = notice.time,
            actionModel = buttons.Find(notice, response.messageId)
        });
    }
}

public sealed class HttpOnlineNotificationWrapper : IHttpApiResponse
{
    public HttpOnlineNotification? get_online_notification { get; set; }

    /// <summary>
    /// A missing object and a missing message both count as failure; an empty text passes.
    /// </summary>
    public bool IsSuccess() => get_online_notification?.message != null;
}

public sealed class HttpOnlineNotification
{
    public string? message { get; set; }
    public int time { get; set; }
    /// <summary>
    /// Above 0 it selects the gift icon in each case, but the COLLECT button only if no button is
    /// named.
    /// </summary>
    public int gift { get; set; }
    /// <summary>
    /// Counts only if no button is named and there is no gift.
    /// </summary>
    public string? sale_item_id { get; set; }
    /// <summary>
    /// Any text here rules out the buttons for gifts and sales. An unknown name with a gift of 500
    /// therefore shows the gift icon and no button, and so does Go with a link that the browser
    /// doesn't accept.
    /// </summary>
    public string? button { get; set; }
    /// <summary>
    /// Read only for the Go button.
    /// </summary>
    public string? golink { get; set; }
}

/// <summary>Creates the buttons of notices.</summary>
public sealed class NoticeButtons(InboxService inbox, INotificationService notifications,
    Stage stage, AppModel app, UserModel userModel, BuyCoinsButton buyCoins, OpenBuyCoinsPanelSignal openBuyCoins,
    InGameNotificationInviteFriendsSignal invite, PlayNowRequestSignal playNow, StartPurchaseProductSignal purchase)
{
    /// <summary>
    /// Tells the coin panel that the purchase began in the inbox.
    /// </summary>
    static readonly PurchaseEventData Origin = new(PurchaseCategory.Inbox, PurchaseType.ShopButton);

    /// <returns>Null for a notice without a button.</returns>
    public NotificationActionModel? Find(HttpOnlineNotification notice, int id) => notice switch
    {
        { button: SystemMessageButtonConstants.BuyCoins } => buyCoins.Create(BuyCoins),
        { button: SystemMessageButtonConstants.InviteFriends } => new("INVITE", invite.Dispatch),
        { button: SystemMessageButtonConstants.PlayNow } => new("PLAY NOW", () => playNow.Dispatch(GameStartTypeHTrack.PlayNow)),
        { button: SystemMessageButtonConstants.FanPage } => new("LIKE", () => stage.Browser.Open(app.FacebookFanPageUrl)),
        { button: SystemMessageButtonConstants.Go } when Browser.Accepts(notice.golink) => new("GO!", () => stage.Browser.Open(notice.golink)),
        { button.Length: > 0 } => null,
        { gift: > 0 } => new("COLLECT", () => inbox.ClaimNoticeGift(id, notifications.Apologise)),
        { sale_item_id.Length: > 0 } => new("BUY NOW", () => Buy(notice.sale_item_id)),
        _ => null,
    };

    void BuyCoins() => openBuyCoins.Dispatch(BuyCoinsPanel.Trigger.InGameSystemNotification, BuyCoinsPanel.Type.Coin, Origin);

    /// <summary>
    /// Starts the purchase of the notice's item directly, without the coin panel.
    /// </summary>
    void Buy(string product) =>
        purchase.Dispatch(new DeveloperPayload(userModel.user, product, PurchaseCategory.Inbox, PurchaseType.InboxDirect));
}
