using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Shows who has won a game. It closes after some seconds, counted from the result even if it had to wait behind other popups. Only after a
/// new level, which comes with the result itself, there is always time to read it.
/// </summary>
public sealed class GameResultController(PopupManager popups, LoadingWidgetService loading, IAudioManager audio,
    ProfilePictureHelper pictures, TreasureHuntResults hunt, Func<CountDownTimer> makeTimer, LeaveTableRequestSignal leave,
    LeaveTableResponseSignal leftTable, LeaveRoomResponseSignal leftRoom) : Node
{
    const float Countdown = 8, AfterNewLevel = 3; // seconds

    (Popup Popup, Action OnComplete)? shown;

    /// <summary>Raised when the player closes the result or leaves.</summary>
    public event Action? Closed;

    public bool IsOpen => shown != null;

    /// <param name="onComplete">Runs when the popup is closed, but not if the player leaves the table.</param>
    public void Show(GameResultData data, Action onComplete)
    {
        Close();
        if (hunt.TryShow(data, this)) return;
        double begin = Stage!.Time;
        float shortest = popups.Contains<LevelUpPopup>() ? AfterNewLevel : 0;
        var verdict = Verdict.Of(data);
        var timer = makeTimer();
        GameResultPopup popup = data.isSolo
            ? new GameResultSoloPanel(data, verdict, pictures, timer, Close, Leave) { GoesWith = this }
            : new GameResultTeamPanel(data, verdict, pictures, timer, Close, Leave) { GoesWith = this };
        shown = (popup, onComplete);
        popup.Show(popups, OnShow, Close);

        void OnShow()
        {
            int left = (int)MathF.Round((float)Math.Clamp(Countdown - (Stage.Time - begin), shortest, Countdown));
            if (left > 0) timer.StartCountDown(left, Close);
            else Close();
            if (verdict.Sound != null) audio.PlaySfx(verdict.Sound);
        }
    }

    public void Close()
    {
        if (shown is not var (popup, onComplete)) return;
        shown = null;
        popup.Dismiss();
        onComplete();
        Closed?.Invoke();
    }

    void Leave()
    {
        loading.ShowCanvasWithHideSignals(leftTable, leftRoom);
        leave.Dispatch();
        Closed?.Invoke();
    }
}
