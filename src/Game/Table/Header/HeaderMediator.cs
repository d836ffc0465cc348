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
    bool CanAsk => networkService.IsConnected && (question == null || !popups.Contains(question));

    void Leave()
    {
        if (!LosesBet) SendLeaveTableRequest();
        else if (CanAsk) Ask(SendLeaveTableRequest);
    }

    // The question is asked once: closing the window a second time ends the game.
    bool AskBeforeTheEnd()
    {
        if (!LosesBet || !CanAsk) return false;
        Ask(LeaveTableAndEnd);
        return true;
    }

    // The game ends in any case, because the player has closed its window.
    void LeaveTableAndEnd()
    {
        ListenOnce(leaveTableResponseSignal, _ => stage.End());
        ListenOnce(leaveRoomResponseSignal, _ => stage.End());
        ListenOnce(disconnectedSignal, _ => stage.End());
        loadingWidgetService.ShowCanvas(delay: 0, onTimeout: stage.End);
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
