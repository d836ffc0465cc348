/*
 * Gives each kind of inbox message the label and the effect of its button. Init in the base class
 * stores the button and the message and then calls Prepare, so both methods here can rely on them;
 * OnButtonClick runs later, at the press. The classes hold only what their action needs and pass
 * the work on to a signal, the browser or the inbox service.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Opens the page that the message names.</summary>
public sealed class GoBehaviour(Stage stage) : InboxAbstractBehaviour
{
    public override void OnButtonClick() => stage.Browser.Open(Model.GetMessageLink());

    protected override void Prepare()
    {
        ActionButton.Text = "GO";
        // A message of another kind yields an empty link, so the browser's check decides for it as
        // well.
        ActionButton.Active = Browser.Accepts(Model.GetMessageLink());
    }
}

/// <summary>Takes the coins that the message brings.</summary>
public sealed class CollectBehaviour(InboxService inbox, INotificationService notifications, GiftClaimedSignal claimed) : InboxAbstractBehaviour
{
    /// <summary>
    /// Asked anew at each use, as the claim may be made elsewhere while the message is open.
    /// </summary>
    bool CanCollect => !inbox.HasClaimed(Model.id ?? "");

    public override void OnButtonClick() => Collect(Model, inbox, notifications);

    /// <summary>
    /// Needs no prepared button, only the message and the two services.
    /// </summary>
    public static void Collect(InboxMessageDataModel message, InboxService inbox, INotificationService notifications)
    {
        string gift = message.GetGiftAmount().ToChipFormat(showMillions: false);
        // Made before the claim but shown only when it succeeds; a failure leads to the apology
        // instead.
        var thanks = new NotificationModel($"You have collected the {gift} prize.") { icon = Icon.Gift, customSfx = "Buy coins" };
        inbox.ClaimGiftedCoins(message.id ?? "",
            () => notifications.AddNotification(thanks),
            notifications.Apologise);
    }

    protected override void Prepare()
    {
        ActionButton.Text = "COLLECT";
        ActionButton.Icon = Icon.Gift;
        // Settles the state when the message opens; a claim made after that changes only Usable.
        ActionButton.Active = CanCollect;
        ActionButton.Listen(claimed, () => ActionButton.Usable = CanCollect); // the message's notification has such a button, too
    }
}

public sealed class PlayNowBehaviour(PlayNowRequestSignal playNow) : InboxAbstractBehaviour
{
    /// <summary>
    /// Names the inbox as the place from which the game was started; the button of a notice gives
    /// PlayNow instead.
    /// </summary>
    public override void OnButtonClick() => playNow.Dispatch(GameStartTypeHTrack.Inbox);

    protected override void Prepare()
    {
        ActionButton.Text = "PLAY NOW";
        ActionButton.Icon = Icon.Play;
    }
}

public sealed class InviteFriendsBehaviour(InGameNotificationInviteFriendsSignal invite) : InboxAbstractBehaviour
{
    public override void OnButtonClick() => invite.Dispatch();

    protected override void Prepare()
    {
        ActionButton.Text = "INVITE";
        ActionButton.Icon = Icon.AddFriend;
    }
}

/// <summary>Opens the game's page for its fans.</summary>
public sealed class LikeBehaviour(Stage stage, AppModel app) : InboxAbstractBehaviour
{
    public override void OnButtonClick() => stage.Browser.Open(app.FacebookFanPageUrl);

    protected override void Prepare() => ActionButton.Text = "LIKE";
}
