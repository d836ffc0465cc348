/*
 * Shows the people at the table in one scrolling list. The news it listens to all lead to
 * UpdateData, which rebuilds the list from the game model and reloads the rows; FillRow then fills
 * reused cells by index. No single entry is patched, so the model has to be up to date before the
 * news is raised.
 */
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

    public PlayersScroller(GameModel gameModel, ProfilePictureHelper pictures, TableNews news, UserProfileRequestSignal askProfile)
    {
        this.gameModel = gameModel;
        this.pictures = pictures;
        this.askProfile = askProfile;
        scroller = Add(new RowList(this, Size, onPaper: false), Place.All());
        this.Listen(news.UserJoined, _ => UpdateData());
        this.Listen(news.UserLeft, _ => UpdateData());
        this.Listen(news.JoinTable, _ => UpdateData()); // the player himself has sat down
        this.Listen(news.Hand, _ => UpdateData()); // with the first one everybody pays his bet
        this.Listen(news.Game, (_, _) => UpdateData());
        this.Listen(news.UserInfo, _ => UpdateData());
        this.Listen(news.OwnInfo, (_, _) => UpdateData());
    }

    int IRows.RowCount => players.Count;

    public void UpdateData()
    {
        // OfType skips null entries, so an index in this list is not a seat number. Either source
        // may be null and then adds nobody.
        players = [.. gameModel.players?.OfType<User>() ?? [], .. gameModel.spectators ?? []];
        // News can arrive while the player is scrolling, so the list stays where it is.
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
