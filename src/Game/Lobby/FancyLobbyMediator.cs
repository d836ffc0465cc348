/*
 * Turns clicks in the lobby's view into request signals, and the signals that answer them into
 * changes of the view. The view doesn't change place on a click: it does so when a joined or left
 * signal arrives and ShowPlace reads game.Room, which is null in the carousel. ShowPlace also
 * swaps the routine that keeps asking the server for news of that place. Loading the scene or
 * logging in refills the screen through ResetScreen, and once the scene is shown, OnShown starts
 * the arrival sequence and a regular check for a new day.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Takes the player from the lobby into a room, to a table, and back.</summary>
public sealed class FancyLobbyMediator(FancyLobbyView view, KeltraDirector director, PopupManager popups, LoadingWidgetService waiting,
    IAudioManager audio, Arrival arrival, UserModel userModel, LobbyModel lobby, GameModel game, LobbySignals signals,
    LoginSuccessSignal loggedIn, RefreshUserInfoSignal refreshed, PlatformLinkRequestSignal linkRequest,
    PlatformLinkResponseSignal linkAnswer, SettingsModel settings, UserSettingsSignal settingsChanged,
    BackButtonSignal backButton, WindowReturnedSignal returned, DailyLogin dailyLogin) : Mediator
{
    const float UpdateInterval = 20, TableInterval = 5, NewDayInterval = 60; // seconds

    /// <summary>
    /// Asks for tables or for lobby updates, whichever fits the current place. ShowPlace stops the
    /// old routine before it starts another, so only one is asking at a time.
    /// </summary>
    Routine? update;

    protected override void OnRegister()
    {
        // The practice room needs no lookup. Other types give the first room of that type, or null
        // without a list or a match, which JoinRoom ignores.
        view.RoomTypeClicked += type => JoinRoom(type == RoomType.Practice ? Room.Practice : lobby.GetRooms()?.Find(room => room.roomType == type));
        view.RoomClicked += id => JoinRoom(lobby.GetRoom(id));
        view.ClassicClicked += () => view.ShowClassicRooms(lobby, userModel.user);
        view.PlayNowClicked += PlayNow;
        view.LeaveRoomClicked += signals.LeaveRoom.Dispatch;
        view.SitClicked += Sit;
        Listen(loggedIn, (_, _) => ResetScreen());
        Listen(refreshed, (chips, cash) => view.UpdateCurrency(userModel.user, chips, cash));
        Listen(signals.Updated, () => view.ShowRooms(lobby, userModel.user));
        Listen(signals.JoinedRoom, _ => ShowPlace());
        Listen(signals.LeftRoom, _ => ShowPlace());
        Listen(signals.RoomsClosed, () => view.ShowRooms(lobby, userModel.user));
        Listen(signals.Tables, OnTables);
        Listen(signals.JoinedTable, director.GoToTable);
        Listen(linkRequest, login => new LinkPopup(yes => linkAnswer.Dispatch(login, yes)).Show(popups));
        // Music starts only in silence, so a tune that is already playing, such as that of the
        // daily wheel, isn't replaced.
        Listen(settingsChanged, () =>
        {
            if (settings.Music && audio.Music == null) audio.PlayMusic();
        });
        Listen(backButton, HandleBackButton);
        Listen(returned, LookForNewDay);
    }

    protected override void OnRemove() => arrival.Stop();

    [SceneEvent(QuellinScenes.LobbyScene, SceneEventType.Loaded)]
    public void ResetScreen()
    {
        view.ShowUser(userModel.user, userModel.experiencePercentage);
        view.ShowRooms(lobby, userModel.user);
        ShowPlace();
    }

    [SceneEvent(QuellinScenes.LobbyScene, SceneEventType.Shown)]
    public void OnShown()
    {
        arrival.ShowSequence(view);
        view.Run(AwaitNewDay());
    }

    /// <summary>
    /// Waits before the first check, because OnShown has just started the sequence itself.
    /// </summary>
    IEnumerator<Wait> AwaitNewDay()
    {
        while (true)
        {
            yield return Wait.For(NewDayInterval);
            LookForNewDay();
        }
    }

    void LookForNewDay()
    {
        // A sequence under way isn't started again. If the login is still due afterwards, a later
        // check finds it.
        if (dailyLogin.IsDue && !arrival.IsUnderWay) arrival.ShowSequence(view);
    }

    // A room's tables change often, so they are updated more frequently than the numbers of players in the lobby.
    void ShowPlace()
    {
        update?.Stop();
        if (game.Room is { } room)
        {
            view.SwitchToRoom(room, lobby.GetFormattedPlayerCount(room.roomType));
            update = view.Run(Ask(signals.AskTables, TableInterval, atOnce: true));
        }
        else
        {
            view.SwitchToCarousel();
            update = view.Run(Ask(signals.AskUpdate, UpdateInterval, atOnce: false));
        }
    }

    /// <summary>
    /// Runs until it is stopped. With an interval of 5 and atOnce it asks at 0, 5 and 10 seconds;
    /// with 20 and without atOnce, first at 20 and then at 40.
    /// </summary>
    static IEnumerator<Wait> Ask(Signal question, float interval, bool atOnce)
    {
        if (atOnce) question.Dispatch();
        while (true)
        {
            yield return Wait.For(interval);
            question.Dispatch();
        }
    }

    void OnTables(TableListResponse answer)
    {
        if (!view.IsInRoom || game.Room is not { } room) return; // the player has left the room meanwhile
        room.userCount = answer.userCount;
        // An answer without a list leaves the shown tables as they are. OfType also drops null
        // entries.
        if (answer.tables is { } tables) view.ShowTables(tables.OfType<Protocol.Table>(), lobby.GetFormattedPlayerCount(room.roomType));
    }

    void JoinRoom(Room? room)
    {
        if (room == null) return;
        // The signals that end the waiting are handed over before the request goes out, so the
        // answer can't come too early for them.
        waiting.ShowCanvasWithHideSignals(signals.JoinTableAnswer, signals.JoinRoomAnswer);
        signals.JoinRoom.Dispatch(room.roomID);
    }

    void PlayNow()
    {
        waiting.ShowCanvasWithHideSignals(signals.JoinedTable, signals.PlayNowAnswer);
        signals.PlayNow.Dispatch(GameStartTypeHTrack.PlayNow);
    }

    void Sit(long table, int position)
    {
        waiting.ShowCanvasWithHideSignals(signals.JoinTableAnswer);
        signals.JoinTable.Dispatch(new(table, position));
        game.startTypeHTrack = GameStartTypeHTrack.Sit;
    }

    void HandleBackButton()
    {
        // This only asks to leave; the room stays on screen until LeftRoom arrives.
        if (view.IsInRoom) signals.LeaveRoom.Dispatch();
        else PopupExit.FromApp(view.Stage!.End).Show(popups);
    }
}

/// <summary>The lobby's requests, and the responses to them.</summary>
public sealed record LobbySignals(JoinRoomRequestSignal JoinRoom, JoinRoomResponseSignal JoinRoomAnswer, JoinRoomSignal JoinedRoom,
    LeaveRoomRequestSignal LeaveRoom, LeaveRoomSignal LeftRoom, LobbyUpdateRequestSignal AskUpdate, LobbyUpdateSignal Updated,
    ForbiddedRoomsUpdateSignal RoomsClosed, TableListRequestSignal AskTables, TableListSignal Tables, PlayNowRequestSignal PlayNow,
    PlayNowResponseSignal PlayNowAnswer, JoinTableRequestSignal JoinTable, JoinTableResponseSignal JoinTableAnswer,
    JoinTableSignal JoinedTable);
