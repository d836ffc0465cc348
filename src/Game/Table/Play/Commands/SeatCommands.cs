/*
 * Keeps the game model in step with who sits at or watches the table. Joining and leaving oneself
 * go through TableCommand. News about others uses plain commands, because there more than a
 * refusal can stop the signal.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The player has joined a table as a player or a spectator, or has returned to it.</summary>
public sealed class JoinTableResponseCommand(JoinTableResponse response, GameModel game, UserModel userModel, JoinTableSignal updated) :
    TableCommand<JoinTableResponse>(response, updated)
{
    protected override void Update(JoinTableResponse response)
    {
        game.Load(response, userModel.user.uid);
        userModel.GameResultHistoryInSameTable.Reset();
    }
}

/// <summary>Another player or spectator has joined.</summary>
public sealed class UserJoinedTableResponseCommand(UserJoinedTableResponse response, GameModel game, UserModel userModel,
    UserJoinedTableSignal joined) : Command
{
    public override void Execute()
    {
        // The user's own arrival is handled by JoinTableResponseCommand, so it is skipped here.
        if (!response.isSuccess() || response.User.UserId == userModel.user.longUID) return;
        game.Join(response);
        joined.Dispatch(response);
    }
}

/// <summary>Another player or spectator has left. When a player leaves, his spectators leave, too.</summary>
public sealed class LeaveTableNotifyResponseCommand(LeaveTableNotifyResponse response, GameModel game,
    LeaveTableRequestSignal leave, INotificationService notifications, LeaveTableNotifySignal left) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess() || game.players == null) return;
        // The friend is looked up by his seat, which works only while he is still in the model, so
        // this comes before game.Leave. If he is the one leaving, the user asks to leave too, and
        // neither the model nor the views are told of the friend's departure.
        if (game.IsUserSpectator() && game.joinedFriendUid is { } friend && game.GetUserFromPosition(response.userLeft)?.uid == friend)
        {
            leave.Dispatch();
            notifications.AddNotification("Friend you have been spectating has left the table.");
        }
        else
        {
            game.Leave(response);
            left.Dispatch(response);
        }
    }
}

public sealed class LeaveTableResponseCommand(LeaveTableResponse response, UserModel userModel, LeaveTableSignal updated) :
    TableCommand<LeaveTableResponse>(response, updated)
{
    protected override void Update(LeaveTableResponse response)
    {
        // Otherwise GameScreenMediator would skip its check for enough coins at the next table.
        userModel.reconnectedWhilePlaying = false;
        // Takes over the server's amount instead of calculating it from the bets.
        userModel.user.chips = response.currentChipAmount;
    }
}

public sealed class SitRequestCommand(int viewPosition, INetworkService network, GameModel game) : Command
{
    public override void Execute()
    {
        // Set before sending, so that the seat is known by the time an answer arrives.
        game.sitViewPosition = viewPosition;
        network.Send(new SitRequest(viewPosition));
    }
}
