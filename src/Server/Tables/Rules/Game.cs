using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Rounds until a side has won or lost. It contains the rules only; players, bets and payments belong to the table.</summary>
/// <param name="lower">A side loses at this number of points; 0 for no such limit.</param>
/// <param name="upper">A side wins at this number of points.</param>
sealed class Game(Mode mode, int lower, int upper, Random random)
{
    readonly int[] points = new int[mode.Sides];

    public int Id { get; } = random.Next(1, int.MaxValue);
    public Mode Mode => mode;
    public Round Round { get; private set; } = null!;

    /// <summary>The sheets of the finished rounds.</summary>
    public List<RoundResult> History { get; } = [];

    /// <summary>Each side's points in this game.</summary>
    public int[] Totals { get; } = new int[mode.Sides];

    public IEnumerable<Step> Play()
    {
        int dealer = random.Next(Table.Seats);
        for (int number = 1; !Totals.Any(IsLast); number++, dealer++)
        {
            Round = new(mode, number, dealer % Table.Seats, random);
            yield return new Deal(Round, Id);
            foreach (var step in Round.Play()) yield return step;
            Score();
            if (!Totals.Any(IsLast)) yield return new RoundEnd(History[^1]);
        }
    }

    /// <summary>Ends the game in the middle of a round for the side of a seat.</summary>
    public void Award(int seat)
    {
        Totals[seat % mode.Sides] = Math.Max(upper, Totals.Max() + 1);
        History.Add(Sheet());
    }

    /// <summary>The rank of a seat, 1 for the winners. Seats with the same points share a rank.</summary>
    public int PlaceOf(int seat) => 1 + Totals.Count(total => total > TotalOf(seat));

    /// <summary>The part of all bets that a seat wins. The winners share them; what can't be divided goes to the first of them.</summary>
    public long ShareOf(int seat, long pot)
    {
        int[] winners = [.. Enumerable.Range(0, Table.Seats).Where(other => PlaceOf(other) == 1)];
        int index = Array.IndexOf(winners, seat);
        return index < 0 ? 0 : (pot + winners.Length - 1 - index) / winners.Length;
    }

    public int TotalOf(int seat) => Totals[seat % mode.Sides];

    /// <summary>The score sheet of the current round.</summary>
    public RoundResult Sheet() => new()
    {
        trump = Round.Ranking.TrumpCode,
        rankRule = (int)Round.Rule,
        bidAmount = Round.Highest?.Amount ?? 0,
        bidOwnerPosition = Round.Bidder,
        roundScorePlayer =
        [
            .. Round.Books.Select((books, seat) => new RoundResult.RoundScorePlayer
            {
                position = seat, trickNumber = books, roundPoints = points[seat % mode.Sides], totalPoints = TotalOf(seat)
            })
        ],
        roundScoreTeam = [.. Enumerable.Range(0, 2).Select(TeamRow)],
    };

    RoundResult.RoundScoreTeam TeamRow(int team) => mode.IsSolo
        ? new() { team = team }
        : new() { team = team, trickNumber = Round.BooksOf(team), roundPoints = points[team], totalPoints = Totals[team] };

    void Score()
    {
        for (int side = 0; side < mode.Sides; side++)
        {
            points[side] = mode.Points(Round.BooksOf(side), side == Round.Bidder % mode.Sides ? Round.Highest : null);
            Totals[side] += points[side];
        }
        History.Add(Sheet());
        Array.Clear(points);
    }

    bool IsLast(int total) => total >= upper || lower != 0 && total <= lower;
}
