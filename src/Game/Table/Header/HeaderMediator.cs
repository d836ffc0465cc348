using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Asks for confirmation before the player leaves a running game, and updates the header's pictures.</summary>
public sealed class HeaderMediator(HeaderController view, Stage stage, GameModel gameModel, INetworkService networkService,
    PopupManager popups, LoadingWidgetService loadingWidgetService, LeaveTableRequestSignal leaveTableRequestSignal,
    LeaveTableResponseSignal leaveTableResponseSignal, LeaveRoomResponseSignal leaveRoomResponseSignal, UserJoinedTableSignal joined,
    LeaveTableNotifySignal left, SocketDisconnectedSignal disconnectedSignal) : Mediator
{
    const float LongestGoodbye = 3; // seconds that a closed window waits for the server

    Popup? question;

    protected override void OnRegister()
    {
        view.LeavePressed += Leave;
        stage.Closing = AskBeforeTheEnd;
        AtEnd(() => stage.Closing = null);
        Listen(joined, _ => view.Refresh());
        Listen(left, _ => view.Refresh());
    }

    protected override void OnRemove() => question?.Dismiss();

    bool LosesBet => gameModel.isGameInProgress && gameModel.IsUserPlayer() && !gameModel.IsPractice;
    bool IsAsking => question != null && popups.Contains(question);

    void Leave()
    {
        if (!LosesBet) SendLeaveTableRequest();
        else if (networkService.IsConnected && !IsAsking) Ask(SendLeaveTableRequest);
    }

    // Closing the window again is an answer to the question. A double click isn't one: nobody can have read it yet.
    bool AskBeforeTheEnd()
    {
        if (!LosesBet || !networkService.IsConnected) return false;
        if (!IsAsking) Ask(LeaveTableAndEnd);
        else if (question is not { Active: true, Arriving: true }) LeaveTableAndEnd();
        return true;
    }

    // The server in this process ends with the game. It must have taken the bet before, or else the player would get it back.
    void LeaveTableAndEnd()
    {
        stage.Closing = () => true;
        ListenOnce(leaveTableResponseSignal, _ => stage.End());
        ListenOnce(leaveRoomResponseSignal, _ => stage.End());
        ListenOnce(disconnectedSignal, _ => stage.End());
        stage.Root.After(LongestGoodbye, stage.End);
        loadingWidgetService.ShowCanvas(timeout: 0, delay: 0);
        leaveTableRequestSignal.Dispatch();
    }

    void Ask(Action leave)
    {
        question = PopupExit.FromTable(gameModel, leave);
        question.Show(popups);
    }

    void SendLeaveTableRequest()
    {
        loadingWidgetService.ShowCanvasWithHideSignals(leaveTableResponseSignal, leaveRoomResponseSignal);
        leaveTableRequestSignal.Dispatch();
    }
}
