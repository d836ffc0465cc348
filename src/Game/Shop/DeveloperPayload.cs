using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Data about a purchase that the store returns with the result. Unknown values are empty.</summary>
public sealed class DeveloperPayload
{
    public DeveloperPayload() : this("", "") { }

    // For parsing. The text may lack the room.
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

    /// <summary>For a purchase that was started because of a room.</summary>
    public DeveloperPayload(User user, string productId, PurchaseEventData origin) : this(user, productId, origin.Category, origin.Type)
    {
        roomId = origin.RoomId.ToString(CultureInfo.InvariantCulture);
        roomType = $"{origin.RoomType}";
    }

    public string productId { get; set; } = "";
    public string userId { get; set; } = "";

    /// <summary>What an inbox message promised in addition.</summary>
    public string extraCoins { get; set; } = "";

    /// <inheritdoc cref="extraCoins"/>
    public string extraCash { get; set; } = "";

    public string coinsBeforePurchase { get; set; } = "";
    public string cashBeforePurchase { get; set; } = "";
    public string category { get; set; } = "";
    public string type { get; set; } = "";

    /// <summary>Empty if there was no room; null if the store's text lacks this field.</summary>
    public string? roomId { get; set; }

    /// <inheritdoc cref="roomId"/>
    public string? roomType { get; set; }

    /// <summary>Parses the text that the store returned. If that fails, only the product is known.</summary>
    public static DeveloperPayload Parse(string? text, string storeProductId)
    {
        var payload = Read(text) ?? new(null, null);
        if (string.IsNullOrEmpty(payload.productId)) payload.productId = storeProductId;
        return payload;
    }

    /// <summary>The JSON text for the store.</summary>
    public override string ToString() => JsonSerializer.Serialize(this);

    static DeveloperPayload? Read(string? text)
    {
        try { return string.IsNullOrEmpty(text) ? null : JsonSerializer.Deserialize<DeveloperPayload>(text); }
        catch (JsonException) { return null; }
    }
}
