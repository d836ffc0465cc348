using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The upper edge of a table: the way out, the scores round the trump, and the table's tools. Its panels drop out of it.</summary>
public sealed class HeaderController : Node
{
    const float Edge = Pages.Corner, ToNextTool = 64;
    const int LastOrder = 100;

    readonly GameModel gameModel;
    readonly TreasureHuntModel hunt;
    readonly TeamScores teamScoreController;
    readonly SoloScores soloScoreController;
    readonly TableFacts facts;
    readonly SortedList<int, Button> tools = []; // from the right
    readonly Button infoButton;
    Room? room;

    public HeaderController(GameModel gameModel, ProfilePictureHelper pictures, TableCardsPanelController cardsPanel, TableInfoController tableInfo, TreasureHuntModel hunt)
    {
        (this.gameModel, CardsPanel, TableInfo) = (gameModel, cardsPanel, tableInfo);
        this.hunt = hunt;
        Place = Place.All();
        Add(new Button(Icon.Leave, click: OnLeaveTableButtonPressed) { Hint = "Leave the table", Name = "Leave" }, Place.TopLeft(Edge, Edge));
        teamScoreController = Add(new TeamScores(gameModel, () => ScoresPressed?.Invoke()), Place.Top(Edge));
        soloScoreController = Add(new SoloScores(gameModel, pictures, () => ScoresPressed?.Invoke()) { Active = false }, Place.Top(Edge));
        facts = Add(new TableFacts(tableInfo.Toggle));
        Add(Left, Place.All());
        tools.Add(LastOrder - 1, MakeTool(Icon.Cards, "Last trick", cardsPanel));
        tools.Add(LastOrder, infoButton = MakeTool(Icon.Info, "About this table", tableInfo));
        Add(cardsPanel);
        Add(tableInfo);
    }

    /// <summary>The player wants to see the scoreboard.</summary>
    public event Action? ScoresPressed;

    /// <summary>The player wants to leave the table.</summary>
    public event Action? LeavePressed;

    public TableCardsPanelController CardsPanel { get; }
    public TableInfoController TableInfo { get; }

    public HeaderScoreController GetScoreController() => gameModel.isSolo ? soloScoreController : teamScoreController;

    /// <summary>For features: what stands beside the way out.</summary>
    public SlotRow Left { get; } = new(edge: 82, gap: 12, middle: Edge);

    /// <summary>For features: a further button.</summary>
    /// <param name="order">The lowest one stands in the corner, the next ones follow to the left. Each number is taken once.</param>
    public Button AddTool(Icon sign, string hint, Action click, int order)
    {
        var tool = Add(new Button(sign, click: click) { Hint = hint });
        tools.Add(order, tool);
        LayOut();
        return tool;
    }

    /// <summary>For the back key, too.</summary>
    public void OnLeaveTableButtonPressed() => LeavePressed?.Invoke();

    public void InitializeHeader(JoinTableResponse joinTableResponse, Room? room)
    {
        this.room = room;
        ShowFacts(joinTableResponse);
        (teamScoreController.Active, soloScoreController.Active) = (!gameModel.isSolo, gameModel.isSolo);
        Refresh();
        LayOut();
    }

    // A game of the event has no stake of its own.
    void ShowFacts(JoinTableResponse table)
    {
        bool isHunt = gameModel.IsTreasureHunt;
        string prize = TableInfoController.Chips(isHunt ? hunt.BigReward.CoinReward : table.winnerPrize);
        string stage = $"{hunt.User.CurrentStep}";
        facts.Show(isHunt ? $"Stage: {stage}" : $"Bet: {TableInfoController.Chips(table.betAmount)}", $"Prize: {prize}");
        if (isHunt) TableInfo.ShowStage(stage, prize);
    }

    /// <summary>Somebody has come or gone.</summary>
    public void Refresh() => GetScoreController().Refresh();

    public void ResetScores()
    {
        teamScoreController.Reset();
        soloScoreController.Reset();
    }

    public void UpdateScores(RoundResultResponse roundResultResponse) => UpdateScores(roundResultResponse.result);

    void UpdateScores(RoundResult? result)
    {
        if (gameModel.isSolo) soloScoreController.UpdateSoloScores(result?.roundScorePlayer);
        else teamScoreController.UpdateTeamScores(result?.roundScoreTeam);
    }

    public void UpdateHeaderWithNewGameData(GameDataUpdate gameData)
    {
        Refresh();
        UpdateScores(gameData.currentRoundResult);
        bool isKnown = room?.gameType.IsPlain() == true || gameData.IsPlayState || gameData.GetServerGameState == ServerGameState.KITTY;
        SetTrump(isKnown && gameData.currentRoundResult is { } round ? Trumps.ConvertIntegerToTrump(round.trump) : null, gameModel.currentRankRule);
    }

    /// <param name="suit">Nothing until it is known.</param>
    /// <param name="rule">Whether high or low cards win, as soon as that is known.</param>
    public void SetTrump(Suits? suit, RankRule rule = RankRule.NOT_SELECTED) => GetScoreController().SetTrump(suit, rule);

    protected override void OnResize() => LayOut();

    Button MakeTool(Icon sign, string hint, HeaderPanel panel)
    {
        var tool = Add(new Button(sign, click: panel.Toggle) { Hint = hint });
        panel.Moved += () => tool.Kind = panel.IsOpen ? Kind.Primary : Kind.Secondary;
        return tool;
    }

    // A narrow window can't hold the bet and the prize, and in practice there is none.
    void LayOut()
    {
        bool isShort = Size.X < Stage.Narrow || gameModel.IsPractice;
        (facts.Active, infoButton.Active) = (!isShort, isShort);
        for (int i = 0; i < tools.Count; i++) tools.Values[i].Place = Place.TopRight(Edge + i * ToNextTool, Edge);
        float edge = Edge + (tools.Count - 1) * ToNextTool;
        facts.Place = Place.TopRight(edge - 36, Edge) with { Pivot = new(1, 0.5f) };
        CardsPanel.PutAt(20);
        TableInfo.PutAt(isShort ? edge - 132 : edge - 44);
    }
}
