namespace Quellin.Server;

/// <summary>How often a player may do something within a minute, or within other seconds.</summary>
sealed class RateLimit(Loop loop, int most, int seconds = 60)
{
    readonly Dictionary<Person, Queue<TimeSpan>> taken = [];

    /// <returns>False if the player has done it too often. Then it doesn't count.</returns>
    public bool Take(Person person)
    {
        if (!taken.TryGetValue(person, out var times)) taken[person] = times = [];
        while (times.TryPeek(out var first) && (loop.Uptime - first).TotalSeconds >= seconds) times.Dequeue();
        if (times.Count >= most) return false;
        times.Enqueue(loop.Uptime);
        return true;
    }
}
