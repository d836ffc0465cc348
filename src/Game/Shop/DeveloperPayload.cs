using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Goes to the store with a purchase and comes back with its result. What isn't known is empty.</summary>
public sealed class DeveloperPayload
{
    public DeveloperPayload() : this("", "") { }

    // For a text that the store gave back: it may lack the room.
    [JsonConstructor]
    DeveloperPayload(string? roomId, string? roomType)
    {
        this.roomId = roomId;
        this.roomType = roomType;
    }

    public DeveloperPayload(User user, string productId, PurchaseCategory? category, PurchaseType? type) : this()
    {
        this.productId = productId;
        userId = user.uid ?? "";
        coinsBeforePurchase = user.chips.ToString(CultureInfo.InvariantCulture);
        cashBeforePurchase = user.Cash.ToString(CultureInfo.InvariantCulture);
        this.category = $"{category}";
        this.type = $"{type}";
    }

    /// <summary>For a purchase that has to do with a room.</summary>
    public DeveloperPayload(User user, string productId, PurchaseEventData origin) : this(user, productId, origin.Category, origin.Type)
    {
        roomId = origin.RoomId.ToString(CultureInfo.InvariantCulture);
        roomType = $"{origin.RoomType}";
    }

    public string productId { get; set; } = "";
    public string userId { get; set; } = "";

    /// <summary>What a message in the inbox promised besides.</summary>
    public string extraCoins { get; set; } = "";

    /// <inheritdoc cref="extraCoins"/>
    public string extraCash { get; set; } = "";

    public string coinsBeforePurchase { get; set; } = "";
    public string cashBeforePurchase { get; set; } = "";
    public string category { get; set; } = "";
    public string type { get; set; } = "";

    /// <summary>Empty for none, null if the text that the store gave back doesn't say.</summary>
    public string? roomId { get; set; }

    /// <inheritdoc cref="roomId"/>
    public string? roomType { get; set; }

    /// <summary>Reads what the store gave back. Only the product is known of a purchase without a readable text.</summary>
    public static DeveloperPayload Parse(string? text, string storeProductId)
    {
        var payload = Read(text) ?? new(null, null);
        if (string.IsNullOrEmpty(payload.productId)) payload.productId = storeProductId;
        return payload;
    }

    /// <summary>JSON, as the store gets it.</summary>
    public override string ToString() => JsonSerializer.Serialize(this);

    static DeveloperPayload? Read(string? text)
    {
        try { return string.IsNullOrEmpty(text) ? null : JsonSerializer.Deserialize<DeveloperPayload>(text); }
        catch (JsonException) { return null; }
    }
}
