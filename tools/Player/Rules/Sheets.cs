using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>A round's score sheet, kept as the round goes on.</summary>
static class Sheets
{
    const int NobodysBid = -1;

    /// <param name="last">The round before. Its totals go on.</param>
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

    /// <summary>The tricks of a seat's side, and the kitty.</summary>
    public static int BooksOf(this RoundResult sheet, Mode mode, int seat) =>
        sheet.roundScorePlayer!.Where(row => row.position % mode.Sides == seat % mode.Sides).Sum(row => row.trickNumber);

    public static void AddBooks(this RoundResult sheet, Mode mode, int seat, int books)
    {
        sheet.roundScorePlayer![seat].trickNumber += books;
        if (!mode.IsSolo) sheet.roundScoreTeam![seat % 2].trickNumber += books;
    }

    /// <summary>Whether a side with a bid has made it, or still can with so many tricks more.</summary>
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
            (row.roundPoints, row.totalPoints) = (sheet.roundScorePlayer[row.team].roundPoints, sheet.roundScorePlayer[row.team].totalPoints);
    }
}
