using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The scoreboard: one page for each round of the game. Add it to the scene; it shows itself as a popup.</summary>
public sealed class RoundResultController : Popup, IRows
{
    const float TurnSeconds = 0.2f, SlideSeconds = 0.5f;

    readonly PopupManager popups;
    readonly GameModel gameModel;
    readonly ProfilePictureHelper profilePictureHelper;
    readonly RowList scroller;
    readonly Button prevCellButton, nextCellButton, roundInfoButton;
    readonly Label nothingYet = new("No round has been finished yet.", Text.Message);
    IReadOnlyList<RoundResult> results = [];
    Action? onClose;
    int roundIndex;
    bool isRoundInfoActive;

    public RoundResultController(PopupManager popups, GameModel gameModel, ProfilePictureHelper profilePictureHelper) : base("", 1000, 574)
    {
        this.popups = popups;
        this.gameModel = gameModel;
        this.profilePictureHelper = profilePictureHelper;
        OpeningAnimation = PopupAnimation.FADE;
        OpeningDuration = 0.4f;
        scroller = Paper.Add(
            new RowList(this, new(Paper.Size.X, 418), horizontal: true) { Snaps = true, HasBars = false }, Place.Top(0).ByEdge);
        scroller.Snapped += Arrive;
        Paper.Add(nothingYet);
        roundInfoButton = Paper.Add(
            new Button("", Kind.Secondary, () => Explain(!isRoundInfoActive)) { Size = new(260, 50) }, Place.Bottom(0).ByEdge);
        prevCellButton = Add(new Button(Icon.Back, click: () => Turn(-1)), Place.Top(-194, 6));
        nextCellButton = Add(new Button(Icon.Forward, click: () => Turn(1)), Place.Top(194, 6));
    }

    public event Action? Closed;

    public bool IsOpen { get; private set; }

    /// <summary>It was opened by the end of a round, and something waits until it closes.</summary>
    public bool IsAwaited => onClose != null;

    int IRows.RowCount => results.Count;

    /// <param name="onClose">Runs once, when it closes.</param>
    public void Show(Action? onClose)
    {
        Tell();
        this.onClose = onClose;
        results = [.. gameModel.roundResultHistory ?? []];
        nothingYet.Active = results.Count == 0;
        roundInfoButton.Active = !gameModel.isSolo && results.Count > 0;
        scroller.Size = new(Paper.Size.X, gameModel.isSolo ? Paper.Size.Y : 418);
        scroller.Reload();
        scroller.JumpTo(results.Count - 1);
        Arrive(results.Count - 1);
        if (!IsOpen) Show(popups, onBackButtonPressed: () => Close(alsoReset: false));
        IsOpen = true;
    }

    /// <param name="alsoReset">True at the end of the game, when its rounds are removed.</param>
    public void Close(bool alsoReset)
    {
        bool wasOpen = IsOpen;
        IsOpen = false;
        Dismiss();
        if (alsoReset) Reset();
        if (wasOpen) Closed?.Invoke();
        Tell();
    }

    /// <summary>Replaces the list instead of clearing it, because the model's own list may belong to the next game already.</summary>
    public void Reset() => results = [];

    /// <summary>Opens the scoreboard, unless there are no scores: before the first deal and after the game.</summary>
    public void OnScoreButtonClicked()
    {
        bool isBeforeFirstDeal = gameModel.GameState == FsmState.GAME_START && gameModel.round == 0;
        if (!isBeforeFirstDeal && gameModel.GameState != FsmState.GAME_FINISHED) Show(null);
    }

    float IRows.RowSize(int index) => Paper.Size.X;

    Node IRows.FillRow(int index, RowList list)
    {
        RoundResultCellView cell = gameModel.isSolo && !gameModel.IsPractice
            ? list.Reuse(() => new SoloCellView(gameModel, profilePictureHelper))
            : list.Reuse(() => new TeamCellView(gameModel, profilePictureHelper));
        cell.SetData(results[index]);
        return cell;
    }

    void Tell()
    {
        var tell = onClose;
        onClose = null;
        tell?.Invoke();
    }

    void Turn(int step)
    {
        int index = Math.Clamp(roundIndex + step, 0, results.Count - 1);
        scroller.JumpTo(index, TurnSeconds, Ease.QuintOut);
        Arrive(index);
    }

    void Arrive(int index)
    {
        if (isRoundInfoActive) Explain(false);
        roundIndex = index;
        Title = $"Round {Math.Max(0, index) + 1}";
        prevCellButton.Usable = index > 0;
        nextCellButton.Usable = index < results.Count - 1;
        ShowButton();
    }

    void Explain(bool now)
    {
        isRoundInfoActive = now;
        scroller.Scrolls = !now;
        (scroller.RowAt(roundIndex) as TeamCellView)?.Explain(now, SlideSeconds);
        ShowButton();
    }

    void ShowButton()
    {
        roundInfoButton.Text = isRoundInfoActive ? "Back to the scores" : "Explain points";
        roundInfoButton.Icon = isRoundInfoActive ? Icon.Up : Icon.Info;
    }
}
