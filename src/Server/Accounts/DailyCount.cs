namespace Quellin.Server;

/// <summary>Counts how often something was done today, for actions with a daily limit.</summary>
sealed class DailyCount
{
    public DateOnly Day { get; set; }
    public int Count { get; set; }

    /// <returns>False if the limit is reached.</returns>
    public bool TryAdd(DateOnly today, int most)
    {
        if (Day != today) (Day, Count) = (today, 0);
        if (Count >= most) return false;
        Count++;
        return true;
    }
}
