using System.Text.Json.Serialization;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class GiftItemClickSignal : Signal<Gift>;

/// <summary>One kind of gift, as the server's catalogue has it.</summary>
public sealed class Gift
{
    /// <summary>Whether the player may give it to somebody.</summary>
    public enum Status { Available, NotEnoughCoins, HasPermenantGift, SelfBoughtPermanentGift }

    [JsonPropertyName("id")] public int Id { get; set; }
    [JsonPropertyName("name_en")] public string? Name { get; set; }

    /// <summary>In chips.</summary>
    [JsonPropertyName("price")] public int Price { get; set; }

    /// <summary>1 for a gift that stays.</summary>
    [JsonPropertyName("permanent")] public int Permanent { get; set; }

    [JsonPropertyName("framecount")] public int FrameCount { get; set; }
    [JsonPropertyName("total_row")] public int RowCount { get; set; }
    [JsonPropertyName("total_column")] public int ColumnCount { get; set; }

    /// <summary>For how many sixtieths of a second each frame is shown.</summary>
    [JsonPropertyName("fps")] public int Speed { get; set; }

    /// <summary>The place in its category.</summary>
    [JsonPropertyName("priority")] public int Priority { get; set; }

    /// <summary>Seconds between two runs of its animation.</summary>
    [JsonPropertyName("delay")] public int Delay { get; set; }

    [JsonPropertyName("version")] public string? Version { get; set; }
    [JsonPropertyName("category_id")] public int CategoryId { get; set; }

    [JsonIgnore] public string File => $"gift_{Id}_200_{Version}.png";
}
