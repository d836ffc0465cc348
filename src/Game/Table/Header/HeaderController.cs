#pragma warning disable CA1822, CS0067, IDE0060 // its members are filled in next
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The upper edge of a table: the way out, the scores round the trump, and the table's tools.</summary>
public sealed class HeaderController : Node
{
    public HeaderController(TableCardsPanelController cardsPanel, TableInfoController tableInfo)
    {
        Place = Place.All();
        (CardsPanel, TableInfo) = (Add(cardsPanel), Add(tableInfo));
    }

    public TableCardsPanelController CardsPanel { get; }
    public TableInfoController TableInfo { get; }

    /// <summary>The player wants to see the scoreboard.</summary>
    public event Action? ScoresPressed;

    /// <summary>A further button, left of those that are there.</summary>
    public Button AddTool(Icon sign, string hint, Action click) => new(sign, click: click) { Hint = hint };

    /// <summary>Asks first, if it costs the player a running game.</summary>
    public void OnLeaveTableButtonPressed() { }

    public void SendLeaveTableRequest() { }
    public void InitializeHeader(JoinTableResponse joinTableResponse, Room? room) { }
    public void Reset() { }
    public void ResetScores() { }
    public void UpdateScores(RoundResultResponse roundResultResponse) { }
    public void UpdateHeaderWithNewGameData(GameDataUpdate gameData) { }
    public void SetTrump(Suits suit) { }
}
