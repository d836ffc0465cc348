using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>A paid purchase. It is kept until the game consumes it.</summary>
sealed class StoreOrder
{
    public Guid Id { get; set; } = Guid.NewGuid();
    public string Product { get; set; } = "";

    /// <summary>The game's own data, which is returned with the purchase.</summary>
    public string Payload { get; set; } = "";

    /// <summary>The purchase was credited, or finally refused.</summary>
    public bool IsSettled { get; set; }

    /// <summary>The receipt, and the signature that only this server can make.</summary>
    public JsonObject Describe(long user, string key)
    {
        string receipt = new JsonObject { ["orderId"] = $"{Id}", ["productId"] = Product, ["userId"] = $"{user}" }.ToJsonString();
        return new()
        {
            ["id"] = $"{Id}",
            ["product"] = Product,
            ["payload"] = Payload,
            ["purchase_token"] = receipt,
            ["signature"] = Secrets.Sign(key, receipt),
        };
    }
}

sealed partial class Account
{
    public List<StoreOrder> Orders { get; set; } = [];
}

sealed partial class SavedState
{
    /// <summary>Signs receipts. It never leaves the server.</summary>
    public string ReceiptKey { get; set; } = Secrets.New();
}
