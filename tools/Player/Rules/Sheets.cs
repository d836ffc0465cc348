using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>Updates the score sheet of a round.</summary>
static class Sheets
{
    const int NobodysBid = -1;

    /// <param name="last">The previous round, for its totals.</param>
    public static RoundResult New(int trump, RoundResult? last) => new()
    {
        trump = trump,
        rankRule = (int)RankRule.NOT_SELECTED,
        bidOwnerPosition = NobodysBid,
        roundScorePlayer = [.. Enumerable.Range(0, 4).Select(seat => new RoundResult.RoundScorePlayer
        {
            position = seat, totalPoints = last?.roundScorePlayer![seat].totalPoints ?? 0
        })],
        roundScoreTeam = [.. Enumerable.Range(0, 2).Select(team => new RoundResult.RoundScoreTeam
        {
            team = team, totalPoints = last?.roundScoreTeam![team].totalPoints ?? 0
        })],
    };

    /// <summary>The books of a seat's side, including the kitty.</summary>
    public static int BooksOf(this RoundResult sheet, Mode mode, int seat) =>
        sheet.roundScorePlayer!.Where(row => row.position % mode.Sides == seat % mode.Sides).Sum(row => row.trickNumber);

    public static void AddBooks(this RoundResult sheet, Mode mode, int seat, int books)
    {
        sheet.roundScorePlayer![seat].trickNumber += books;
        if (!mode.IsSolo) sheet.roundScoreTeam![seat % 2].trickNumber += books;
    }

    /// <summary>Whether the owner of the bid has made it, or can still make it with this number of tricks.</summary>
    public static bool CanMakeBid(this RoundResult sheet, Mode mode, int left) =>
        mode.Points(sheet.BooksOf(mode, sheet.bidOwnerPosition) + left, hasBid: true, sheet) > 0;

    public static void Close(this RoundResult sheet, Mode mode)
    {
        foreach (var row in sheet.roundScorePlayer!)
        {
            bool hasBid = row.position % mode.Sides == sheet.bidOwnerPosition % mode.Sides;
            row.roundPoints = mode.Points(sheet.BooksOf(mode, row.position), hasBid, sheet);
            row.totalPoints += row.roundPoints;
        }
        if (mode.IsSolo) return;
        foreach (var row in sheet.roundScoreTeam!)
        {
            var player = sheet.roundScorePlayer[row.team];
            row.roundPoints = player.roundPoints;
            row.totalPoints = player.totalPoints;
        }
    }
}
