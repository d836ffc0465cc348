using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>Chips that the player can collect again and again after some time.</summary>
public sealed class TimeBonusData
{
    /// <summary>The index of the next prize.</summary>
    public int step { get; set; }

    public int[]? prizes { get; set; }
    public bool ready_to_collect { get; set; }
    public float seconds_left { get; set; }
    public int seconds_between_claims { get; set; }

    /// <summary>Seconds from the program's start to the moment when the countdown began.</summary>
    [JsonIgnore] public float receivedTime { get; set; }

    /// <summary>An example, for trying out the bonus without a server.</summary>
    public static TimeBonusData GetMockData() => new()
    {
        step = 1,
        prizes = [5, 10, 15, 20, 25],
        ready_to_collect = true,
        seconds_between_claims = 10
    };
}
