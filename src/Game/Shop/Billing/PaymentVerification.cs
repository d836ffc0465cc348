using System.Text.Json;
using System.Text.Json.Serialization;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>A paid purchase that the server has to check.</summary>
public sealed class PaymentVerificationRequest(PaidPurchase purchase)
{
    const int ShownDigits = 4;

    public string transactionId => purchase.TransactionId;
    public string productId => purchase.ProductId;
    public string receipt => purchase.TransactionInfo;
    public string signature => purchase.Signature;
    public bool retry => purchase.Retry;
    public DeveloperPayload payload { get; } = DeveloperPayload.Parse(purchase.Payload, purchase.ProductId);

    public string UserId => payload.userId;

    /// <summary>The store's order id. If the receipt doesn't contain it, this is the transaction id.</summary>
    public string OrderId => ReadOrderId() ?? transactionId;

    /// <summary>For the log. Receipt and signature are masked, because anybody who knows them could use them.</summary>
    public override string ToString() =>
        $"transactionId=…{transactionId[^Math.Min(ShownDigits, transactionId.Length)..]} productId={productId} userId={UserId} " +
        $"retry={retry} payload={payload} signature=*** receipt=***";

    string? ReadOrderId()
    {
        try { return JsonSerializer.Deserialize<TransactionInfo>(receipt)?.orderId; }
        catch (JsonException) { return null; }
    }

    sealed record TransactionInfo(string? orderId);
}

/// <summary>The store has reported a paid purchase, possibly an old one.</summary>
public sealed class StartVerifyPurchasedProductSignal : Signal<PaymentVerificationRequest>;

/// <summary>The server's answer.</summary>
public sealed class VerifyProductResponseWrapper : IHttpApiResponse
{
    public VerifyProductResponse? verify_ios_payment { get; set; }
    public VerifyProductResponse? verify_android_payment { get; set; }

    public VerifyProductResponse? Response => verify_android_payment;

    public bool IsSuccess() => verify_android_payment != null || verify_ios_payment != null;
}

public sealed class VerifyProductResponse
{
    /// <summary>For this error and all higher ones the game tries again later.</summary>
    public const int INTERNAL_ERROR_CODE = 5;

    /// <summary>It was credited before.</summary>
    public bool? already_validated { get; set; }

    /// <summary>It is credited now.</summary>
    public bool? completed { get; set; }

    public int? error { get; set; }

    /// <summary>False if the server hasn't decided, so the game has to try again later.</summary>
    [JsonIgnore] public bool HasVerdict => already_validated != null || completed != null || error != null;

    public override string ToString() => JsonSerializer.Serialize(this);
}
