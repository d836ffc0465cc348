using System.Globalization;

namespace Quellin.Game;

/// <summary>A product as the store describes it.</summary>
/// <param name="Price">A plain number such as "4.99".</param>
public sealed record BillingProduct(string Currency, string Identifier, string Price)
{
    /// <returns>0 if the price can't be read.</returns>
    public float PriceAsFloat() =>
        float.TryParse(Price, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out float price) ? price : 0;

    public override string ToString() => $"{Identifier}-{Price}-{Currency}";
}

/// <summary>The store to use, and the key that checks its signatures.</summary>
public sealed class BillingConfig
{
    public enum Market { Google, Amazon }

    public string GooglePlayStorePublicKey { get; init; } = "<GOOGLE PLAY STORE PUBLIC KEY>";
    public Market MarketType { get; init; }
}

/// <summary>A purchase that is paid, as the store reports it.</summary>
/// <param name="TransactionInfo">The receipt.</param>
/// <param name="Retry">True if it was paid earlier and hasn't been consumed yet.</param>
public sealed record PaidPurchase(string TransactionId, string ProductId, string? Payload, string TransactionInfo, string Signature,
    bool Retry);

public sealed record FailedPurchase(ErrorCode ErrorCode, string? ErrorMessage, string? ProductId, bool Retry);
