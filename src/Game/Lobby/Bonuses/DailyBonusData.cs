using System.Globalization;

namespace Quellin.Game;

/// <summary>The result of the daily wheel, which the server has drawn already.</summary>
public sealed class DailyBonusData
{
    static readonly string[] Segments =
    [
        "brown", "lightgreen", "red1", "turqoise", "blue1", "yellow1", "orange", "red2", "darkgreen1", "yellow2",
        "blue2", "beige", "darkgreen2", "purple", "darkorange",
    ];

    // The same names as the server lists them.
    static readonly string[] ReelNames =
    [
        "yellow1", "yellow2", "red1", "red2", "darkgreen1", "darkgreen2", "blue1", "blue2",
        "orange", "brown", "darkorange", "lightgreen", "turqoise", "purple", "beige"
    ];

    public int friend_bonus { get; set; }
    public int day_bonus { get; set; }
    public int multipler { get; set; }

    /// <summary>The name of the winning segment.</summary>
    public string? spin { get; set; }

    public int spin_bonus { get; set; }

    /// <summary>Chips by the name of a segment.</summary>
    public Dictionary<string, int>? reels { get; set; }

    public int friend_count { get; set; }

    /// <summary>The day in a row, 1 to 5.</summary>
    public int day { get; set; }

    public bool available { get; set; }
    public int total_amount { get; set; }
    public string? ad_multiplier { get; set; }

    /// <summary>The factor by which a rewarded video multiplies the bonus.</summary>
    public decimal VideoFactor =>
        decimal.TryParse(ad_multiplier, CultureInfo.InvariantCulture, out decimal factor) ? factor : total_amount <= 2000 ? 2 : 1.5m;

    /// <summary>The fifteen amounts on the wheel, counter-clockwise from the one at the top.</summary>
    public int?[] AmountsOnWheel => [.. Segments.Select(name => reels?.TryGetValue(name, out int amount) == true ? amount : (int?)null)];

    /// <summary>The index of the winning segment, or -1 if the wheel has no segment of that name.</summary>
    public int WinningSegment => Array.IndexOf(Segments, spin);

    /// <summary>An example, for trying out the wheel without a server.</summary>
    public static DailyBonusData GetDummyData() => new()
    {
        friend_bonus = 10,
        day_bonus = 10,
        multipler = 1,
        spin = "beige",
        spin_bonus = 10,
        reels = ReelNames.Select((name, i) => (name, i + 1)).ToDictionary(),
        friend_count = 10,
        day = 1,
        available = true,
        total_amount = 3000,
        ad_multiplier = "1.5"
    };
}
