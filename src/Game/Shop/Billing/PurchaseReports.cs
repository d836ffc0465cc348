/*
 * Reports a credited purchase twice: as a revenue event for attribution and as a detailed record
 * for tracking. Send takes the price and amount from the product, but the balances and category
 * from the payload, so those describe the moment when the purchase began.
 */
using System.Globalization;
using Quellin.Halvex.Services;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Tells the tracking and the attribution service of a purchase that the server has credited.</summary>
public sealed class PurchaseReports(IAttributionService attribution, IHTrackManager track, GameModel game)
{
    public void Send(PaymentVerificationRequest request, ProxyProduct product)
    {
        attribution.TrackEvent(AttributionConstants.PURCHASE, product.Price, product.Currency, request.transactionId);
        var payload = request.payload;
        string balances = $"{BalanceOf(payload.coinsBeforePurchase)}:{BalanceOf(payload.cashBeforePurchase)}";
        var details = new Taxonomy(payload.category, RoomOf(payload), payload.type, product.PaymentProduct.item_name, balances);
        string price = $"{product.PaymentProduct.currency}:{product.PaymentProduct.price}";
        // The tracker gets an int, so a larger amount is capped at 2147483647; a bare cast could
        // wrap it to a wrong number.
        track.LogPurchase((int)Math.Min(product.Amount, int.MaxValue), details, price);
    }

    static string BalanceOf(string? text) => string.IsNullOrEmpty(text) ? "0" : text;

    // If the payload doesn't contain the room, the current one is used.
    string? RoomOf(DeveloperPayload payload)
    {
        RoomType? type = Enum.TryParse<RoomType>(payload.roomType, out var known) ? known : null;
        int id = int.TryParse(payload.roomId, CultureInfo.InvariantCulture, out int number) ? number : 0;
        // Only null counts as a missing room. An empty text says there was none, so it stays
        // without a type and with id 0.
        if (payload.roomType == null) type = game.GetRoomType();
        if (payload.roomId == null) id = game.RoomId;
        string? room = HTrackHelper.getRoomData(type, id);
        if (room is not (null or "" or "0")) return room;
        return payload.type == $"{PurchaseType.NotEnough}" ? "play_now" : null;
    }
}
