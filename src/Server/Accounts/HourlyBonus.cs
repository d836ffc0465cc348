namespace Quellin.Server;

/// <summary>A prize for every hour, five in turn.</summary>
sealed class HourlyBonus
{
    public static readonly TimeSpan Pause = TimeSpan.FromHours(1);

    // The client counts its hour from the press, which comes here a moment later.
    static readonly TimeSpan Early = TimeSpan.FromSeconds(10);

    public static readonly IReadOnlyList<int> Prizes = [100, 150, 200, 250, 300];

    public int Step { get; set; }
    public DateTimeOffset Due { get; set; }

    /// <summary>The chips to pay: none before the hour is over.</summary>
    public int Claim(DateTimeOffset now)
    {
        if (now < Due - Early) return 0;
        int prize = Prizes[Step];
        Step = (Step + 1) % Prizes.Count;
        Due = now + Pause;
        return prize;
    }
}
