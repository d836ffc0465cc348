/*
 * Shows an invitation to a table, with the table's limits, room and options, and counts down the
 * seconds on its button. SetData keeps the invitation and starts the countdown; Accept sends the
 * kept table and room ids on through a signal. The answer to joining a table hides the view if it
 * is the table of this invitation.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A notification of an invitation to a table.</summary>
public sealed class InviteNotificationView : PlayerNotificationView
{
    readonly LobbyModel lobby;
    readonly ProfilePictureHelper pictures;
    readonly LoadingWidgetService waiting;
    readonly InvitationSignals signals;
    readonly Button accept;
    InviteUserResponse? response;
    Routine? countdown;

    public InviteNotificationView(INotificationService notifications, LobbyModel lobby, ProfilePictureHelper pictures,
        LoadingWidgetService waiting, InvitationSignals signals) : base(notifications, buttons: 216)
    {
        this.lobby = lobby;
        this.pictures = pictures;
        this.waiting = waiting;
        this.signals = signals;
        accept = Add(new Button("ACCEPT", Kind.Go, Accept) { Size = new(190, 58) }, Place.Right(113));
        this.Listen(signals.JoinAnswer, table => // the player may have followed his friend there by the list of friends
        {
            if (table.tableID == response?.tableID) Hide();
        });
    }

    public override NotificationType Type => NotificationType.Invite;

    protected override void SetData(NotificationModel model)
    {
        response = (InviteUserResponse)model.rawData!;
        Face.Show(Avatar.Blank);
        pictures.RequestProfilePicture(response.user, Face);
        Show(response.user.ShortName(), "invited you to a table.", response.betAmount, [.. DescribeTable(response)]);
        // The view is reused, so a countdown of the previous invitation may still be running.
        // Without the stop, both would write their own seconds on the button.
        countdown?.Stop();
        countdown = Run(CountDown((int)model.visibleTimeout));
    }

    /// <summary>
    /// The order matters: if the line is too long, the base class keeps the text of the first two
    /// facts only and shows the others as icons. The limits and the kind of room therefore come
    /// first.
    /// </summary>
    IEnumerable<(Icon, string)> DescribeTable(InviteUserResponse table)
    {
        yield return (Icon.Flag, $"{table.minGameLimit} / {table.maxGameLimit}");
        // A room that the lobby doesn't know gets a dash, so that the second place is still
        // filled. The last case covers the room types without an icon of their own by showing the
        // room's name.
        yield return lobby.GetRoom(table.roomID) switch
        {
            null => (Icon.Table, "-"),
            { roomType: RoomType.Vip } => (Icon.Crown, "VIP"),
            { roomType: RoomType.Solo } => (Icon.Person, "Solo"),
            { roomType: RoomType.Tamble } => (Icon.Cards, table.IsSolo ? "Solo Tamble" : "Tamble"),
            var room => (Icon.Table, room.Name),
        };
        if (table.isMute) yield return (Icon.Mute, "Mute");
        if (table.isFastPlay) yield return (Icon.Fast, "Fast");
        if (table.isPrivate) yield return (Icon.Lock, "Private");
    }

    /// <summary>
    /// With 3 seconds the button reads ACCEPT (3), ACCEPT (2) and ACCEPT (1), a second each. The
    /// routine then ends; it doesn't hide the view.
    /// </summary>
    IEnumerator<Wait> CountDown(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            accept.Text = $"ACCEPT ({seconds})";
            yield return Wait.For(1);
        }
    }

    void Accept()
    {
        // The wait starts before the request goes out, so the answer that ends it can't come
        // first.
        waiting.ShowCanvasWithHideSignals(signals.JoinAnswer);
        signals.Accept.Dispatch(response!.tableID, response.roomID);
        Hide();
    }
}

/// <summary>The signal with which an invitation is accepted, and the one that ends the wait for the table.</summary>
public sealed record InvitationSignals(AcceptChallengeRequestSignal Accept, JoinTableResponseSignal JoinAnswer);
