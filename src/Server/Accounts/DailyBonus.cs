namespace Quellin.Server;

/// <summary>What the wheel of the day gives. It is drawn when the player signs in, and paid once.</summary>
sealed class DailyBonus
{
    const int LongestRow = 5, PerDay = 200;

    public static readonly IReadOnlyList<(string Name, int Chips)> Segments =
    [
        ("yellow1", 100), ("yellow2", 150), ("red1", 200), ("red2", 250), ("darkgreen1", 300),
        ("darkgreen2", 400), ("blue1", 600), ("blue2", 700), ("orange", 800), ("brown", 1000),
        ("darkorange", 1250), ("lightgreen", 1500), ("turqoise", 2000), ("purple", 5000), ("beige", 500),
    ];

    public DateOnly Drawn { get; set; }
    public int DaysInRow { get; set; }
    public int Segment { get; set; }
    public bool IsClaimed { get; set; }

    public int ForDays => PerDay * DaysInRow;
    public int Total => ForDays + Segments[Segment].Chips;

    public void Draw(DateOnly today, Random dice)
    {
        if (Drawn == today) return;
        DaysInRow = IsClaimed && Drawn == today.AddDays(-1) ? Math.Min(DaysInRow + 1, LongestRow) : 1;
        (Drawn, Segment, IsClaimed) = (today, dice.Next(Segments.Count), false);
    }

    /// <summary>The chips to pay: none for a repeated claim.</summary>
    public int Claim()
    {
        if (IsClaimed || DaysInRow == 0) return 0;
        IsClaimed = true;
        return Total;
    }
}
