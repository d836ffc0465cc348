/*
 * Checks the payload that accompanies a purchase: its text form, the way back through Parse, and
 * what Parse returns for unusable text.
 */
namespace Quellin.Game.Tests;

public class DeveloperPayloadTests
{
    const string Sent = """
        {"productId":"coins.1","userId":"1001","extraCoins":"","extraCash":"","coinsBeforePurchase":"5000000000","cashBeforePurchase":"20",
        "category":"lobby","type":"coin_button","roomId":"0","roomType":"Tamble"}
        """;

    static readonly User Buyer = new() { uid = "1001", chips = 5_000_000_000, Cash = 20 };

    [Fact]
    public void The_purchase_payload_contains_every_field()
    {
        var circumstances = new PurchaseEventData(PurchaseCategory.Lobby, PurchaseType.CoinButton) { RoomType = RoomType.Tamble };
        var payload = new DeveloperPayload(Buyer, "coins.1", circumstances);
        // Sent is wrapped for reading only; the payload itself is one line, so the break is taken
        // out before the comparison.
        Assert.Equal(Sent.ReplaceLineEndings(""), $"{payload}");
        // "other" must lose here, because the text names coins.1 itself.
        Assert.Equal($"{payload}", $"{DeveloperPayload.Parse($"{payload}", "other")}");
    }

    [Theory]
    [InlineData("no JSON")]
    [InlineData("null")]
    [InlineData("")]
    [InlineData("""{"category":"lobby","unknown":1}""")]
    public void A_payload_without_a_product_uses_the_purchased_one(string text)
    {
        // Broken text must not throw: the product then comes from the second argument and the user
        // is an empty string, not null.
        var payload = DeveloperPayload.Parse(text, "coins.1");
        Assert.Equal(("coins.1", ""), (payload.productId, payload.userId));
    }
}
