using Quellin.Framework.Tasks;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Players who join and leave, and the player's own absence.</summary>
public abstract partial class TableScreenMediator
{
    bool wasWatching;
    long shownTable;

    /// <summary>Returns to the scene from which the player came.</summary>
    protected abstract void GoBack(LeaveType why, int roomId);

    /// <summary>Starts the table when its scene is loaded. Tasks that are left from another table are dropped.</summary>
    protected void Enter()
    {
        ClearQueues();
        services.User.IsActive = true;
        Machine.Initialize(FsmState.GAME_START);
        shownTable = Game.tableId;
        if (services.Director.ConsumeParameter<JoinTableResponse>("JoinTableResponse") is { } table)
            view.OnJoinTableResponse(table, services.Lobby.GetRoom(table.roomID));
        LayOutSeats();
        if (services.User.reconnectedWhilePlaying) Game.isGameInProgress = true; // until a countdown or a result says otherwise
        else view.ShowWaiting();
    }

    protected void ClearQueues()
    {
        services.Tasks.StopAndClearAll(TaskQueueType.TableAnimation);
        foreach (var queue in Enum.GetValues<ActionQueueType>()) services.Steps.CancelQueue(queue);
    }

    protected virtual void OnSitButtonPressed(int viewPosition)
    {
        services.Loading.ShowCanvasWithHideSignals(services.JoinAnswer);
        services.Sit.Dispatch(viewPosition);
    }

    /// <summary>Called when the player has joined, or has returned after a lost connection.</summary>
    protected virtual void OnJoinTable(JoinTableResponse table)
    {
        bool isSameTable = table.tableID == shownTable;
        bool hasSatDown = isSameTable && wasWatching && Game.IsUserPlayer();
        shownTable = table.tableID;
        if (!isSameTable) ClearTable();
        view.OnJoinTableResponse(table, services.Lobby.GetRoom(table.roomID));
        if (hasSatDown)
        {
            AwaitTable();
            view.OnCurrentUserJoinedAsPlayer();
        }
        else view.LayOutSeats();
        wasWatching = Game.IsUserSpectator();
    }

    /// <summary>Clears the screen before another table is shown.</summary>
    void ClearTable()
    {
        AwaitTable();
        view.Clean();
        view.ShowWaiting();
    }

    void ListenToPeople()
    {
        view.SitButtonPressed += OnSitButtonPressed;
        view.InviteButtonPressed += services.AskForInviteList.Dispatch;
        Listen(services.PlayerBid, services.MakeBid.Dispatch);
        Listen(news.JoinTable, OnJoinTable);
        Listen(news.UserJoined, OnUserJoinedTable);
        Listen(news.UserLeft, left => view.OnPlayerLeft(left.userLeft, left.BotSeats));
        Listen(news.Countdown, OnGameStartCountdownReceived);
        Listen(news.InviteList, view.OnInviteListReceived);
        Listen(news.UserInfo, info => UpdateChips(info.UserId, info.Coins));
        Listen(news.OwnInfo, (_, _) => UpdateChips(services.User.user.longUID, services.User.user.chips));
        Listen(news.LevelUp, view.OnUserLeveledUp);
        Listen(news.Inactive, OnUserBecameInactive);
        Listen(news.Update, OnGameDataUpdateReceived);
        Listen(news.LeaveTable, left => Leave(left.leaveType, Game.RoomId));
        Listen(news.LeaveRoom, left => Leave(left.leaveType, left.RoomId));
        Listen(services.Login, (_, login) => OnLoginSuccess(login));
        Listen(services.Back, view.HandleBackButtonPress);
        Listen(services.Paused, OnApplicationPaused);
        Listen(services.Resumed, OnApplicationResumed);
    }

    // The player has left the table, or the server has removed him.
    void Leave(LeaveType why, int roomId)
    {
        if (why == LeaveType.INACTIVE) view.ShowInactivePopup(InactivePopup.EPopupType.KickedFromGame);
        if (ReasonOf(why) is { } reason) services.Notifications.AddNotification(reason);
        GoBack(why, roomId);
        services.AskForFriends.Dispatch();
        ClearQueues();
        services.Tasks.StopAndClearAll(TaskQueueType.RemoteLogic);
        Game.playedGame = false;
    }

    /// <returns>Null if no message is shown here, because the reason is unknown or the lobby handles it.</returns>
    protected virtual string? ReasonOf(LeaveType why) =>
        why == LeaveType.NOT_PLAYED_3_TURNS ? "You have been kicked from the table because you haven't played last 3 turns." : null;

    // A player who returns in the last moments of a game gets no message of its end. The countdown of the next game implies it.
    void OnGameStartCountdownReceived(GameStartCountdownResponse countdown)
    {
        if (Game.isGameInProgress)
        {
            AwaitTable();
            Game.GameReset();
            view.Clean();
        }
        view.OnGameStartCountdownReceived(countdown.time);
    }

    void UpdateChips(long userId, long chips)
    {
        Game.SetChips($"{userId}", chips);
        view.OnUpdatedUserInfo(userId);
    }

    void LayOutSeats()
    {
        wasWatching = Game.IsUserSpectator();
        view.LayOutSeats();
    }

    void OnUserJoinedTable(UserJoinedTableResponse guest)
    {
        if (guest.position == QuellinConstants.SpectatorPosition) return;
        if (Game.IsUserSpectator() && guest.position == Game.GetPositionOfJoinedFriend()) view.OnFriendISpectateJoinedAsPlayer();
        else view.OnAnotherUserJoinedAsPlayer(guest);
    }

    void OnUserBecameInactive()
    {
        services.User.IsActive = false;
        view.ShowInactivePopup(InactivePopup.EPopupType.Gameplay);
    }

    // After a reconnection the player has his seat back without asking for it.
    void OnUserBecameActive()
    {
        services.User.IsActive = true;
        view.HideInactivePopup(sendRequest: false);
    }

    // The server sends the whole table as soon as the game is at a decision. Everything that is still to be shown of the old state is
    // dropped.
    void AwaitTable()
    {
        ClearQueues();
        Game.GameState = FsmState.GAME_START;
        view.StopWaiting();
    }

    void OnLoginSuccess(LoginResponse login)
    {
        AwaitTable();
        if (login.isReconnected) return;
        view.HideInactivePopup(sendRequest: false);
        services.Director.ChangeScene(QuellinScenes.LobbyScene);
    }

    void OnApplicationPaused()
    {
        services.Tasks.Pause(TaskQueueType.TableAnimation);
        services.Tasks.Pause(TaskQueueType.RemoteLogic);
    }

    /// <param name="away">Seconds of absence. After a long one the table has continued without the player, so a new connection fetches its
    /// state.</param>
    void OnApplicationResumed(float away)
    {
        if (away >= QuellinConstants.MaxAllowedBackgroundTime)
            services.Network.Socket.Disconnect(Framework.SocketState.DisconnectedOnKeepAliveTimeout);
        else
        {
            services.Tasks.Resume(TaskQueueType.TableAnimation);
            services.Tasks.Resume(TaskQueueType.RemoteLogic);
        }
    }
}
