using System.Text.Json.Serialization;

namespace Quellin.Server;

/// <summary>The result of the daily wheel. It is drawn when the player signs in, and paid once.</summary>
sealed class DailyBonus
{
    public const int LongestRow = 5;

    const int PerDay = 200;

    static readonly (int Friends, int Chips)[] FriendTiers = [(100, 400), (50, 200), (25, 100), (10, 50), (0, 0)];

    public static readonly IReadOnlyList<(string Name, int Chips)> Segments =
    [
        ("yellow1", 100), ("yellow2", 150), ("red1", 200), ("red2", 250), ("darkgreen1", 300),
        ("darkgreen2", 400), ("blue1", 600), ("blue2", 700), ("orange", 800), ("brown", 1000),
        ("darkorange", 1250), ("lightgreen", 1500), ("turqoise", 2000), ("purple", 5000), ("beige", 500),
    ];

    public DateOnly Drawn { get; set; }
    public int DaysInRow { get; set; }
    public int Segment { get; set; }

    /// <summary>The number of friends on the day of the draw, so that the amount on the screen is paid.</summary>
    public int Friends { get; set; }

    public bool IsClaimed { get; set; }

    /// <summary>The day of the last sign-in, if the clock was behind <see cref="Drawn"/>.</summary>
    public DateOnly? Behind { get; set; }

    /// <summary>The player has watched a rewarded video, which adds half of the bonus.</summary>
    [JsonPropertyName("HasFilm")] // as existing files have it
    public bool HasVideo { get; set; }

    public int ForDays => PerDay * DaysInRow;
    public int ForFriends => Array.Find(FriendTiers, tier => Friends >= tier.Friends).Chips;

    /// <summary>The chips that the wheel shows and pays.</summary>
    public int Total => HasVideo ? (3 * Sum + 1) / 2 : Sum;

    int Sum => ForDays + ForFriends + Segments[Segment].Chips;

    public void Draw(DateOnly today, int friends, Random random)
    {
        CheckClock(today);
        if (Drawn >= today) return;
        int days = IsClaimed && Drawn == today.AddDays(-1) ? Math.Min(DaysInRow + 1, LongestRow) : 1;
        Set(today, days, friends, random.Next(Segments.Count));
    }

    // The computer's clock may be behind for a moment, until the network sets it. If it still isn't where it was on the next day, it was ahead when
    // the wheel was drawn. In both cases the player keeps his row.
    void CheckClock(DateOnly today)
    {
        if (Drawn > today && Behind < today) Drawn = Behind.Value;
        Behind = Drawn > today ? today : null;
    }

    public void Set(DateOnly today, int daysInRow, int friends, int segment)
    {
        Drawn = today;
        DaysInRow = daysInRow;
        Friends = friends;
        Segment = segment;
        IsClaimed = HasVideo = false;
    }

    /// <summary>The chips to pay; 0 for a repeated claim.</summary>
    public int Claim()
    {
        if (IsClaimed || DaysInRow == 0) return 0;
        IsClaimed = true;
        return Total;
    }
}
