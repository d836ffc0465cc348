using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Shows who has won a game. It closes itself after some seconds, however long it had to wait behind other popups.</summary>
public sealed class GameResultController(PopupManager popups, LoadingWidgetService loading, IAudioManager audio, ProfilePictureHelper pictures,
    Func<CountDownTimer> makeTimer, LeaveTableRequestSignal leave, LeaveTableResponseSignal leftTable, LeaveRoomResponseSignal leftRoom) : Node
{
    const float Countdown = 8; // seconds

    /// <param name="onComplete">The player has closed it, or the time is over; not if he leaves the table.</param>
    public void Show(GameResultData data, Action onComplete)
    {
        double begin = Stage!.Time;
        var verdict = Verdict.Of(data);
        var timer = makeTimer();
        GameResultPopup? popup = null;
        popup = data.isSolo
            ? new GameResultSoloPanel(data, verdict, pictures, timer, Close, Leave) { GoesWith = this }
            : new GameResultTeamPanel(data, verdict, pictures, timer, Close, Leave) { GoesWith = this };
        popup.Show(popups, OnShow, Close);

        void OnShow()
        {
            int left = (int)MathF.Round((float)Math.Clamp(Countdown - (Stage.Time - begin), 0, Countdown));
            if (left > 0) timer.StartCountDown(left, Close);
            else Close();
            if (verdict.Sound != null) audio.PlaySfx(verdict.Sound);
        }

        void Close()
        {
            popup!.Dismiss();
            onComplete();
        }
    }

    void Leave()
    {
        loading.ShowCanvasWithHideSignals(leftTable, leftRoom);
        leave.Dispatch();
    }
}
