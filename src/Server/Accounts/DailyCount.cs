namespace Quellin.Server;

/// <summary>How often something was done today, for what a player may do only so often a day.</summary>
sealed class DailyCount
{
    public DateOnly Day { get; set; }
    public int Count { get; set; }

    /// <returns>False if it was done often enough today.</returns>
    public bool TryAdd(DateOnly today, int most)
    {
        if (Day != today) (Day, Count) = (today, 0);
        if (Count >= most) return false;
        Count++;
        return true;
    }
}
