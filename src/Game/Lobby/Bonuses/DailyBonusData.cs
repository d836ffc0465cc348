namespace Quellin.Game;

/// <summary>What the daily wheel will give. The server has drawn already.</summary>
public sealed class DailyBonusData
{
    public int friend_bonus { get; set; }
    public int day_bonus { get; set; }
    public int multipler { get; set; }

    /// <summary>The name of the winning segment.</summary>
    public string? spin { get; set; }

    public int spin_bonus { get; set; }

    /// <summary>Chips by the name of a segment.</summary>
    public Dictionary<string, int>? reels { get; set; }

    public int friend_count { get; set; }

    /// <summary>1 to 5.</summary>
    public int day { get; set; }

    public bool available { get; set; }
    public int total_amount { get; set; }
    public string? ad_multiplier { get; set; }
}
