using Quellin.Framework.Tasks;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Who comes and goes, and whether the player is there.</summary>
public abstract partial class TableScreenMediator
{
    bool wasWatching;
    long shownTable;

    /// <summary>To where the player has come from.</summary>
    protected abstract void GoBack(LeaveType why, int roomId);

    /// <summary>The scene is there. What waits from another table isn't for this one.</summary>
    protected void Enter()
    {
        ClearQueues();
        services.User.IsActive = true;
        Machine.Initialize(FsmState.GAME_START);
        shownTable = Game.tableId;
        if (services.Director.ConsumeParameter<JoinTableResponse>("JoinTableResponse") is { } table) view.OnJoinTableResponse(table, services.Lobby.GetRoom(table.roomID));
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
        services.Loading.ShowCanvasWithHideSignals(services.JoinAnswer, services.Failed, services.Banned);
        services.Sit.Dispatch(viewPosition);
    }

    /// <summary>The player has sat down, or he is back after a lost connection.</summary>
    protected virtual void OnJoinTable(JoinTableResponse table)
    {
        if (table.tableID != shownTable) ClearTable();
        shownTable = table.tableID;
        view.OnJoinTableResponse(table, services.Lobby.GetRoom(table.roomID));
        if (wasWatching && Game.IsUserPlayer())
        {
            AwaitTable();
            view.OnCurrentUserJoinedAsPlayer();
        }
        else view.LayOutSeats();
        wasWatching = Game.IsUserSpectator();
    }

    /// <summary>Another table takes the place of the one on the screen.</summary>
    void ClearTable()
    {
        ClearQueues();
        view.StopWaiting();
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

    // The player has left the table, or the server has put him out.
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

    /// <returns>Null if nothing is to be said here: the server may know more reasons, and for some the lobby has an answer.</returns>
    protected virtual string? ReasonOf(LeaveType why) =>
        why == LeaveType.NOT_PLAYED_3_TURNS ? "You have been kicked from the table because you haven't played last 3 turns." : null;

    // Who came back in the last moments of a game hasn't heard of its end.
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

    // The whole table comes by itself, as soon as the game there is at a decision. What is left to show of the old one is over.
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

    /// <param name="away">Seconds. After too many of them the table has gone on without the player: a new connection brings its state.</param>
    void OnApplicationResumed(float away)
    {
        if (away >= QuellinConstants.MaxAllowedBackgroundTime) services.Network.Socket.Disconnect(Framework.SocketState.DisconnectedOnKeepAliveTimeout);
        else
        {
            services.Tasks.Resume(TaskQueueType.TableAnimation);
            services.Tasks.Resume(TaskQueueType.RemoteLogic);
        }
    }
}
