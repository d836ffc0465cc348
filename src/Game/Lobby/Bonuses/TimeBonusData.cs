using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>Chips that come by themselves every so often.</summary>
public sealed class TimeBonusData
{
    /// <summary>The next prize.</summary>
    public int step { get; set; }

    public int[]? prizes { get; set; }
    public bool ready_to_collect { get; set; }
    public float seconds_left { get; set; }
    public int seconds_between_claims { get; set; }

    /// <summary>When the countdown was first looked at; seconds since the program's start.</summary>
    [JsonIgnore] public float receivedTime { get; set; }
}
