/*
 * Shows two leaderboards in one panel, with tabs that choose which list feeds the rows. Opening
 * takes two steps: the panel raises Requested, and whoever fetches the data answers with
 * ShowPanel, which stores both lists, refreshes the rows and opens the panel. The row list then
 * asks back through RowCount, RowSize and FillRow, which read the list of the selected tab.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// The values are cast to and from tab positions, so their order must match the captions in the
/// TabBar: Top25 is 0, DailyWinners is 1.
/// </summary>
public enum ELeaderboardType { Top25, DailyWinners }

/// <summary>The panel with the leaderboards: the richest players and the winners of the day.</summary>
public sealed class LeaderboardController : LobbyPanelToggle, IRows
{
    const float RowHeight = 117, TabHeight = 50, Gap = 12;

    readonly ProfilePictureHelper pictures;
    readonly TabBar tabs;
    readonly RowList list;
    readonly Label nobody = new("No winners yet today.", Text.Message, Palette.Clay);
    List<LeaderboardPlayer> top25 = [], dailyWinners = [];

    public LeaderboardController(ProfilePictureHelper pictures) : base(Icon.Trophy, "Leaders")
    {
        this.pictures = pictures;
        tabs = Body.Add(new TabBar(["Top 25", "Daily winners"], _ => ShowList()) { Size = new(Body.Size.X, TabHeight) }, Place.Top(0).ByEdge);
        var paper = Body.Add(new Drawing(Body.Size.X, Body.Size.Y - TabHeight - Gap, DrawPaper) { Clips = true }, Place.Bottom(0).ByEdge);
        list = paper.Add(new RowList(this, paper.Size - new Vector2(4, 0)) { Padding = 4 }, Place.Left(0).ByEdge);
        paper.Add(nobody, Place.Center());
    }

    /// <summary>Raised when the player wants to see the panel. <see cref="ShowPanel"/> opens it.</summary>
    public event Action? Requested;

    public event Action<long>? ProfileClicked;

    /// <summary>Raised when the player chooses the other list.</summary>
    public event Action<ELeaderboardType>? TypeChanged;

    public ELeaderboardType Type
    {
        get => (ELeaderboardType)tabs.Selected;
        set => tabs.Selected = (int)value;
    }

    /// <summary>The id of the player whose row is highlighted.</summary>
    public string? OwnId { get; set { if (Set(ref field, value)) list.Refill(); } }

    /// <summary>
    /// It follows the selected tab, so a change of tab or lists needs a Reload before rows are
    /// filled by index again.
    /// </summary>
    public int RowCount => Players.Count;

    List<LeaderboardPlayer> Players => Type == ELeaderboardType.Top25 ? top25 : dailyWinners;

    public float RowSize(int index) => RowHeight;

    public Node FillRow(int index, RowList list)
    {
        // A reused row still holds another player's data, so Show has to set all that depends on
        // the player.
        var row = list.Reuse(() => new LeaderboardRow(pictures, uid => ProfileClicked?.Invoke(uid)));
        var player = Players[index];
        row.Show(player, index, Type, isOwn: player.uid == OwnId);
        return row;
    }

    public void ShowPanel(List<LeaderboardPlayer> top25, List<LeaderboardPlayer> dailyWinners)
    {
        this.top25 = top25;
        this.dailyWinners = dailyWinners;
        ShowList();
        Open();
    }

    /// <summary>
    /// Nothing opens yet, because the lists may have to be fetched first.
    /// </summary>
    protected override void Show() => Requested?.Invoke();

    void ShowList()
    {
        // This runs for ShowPanel as well as for the tabs, so listeners can get the same type
        // again.
        TypeChanged?.Invoke(Type);
        list.Reload();
        // The text speaks of today's winners, so an empty Top 25 shows only blank paper.
        nobody.Active = Players.Count == 0 && Type == ELeaderboardType.DailyWinners;
    }

    static void DrawPaper(SKCanvas canvas, SKRect area) => Brush.Shade(canvas, area, 18, Palette.Paper, Palette.Cream);
}
