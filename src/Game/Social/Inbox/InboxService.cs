using System.Globalization;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The HTTP calls of the inbox. Private messages aren't written to the log, only their length.</summary>
public sealed class InboxService(QuellinHttpClient http, HttpRequestManager requests, UserModel userModel, IFacebookService facebook,
    INotificationService notifications, IKeltraLogger logger, GiftClaimedSignal giftClaimed)
{
    const int APP_REQ_LIMIT = 49; // friends in one call

    readonly HashSet<string> claimed = []; // messages whose coins were collected. A list that was requested earlier still offers them
    bool isAccepting;

    public void FetchInbox(Action<InboxResponse> onSuccess, Action onError) =>
        ApiCall<InboxResponseContainer>("data", "message_box", [], reply => onSuccess(reply.message_box!), onError);

    public void ReadMessagesBetween(long friendUID, Action<List<InboxMessageDataModel>> onSuccess, Action onError) =>
        ApiCall<InboxMessagesBetweenResponseContainer>("data", $"messages_between:{friendUID}", [],
            reply => onSuccess(reply.messages_between!.Items), onError);

    public void SendMessage(long friendUID, string message, Action? onSuccess = null, Action? onError = null) =>
        Act("send_message", [("friend_uid", TextOf(friendUID)), ("message", message)], onSuccess, onError);

    public bool HasClaimed(string messageID) => claimed.Contains(messageID);

    /// <summary>Does nothing if the coins were collected already, here or in the message's notification.</summary>
    public void ClaimGiftedCoins(string messageID, Action? onSuccess = null, Action? onError = null)
    {
        if (!HasClaimed(messageID)) Act("claim_message_gift", [("message_id", messageID)], onSuccess, BeginClaim(messageID, onError));
    }

    /// <summary>The same for the button of the notification.</summary>
    public void ClaimNoticeGift(int messageID, Action onError)
    {
        if (HasClaimed($"{messageID}")) return;
        var fail = BeginClaim($"{messageID}", onError);
        http.Send<ActionResponse>(requests.CreateInGameNotificationClaimGiftRequest(messageID), errorCallback: (_, _) => fail());
    }

    public void AcceptCoinsRequest(string notificationID, long friendUID, Action? onSuccess = null, Action? onError = null) =>
        Act("accept_coins", [("notification_id", notificationID), ("friend_uid", TextOf(friendUID))], onSuccess, onError);

    /// <param name="platform">The platform of the friend's account. If both players are on Facebook, its dialog is shown first.</param>
    public void SendCoinsRequest(long friendUID, LoginPlatform platform, Action? onSuccess = null, Action? onError = null) =>
        AskFacebook(platform == LoginPlatform.FACEBOOK, [TextOf(friendUID)], requestID =>
            Act("send_coins", [("request_id", requestID), ("friend_uid", TextOf(friendUID))], () =>
            {
                MarkAsSent(friendUID);
                onSuccess?.Invoke();
            }, onError));

    public void DeleteNotification(string notificationID) => Delete("delete_notification", ("id", notificationID));

    /// <summary>For a friend request that has been answered. The answer removes it, too, so the player needn't know of a failure.</summary>
    public void DeleteAnswered(string notificationID) => Act("delete_notification", [("id", notificationID)]);

    /// <summary>Deletes the whole conversation, but only for the player.</summary>
    public void DeleteMessage(long friendUID) => Delete("delete_message", ("friend_uid", TextOf(friendUID)));

    /// <summary>Accepts all coins that friends have sent, and sends coins back.</summary>
    /// <returns>False if there is nothing to accept, or if an earlier call hasn't finished. Then neither callback is called.</returns>
    public bool AcceptAndSendAll(IReadOnlyCollection<InboxNotificationDataModel> notifications, Action onCompleted, Action onError)
    {
        var acceptable = notifications.Where(notification => notification.IsAllowedToAcceptCoin).ToList();
        if (isAccepting || acceptable.Count == 0) return false;
        isAccepting = true;
        string ids = string.Join(',', acceptable.Select(notification => notification.id));
        Act("accept_all_coins", [("notification_ids", ids), ("friend_uids", JoinFriends(acceptable))], () => End(SendBack), () => End(onError));
        return true;

        void SendBack()
        {
            var guests = notifications.Where(notification => notification.IsSendableGuest).ToList();
            if (guests.Count > 0) SendAllCoins(RandomRequestID(), guests);
            var others = notifications.Where(notification => notification.IsAllowedSendCoins && !notification.IsSendableGuest);
            SendBatches(new(others.Chunk(APP_REQ_LIMIT)), onCompleted);
        }

        void End(Action then)
        {
            isAccepting = false;
            then();
        }
    }

    // Sent one after the other. A batch that fails doesn't stop the next one.
    void SendBatches(Queue<InboxNotificationDataModel[]> batches, Action done)
    {
        bool canSend = userModel.user.isGuest || userModel.user.isFacebookUser;
        if (!canSend || !batches.TryDequeue(out var batch))
        {
            done();
            return;
        }
        AskFacebook(true, [.. batch.Select(notification => TextOf(notification.friend_uid))], requestID =>
            SendAllCoins(requestID, batch, () => SendBatches(batches, done)));
    }

    void SendAllCoins(string requestID, IEnumerable<InboxNotificationDataModel> friends, Action? done = null) =>
        Act("send_all_coins", [("request_id", requestID), ("friend_uids", JoinFriends(friends))], () =>
        {
            foreach (var friend in friends) MarkAsSent(friend.friend_uid);
            done?.Invoke();
        }, () =>
        {
            notifications.Apologise();
            done?.Invoke();
        });

    // Then the friends list doesn't offer to send coins to him again on the same day.
    void MarkAsSent(long friendUID)
    {
        if (userModel.GetFriend(TextOf(friendUID)) is { } friend) friend.sent_coins = 1;
    }

    /// <returns>To be called if the claim fails: the coins are offered again.</returns>
    Action BeginClaim(string messageID, Action? onError)
    {
        claimed.Add(messageID);
        giftClaimed.Dispatch();
        return () =>
        {
            claimed.Remove(messageID);
            giftClaimed.Dispatch();
            onError?.Invoke();
        };
    }

    // The row has gone already, and will be there again when the inbox is opened next.
    void Delete(string action, (string Name, string Value) row) => Act(action, [row], onError: notifications.Apologise);

    void Act(string action, (string Name, string Value)[] fields, Action? onSuccess = null, Action? onError = null) =>
        ApiCall<ActionResponse>("action", action, fields, _ => onSuccess?.Invoke(), onError);

    void ApiCall<T>(string kind, string name, (string Name, string Value)[] fields, Action<T> onSuccess, Action? onError)
        where T : class, IHttpApiResponse
    {
        var request = requests.GetBuilderWithMandatoryParameters(RequestMethod.POST).AddParameter(kind, name).EnableBriefLog();
        foreach (var (field, value) in fields) request.AddFormField(field, value);
        http.Send(request, onSuccess, (_, _) => onError?.Invoke());
    }

    // The coins are sent even if the player cancels the dialog.
    void AskFacebook(bool friendsAreThere, IReadOnlyCollection<string> friends, Action<string> then)
    {
        if (!friendsAreThere || !userModel.user.isFacebookUser)
        {
            then(RandomRequestID());
            return;
        }
        string message = $"{userModel.user.first_name} sent you 100 coins.";
        facebook.SendAppRequest(message, friends, "Come and play Quellin with me! It's free!", result =>
        {
            if (result.RequestId != "")
            {
                then(result.RequestId);
                return;
            }
            logger.I($"Facebook app request for sending coin to {string.Join(',', friends)} has returned null.");
            then(RandomRequestID());
        });
    }

    /// <summary>A substitute for the id that Facebook would return.</summary>
    static string RandomRequestID() => Random.Shared.NextInt64(1_000_000_000, 10_999_999_999).ToString(CultureInfo.InvariantCulture);

    static string JoinFriends(IEnumerable<InboxNotificationDataModel> notifications) =>
        string.Join(',', notifications.Select(notification => TextOf(notification.friend_uid)));

    static string TextOf(long uid) => uid.ToString(CultureInfo.InvariantCulture);
}
