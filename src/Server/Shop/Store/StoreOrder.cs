using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>A purchase that the store counts as paid. It stays until the game says that it has done with it.</summary>
sealed class StoreOrder
{
    public Guid Id { get; set; } = Guid.NewGuid();
    public string Product { get; set; } = "";

    /// <summary>Whatever the game wants back with the purchase.</summary>
    public string Payload { get; set; } = "";

    /// <summary>The player has got what he bought, or was refused for good.</summary>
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
