using System.Text.Json.Serialization;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class GiftItemClickSignal : Signal<Gift>;

/// <summary>A gift in the server's catalogue.</summary>
public sealed class Gift
{
    /// <summary>Whether the player may give it to somebody.</summary>
    public enum Status { Available, NotEnoughCoins, HasPermenantGift, SelfBoughtPermanentGift }

    [JsonPropertyName("id")] public int Id { get; set; }
    [JsonPropertyName("name_en")] public string? Name { get; set; }

    /// <summary>In chips.</summary>
    [JsonPropertyName("price")] public int Price { get; set; }

    /// <summary>1 for a permanent gift: other players can't replace it by a cheaper one.</summary>
    [JsonPropertyName("permanent")] public int Permanent { get; set; }

    [JsonPropertyName("framecount")] public int FrameCount { get; set; }
    [JsonPropertyName("total_row")] public int RowCount { get; set; }
    [JsonPropertyName("total_column")] public int ColumnCount { get; set; }

    /// <summary>The duration of a frame, in 1/60 s.</summary>
    [JsonPropertyName("fps")] public int Speed { get; set; }

    /// <summary>The position in its category.</summary>
    [JsonPropertyName("priority")] public int Priority { get; set; }

    /// <summary>Seconds between two runs of its animation.</summary>
    [JsonPropertyName("delay")] public int Delay { get; set; }

    [JsonPropertyName("version")] public string? Version { get; set; }
    [JsonPropertyName("category_id")] public int CategoryId { get; set; }

    [JsonIgnore] public string File => $"gift_{Id}_200_{Version}.png";
}
