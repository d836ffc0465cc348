namespace Quellin.Server;

/// <summary>A bonus that can be collected every hour, with five amounts in turn.</summary>
sealed class HourlyBonus
{
    public static readonly TimeSpan Pause = TimeSpan.FromHours(1);

    // The client's hour starts when the button is pressed, which is a moment before the request arrives.
    static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(10);

    public static readonly IReadOnlyList<int> Prizes = [100, 150, 200, 250, 300];

    TimeSpan dueUptime = TimeSpan.MaxValue; // the same moment as Due, since the server's last start

    public int Step { get; set; }
    public DateTimeOffset Due { get; set; }

    /// <summary>The chips to pay; 0 before the hour is over.</summary>
    public int Claim(Loop loop)
    {
        var left = UpdateTimeLeft(loop);
        if (left > Tolerance) return 0;
        int prize = Prizes[Step];
        Step = (Step + 1) % Prizes.Count;
        Restart(loop, Pause);
        return prize;
    }

    /// <summary>If the computer's clock was set back, the player doesn't wait longer for the bonus.</summary>
    /// <returns>The time left; negative if the bonus is due.</returns>
    public TimeSpan UpdateTimeLeft(Loop loop)
    {
        TimeSpan[] possible = [Due - loop.Now, dueUptime - loop.Uptime, Pause];
        var left = possible.Min();
        Restart(loop, left);
        return left;
    }

    public void Restart(Loop loop, TimeSpan wait)
    {
        Due = loop.Now + wait;
        dueUptime = loop.Uptime + wait;
    }
}
