using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>The chips and experience that a player should have.</summary>
sealed class Balance(long user, int level)
{
    const int Winners = 40, Others = 15, PerLevel = 100, HighestGift = 5_050;

    int? progress;

    public long User => user;

    /// <summary>Null if a result was missed.</summary>
    public long? Chips { get; set; }

    /// <summary>Takes over the server's value, and returns how much it differs from the expected one.</summary>
    public long Update(long chips)
    {
        long difference = Math.Abs(chips - (Chips ?? chips));
        Chips = chips;
        return difference;
    }

    /// <summary>Adds the experience of a game. Each new level brings chips.</summary>
    public void AddExperience(GameResult result)
    {
        int before = result.level * PerLevel + result.experiencePercentage - (result.IsWinner ? Winners : Others);
        RuleException.Require(before / PerLevel == level && before == (progress ?? before));
        for (; level < result.level; level++) Chips += Math.Min(50 * (level + 1) + 50, HighestGift);
        progress = result.level * PerLevel + result.experiencePercentage;
    }
}

/// <summary>The expected chips of everybody at a table.</summary>
sealed class Balances(Balance own)
{
    readonly Balance?[] seats = new Balance?[4];
    long bet;

    /// <summary>The sum of all differences between the server's values and the expected ones.</summary>
    public long Difference { get; private set; }

    public void Update(JoinTableResponse table)
    {
        bet = table.betAmount;
        for (int seat = 0; seat < seats.Length; seat++)
            if (table.Players![seat] is not { } player) seats[seat] = null;
            else Update(seat, player.UserId, player.Level, player.Chips);
    }

    public void Update(int seat, BasicUserInfoPrint player) => Update(seat, player.UserId, player.Level, player.Chips);

    void Update(int seat, long user, int level, long chips)
    {
        if (seats[seat]?.User != user) seats[seat] = user == own.User ? own : new(user, level);
        Difference += seats[seat]!.Update(chips);
    }

    public void Update(long user, long chips)
    {
        var balance = user == own.User ? own : seats.FirstOrDefault(balance => balance?.User == user);
        Difference += balance?.Update(chips) ?? 0;
    }

    public void Leave(long seat)
    {
        if (seat < seats.Length) seats[seat] = null;
    }

    public void PayBets()
    {
        foreach (var balance in seats) balance?.Chips -= bet;
    }

    /// <summary>This player has missed the results of games, so the balances are unknown.</summary>
    public void Forget()
    {
        foreach (var balance in seats) balance?.Chips = null;
    }

    /// <summary>Compares a game's result with what it should be.</summary>
    public void CheckResult(Mode mode, GameResult[] results, RoundResult sheet)
    {
        int[] totals = Array.ConvertAll(sheet.roundScorePlayer!, row => row.totalPoints);
        int winners = totals.Count(total => total == totals.Max());
        long pot = 4 * bet;
        foreach (var result in results)
        {
            int total = totals[result.position];
            long won = 0;
            if (total == totals.Max())
            {
                won = (pot + winners - 1) / winners; // the first winners get what can't be divided
                pot -= won;
                winners--;
            }
            RuleException.Require(result.totalPoints == total && result.IsWinner == (total == totals.Max()));
            RuleException.Require(result.rank == 1 + (mode.IsSolo ? totals.Count(other => other > total) : result.IsWinner ? 0 : 1));
            Difference += Math.Abs(result.winAmount - won);
            if (seats[result.position] is not { } balance) continue; // The chips of a computer player that has taken over a seat are unknown.
            balance.Chips += won;
            if (!mode.IsPractice) balance.AddExperience(result);
            Difference += balance.Update(result.chipsUpdated);
        }
    }
}
