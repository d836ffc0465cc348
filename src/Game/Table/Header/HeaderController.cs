using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// The header of a table: the exit button, the scores on both sides of the trump, and the table's tools. Its panels open downwards.
/// </summary>
public sealed class HeaderController : Node
{
    const float Edge = Pages.Corner, ToNextTool = 64;
    const float RoomForQuestions = 1460; // the width at which the open panels don't reach a question in the middle
    const int LastOrder = 100;

    readonly GameModel gameModel;
    readonly TreasureHuntModel hunt;
    readonly Panels panels;
    readonly TeamScores teamScoreController;
    readonly SoloScores soloScoreController;
    readonly TableFacts facts;
    readonly SortedList<int, Button> tools = []; // by their order from the right
    readonly Button infoButton;
    Room? room;
    bool hidesCards;

    public HeaderController(GameModel gameModel, ProfilePictureHelper pictures, TableCardsPanelController cardsPanel,
        TableInfoController tableInfo, TreasureHuntModel hunt, Panels panels)
    {
        this.gameModel = gameModel;
        CardsPanel = cardsPanel;
        TableInfo = tableInfo;
        this.hunt = hunt;
        this.panels = panels;
        Place = Place.All();
        Add(new Button(Icon.Leave, click: OnLeaveTableButtonPressed) { Hint = "Leave the table", Name = "Leave" },
            Place.TopLeft(Edge, Edge));
        teamScoreController = Add(new TeamScores(gameModel, () => ScoresPressed?.Invoke()), Place.Top(Edge));
        soloScoreController = Add(new SoloScores(gameModel, pictures, () => ScoresPressed?.Invoke()) { Active = false }, Place.Top(Edge));
        facts = Add(new TableFacts(tableInfo.Toggle));
        Add(Left, Place.All());
        tools.Add(LastOrder - 1, MakeTool(Icon.Cards, "Last trick", cardsPanel));
        tools.Add(LastOrder, infoButton = MakeTool(Icon.Info, "About this table", tableInfo));
        Add(cardsPanel);
        Add(tableInfo);
    }

    /// <summary>Raised when the player wants to see the scoreboard.</summary>
    public event Action? ScoresPressed;

    /// <summary>Raised when the player wants to leave the table.</summary>
    public event Action? LeavePressed;

    public TableCardsPanelController CardsPanel { get; }
    public TableInfoController TableInfo { get; }

    public HeaderScoreController GetScoreController() => gameModel.isSolo ? soloScoreController : teamScoreController;

    /// <summary>For features: a row beside the exit button.</summary>
    public SlotRow Left { get; } = new(edge: 82, gap: 12, middle: Edge);

    /// <summary>For features: adds a button.</summary>
    /// <param name="order">The lowest number is in the corner, the next ones follow to the left. Each number can be used once.</param>
    public Button AddTool(Icon sign, string hint, Action click, int order)
    {
        var tool = Add(new Button(sign, click: click) { Hint = hint });
        tools.Add(order, tool);
        LayOut();
        return tool;
    }

    /// <summary>Public for the back button.</summary>
    public void OnLeaveTableButtonPressed() => LeavePressed?.Invoke();

    public void InitializeHeader(JoinTableResponse joinTableResponse, Room? room)
    {
        this.room = room;
        ShowFacts(joinTableResponse);
        teamScoreController.Active = !gameModel.isSolo;
        soloScoreController.Active = gameModel.isSolo;
        Refresh();
        LayOut();
    }

    // A game of the treasure hunt has no bet of its own.
    void ShowFacts(JoinTableResponse table)
    {
        bool isHunt = gameModel.IsTreasureHunt;
        string prize = TableInfoController.Chips(isHunt ? hunt.BigReward.CoinReward : table.winnerPrize);
        string stage = $"{hunt.User.CurrentStep}";
        facts.Show(isHunt ? $"Stage: {stage}" : $"Bet: {TableInfoController.Chips(table.betAmount)}", $"Prize: {prize}");
        if (isHunt) TableInfo.ShowStage(stage, prize);
    }

    /// <summary>
    /// The kitty's clock and open hands lie where the panels drop. The cards come back afterwards, unless the player has opened another panel.
    /// </summary>
    public void MakeRoom(bool isNeeded)
    {
        if (isNeeded)
        {
            hidesCards |= CardsPanel.IsOpen;
            CardsPanel.Close();
            TableInfo.Close();
        }
        else if (hidesCards)
        {
            hidesCards = false;
            if (!panels.AreOpen) CardsPanel.Open();
        }
    }

    /// <summary>The panels also drop onto every other question, unless the window is very wide.</summary>
    public void MakeRoomForQuestion(bool isNeeded)
    {
        if (!isNeeded || Size.X < RoomForQuestions) MakeRoom(isNeeded);
    }

    /// <summary>Updates the scores after somebody has come or gone.</summary>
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
        Suits? trump = isKnown && gameData.currentRoundResult is { } round ? Trumps.ConvertIntegerToTrump(round.trump) : null;
        bool isBidding = gameData.GetServerGameState == ServerGameState.MAKE_BID;
        SetTrump(trump, isBidding ? RankRule.NOT_SELECTED : gameModel.currentRankRule);
    }

    /// <param name="suit">Null while it isn't known.</param>
    /// <param name="rule">Whether high or low cards win, once that is known.</param>
    public void SetTrump(Suits? suit, RankRule rule = RankRule.NOT_SELECTED) => GetScoreController().SetTrump(suit, rule);

    protected override void OnResize() => LayOut();

    Button MakeTool(Icon sign, string hint, HeaderPanel panel)
    {
        var tool = Add(new Button(sign, click: panel.Toggle) { Hint = hint });
        panel.Moved += () => tool.Kind = panel.IsOpen ? Kind.Primary : Kind.Secondary;
        return tool;
    }

    // A narrow window has no room for the bet and the prize, and practice games have none.
    void LayOut()
    {
        bool isShort = Size.X < Stage.Narrow || gameModel.IsPractice;
        facts.Active = !isShort;
        infoButton.Active = isShort;
        for (int i = 0; i < tools.Count; i++) tools.Values[i].Place = Place.TopRight(Edge + i * ToNextTool, Edge);
        float edge = Edge + (tools.Count - 1) * ToNextTool;
        facts.Place = Place.TopRight(edge - 36, Edge) with { Pivot = new(1, 0.5f) };
        CardsPanel.PutAt(20);
        TableInfo.PutAt(isShort ? edge - 132 : edge - 44);
    }
}
