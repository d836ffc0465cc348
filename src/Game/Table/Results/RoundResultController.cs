#pragma warning disable CA1822, CS0067, IDE0060 // its members are filled in next
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The scoreboard: one page for each round of the game. Add it to the scene; it shows itself as a popup.</summary>
public sealed class RoundResultController(PopupManager popups, GameModel gameModel) : Popup("", 1000, 574)
{
    Action? onClose;

    public bool IsOpen { get; private set; }

    /// <param name="onClose">Runs once, when it closes.</param>
    public void Show(Action? onClose)
    {
        this.onClose = onClose;
        IsOpen = true;
        Show(popups, onBackButtonPressed: () => Close(alsoReset: false));
    }

    /// <param name="alsoReset">The game is over, and with it its rounds.</param>
    public void Close(bool alsoReset)
    {
        IsOpen = false;
        Dismiss();
        if (alsoReset) Reset();
        var tell = onClose;
        onClose = null;
        tell?.Invoke();
    }

    public void Reset() => gameModel.roundResultHistory?.Clear();

    /// <summary>For the header's scores.</summary>
    public void OnScoreButtonClicked()
    {
        if (gameModel.GameState != FsmState.GAME_FINISHED && (gameModel.GameState != FsmState.GAME_START || gameModel.round != 0)) Show(null);
    }
}
