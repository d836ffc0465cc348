using Quellin.Controls;
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The players in playing order, then the spectators.</summary>
public sealed class PlayersScroller : Node, IRows
{
    readonly GameModel gameModel;
    readonly ProfilePictureHelper pictures;
    readonly UserProfileRequestSignal askProfile;
    readonly RowList scroller;
    List<User> players = [];

    public PlayersScroller(GameModel gameModel, ProfilePictureHelper pictures, UserJoinedTableSignal joined, LeaveTableNotifySignal left,
        JoinTableSignal table, UserProfileRequestSignal askProfile)
    {
        this.gameModel = gameModel;
        this.pictures = pictures;
        this.askProfile = askProfile;
        scroller = Add(new RowList(this, Size, onPaper: false), Place.All());
        this.Listen(joined, _ => UpdateData());
        this.Listen(left, _ => UpdateData());
        this.Listen(table, _ => UpdateData()); // the player himself has sat down
    }

    int IRows.RowCount => players.Count;

    public void UpdateData()
    {
        players = [.. gameModel.players?.OfType<User>() ?? [], .. gameModel.spectators ?? []];
        scroller.Reload(keepPlace: true);
    }

    protected override void OnEnable() => UpdateData();

    float IRows.RowSize(int index) => 116;

    Node IRows.FillRow(int index, RowList list)
    {
        var cell = list.Reuse(() => new PlayerScrollerCell(askProfile.Dispatch));
        cell.UpdateCell(players[index], pictures);
        return cell;
    }
}
