using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Asks before the player leaves a running game, and keeps the header's pictures up to date.</summary>
public sealed class HeaderMediator(HeaderController view, GameModel gameModel, INetworkService networkService, PopupManager popups,
    LoadingWidgetService loadingWidgetService, LeaveTableRequestSignal leaveTableRequestSignal, LeaveTableResponseSignal leaveTableResponseSignal,
    LeaveRoomResponseSignal leaveRoomResponseSignal, UserJoinedTableSignal joined, LeaveTableNotifySignal left) : Mediator
{
    Popup? question;

    protected override void OnRegister()
    {
        view.LeavePressed += Leave;
        Listen(joined, _ => view.Refresh());
        Listen(left, _ => view.Refresh());
    }

    protected override void OnRemove() => question?.Dismiss();

    void Leave()
    {
        if (!gameModel.isGameInProgress || gameModel.IsUserSpectator() || gameModel.IsPractice) SendLeaveTableRequest();
        else if (networkService.IsConnected && (question == null || !popups.Contains(question))) Ask();
    }

    void Ask()
    {
        question = PopupExit.FromTable(gameModel, SendLeaveTableRequest);
        question.Show(popups);
    }

    void SendLeaveTableRequest()
    {
        loadingWidgetService.ShowCanvasWithHideSignals(leaveTableResponseSignal, leaveRoomResponseSignal);
        leaveTableRequestSignal.Dispatch();
    }
}
