namespace Quellin.Server;

/// <summary>A bonus that can be collected every hour, with five amounts in turn.</summary>
sealed class HourlyBonus
{
    public static readonly TimeSpan Pause = TimeSpan.FromHours(1);

    // The client's hour starts when the button is pressed, which is a moment before the request arrives.
    static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(10);

    public static readonly IReadOnlyList<int> Prizes = [100, 150, 200, 250, 300];

    public int Step { get; set; }
    public DateTimeOffset Due { get; set; }

    /// <summary>The chips to pay; 0 before the hour is over.</summary>
    public int Claim(DateTimeOffset now)
    {
        if (now < Due - Tolerance) return 0;
        int prize = Prizes[Step];
        Step = (Step + 1) % Prizes.Count;
        Due = now + Pause;
        return prize;
    }
}
