using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>What a player at the table should have.</summary>
sealed class Purse(long user, int level)
{
    const int Winners = 40, Others = 15, PerLevel = 100, HighestGift = 5_050;

    int? progress;

    public long User => user;

    /// <summary>Nothing: a result was missed.</summary>
    public long? Chips { get; set; }

    /// <summary>Takes what the server says. Gives by how much it is wrong.</summary>
    public long Learn(long chips)
    {
        long difference = Math.Abs(chips - (Chips ?? chips));
        Chips = chips;
        return difference;
    }

    /// <summary>Takes a game's experience. Each new level brings chips.</summary>
    public void Rise(GameResult result)
    {
        int before = result.level * PerLevel + result.experiencePercentage - (result.IsWinner ? Winners : Others);
        Complaint.Unless(before / PerLevel == level && before == (progress ?? before));
        for (; level < result.level; level++) Chips += Math.Min(50 * (level + 1) + 50, HighestGift);
        progress = result.level * PerLevel + result.experiencePercentage;
    }
}

/// <summary>Everybody's chips at a table.</summary>
sealed class Purses(Purse own)
{
    readonly Purse?[] seats = new Purse?[4];
    long bet;

    /// <summary>By how many chips the server was wrong.</summary>
    public long Difference { get; private set; }

    public void Learn(JoinTableResponse table)
    {
        bet = table.betAmount;
        for (int seat = 0; seat < seats.Length; seat++)
            if (table.Players![seat] is not { } player) seats[seat] = null;
            else Learn(seat, player.UserId, player.Level, player.Chips);
    }

    public void Learn(int seat, BasicUserInfoPrint player) => Learn(seat, player.UserId, player.Level, player.Chips);

    void Learn(int seat, long user, int level, long chips)
    {
        if (seats[seat]?.User != user) seats[seat] = user == own.User ? own : new(user, level);
        Difference += seats[seat]!.Learn(chips);
    }

    public void Learn(long user, long chips) => Difference += (user == own.User ? own : seats.FirstOrDefault(purse => purse?.User == user))?.Learn(chips) ?? 0;

    public void Leave(long seat)
    {
        if (seat < seats.Length) seats[seat] = null;
    }

    public void Pay()
    {
        foreach (var purse in seats) purse?.Chips -= bet;
    }

    /// <summary>Games have ended that this player didn't hear of.</summary>
    public void Forget()
    {
        foreach (var purse in seats) purse?.Chips = null;
    }

    /// <summary>Compares a game's result with what it should be.</summary>
    public void Settle(Mode mode, GameResult[] results, RoundResult sheet)
    {
        int[] totals = Array.ConvertAll(sheet.roundScorePlayer!, row => row.totalPoints);
        int winners = totals.Count(total => total == totals.Max());
        foreach (var result in results)
        {
            int total = totals[result.position];
            long won = total == totals.Max() ? 4 * bet / winners : 0;
            Complaint.Unless(result.totalPoints == total && result.IsWinner == (total == totals.Max()));
            Complaint.Unless(result.rank == 1 + (mode.IsSolo ? totals.Count(other => other > total) : result.IsWinner ? 0 : 1));
            Difference += Math.Abs(result.winAmount - won);
            if (seats[result.position] is not { } purse) continue; // A computer player took the seat of somebody who had quit. Nobody knows its chips.
            purse.Chips += won;
            if (!mode.IsPractice) purse.Rise(result);
            Difference += purse.Learn(result.chipsUpdated);
        }
    }
}
