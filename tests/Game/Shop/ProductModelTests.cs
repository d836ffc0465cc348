/*
 * Checks how ProductModel joins the server's packages with the store's prices by their name, and
 * how a package copes with missing or unreadable prices.
 */
using System.Text.Json;

namespace Quellin.Game.Tests;

public class ProductModelTests
{
    readonly ProductModel model = new();

    [Fact]
    public void The_price_of_the_store_is_shown_when_it_is_known()
    {
        // The null entry and the one without a name are dropped. In the full list the cash package
        // comes before the coins, which keep their given order, while SortedCoinProducts is
        // ascending by amount.
        model.SetPaymentProducts([Package("much", 5000), null, Package("little", 1000), new() { item_name = null! }, Package("notes", 50, isCoins: false)]);
        Assert.Equal(["notes", "much", "little"], model.AllPaymentProducts.Select(product => product.Identifier));
        Assert.Equal(["little", "much"], model.SortedCoinProducts.Select(product => product.Identifier));
        // An offer may share its name with a package: it gets the same store price below, but its
        // 9000 doesn't replace the package's 5000.
        model.SetOfferProducts([Package("much", 9000)]);

        // A price for an unknown name is ignored. "little" gets none and keeps the server's own 5
        // USD.
        model.SetBillingProducts([new("EUR", "much", "4.99"), new("EUR", "unknown", "1")]);
        Assert.Equal(("4.99", "EUR", 5000), Facts("much"));
        Assert.Equal("4.99", model.OfferProducts["much"].Price);
        Assert.Equal(("5", "USD", 1000), Facts("little"));

        // A second list adds to the first instead of replacing it: 1000, 2000, 5000.
        model.SetPaymentProducts([Package("new", 2000)]);
        Assert.Equal(["little", "new", "much"], model.SortedCoinProducts.Select(product => product.Identifier));
        model.Reset();
        Assert.Null(model.GetProxyProductWithId("much"));
        Assert.Equal(3, model.SortedCoinProducts.Count); // what lies on an open counter stays there
    }

    /// <summary>
    /// The store's price is scaled by discount_from / price: 4.99 * 10 / 5 = 9.98. Without a store
    /// price, or with a price of 0 that allows no ratio, discount_from is shown as it is; an
    /// unreadable store price gives 0.
    /// </summary>
    [Theory]
    [InlineData(10, 5, "4.99", "9.98")]
    [InlineData(20, 10, "10", "20")]
    [InlineData(2000, 1000, "1000.00", "2,000")]
    [InlineData(10, 5, null, "10")]
    [InlineData(10, 0, "4.99", "10")]
    [InlineData(10, 5, "abc", "0")]
    public void The_price_before_the_discount_is_derived_from_the_stores_price(int from, int price, string? inStore, string shown)
    {
        var product = new ProxyProduct(new() { price = price, discount_from = from });
        if (inStore != null) product.BillingProduct = new("EUR", "coins", inStore);
        Assert.Equal(shown, product.OldPrice);
    }

    /// <summary>
    /// Values that don't fit their field become 0 one by one, so the rest of the package, here its
    /// amount, survives.
    /// </summary>
    [Fact]
    public void A_package_with_an_unreadable_price_is_still_sold()
    {
        var package = JsonSerializer.Deserialize<PaymentProduct>("""{ "item_name": "coins", "real_amount": 500, "price": "abc", "discount_from": 4.5 }""")!;
        Assert.Equal((500, 0, 0), (package.real_amount, package.price, package.discount_from));
    }

    (string, string, long) Facts(string id) => model.GetProxyProductWithId(id) is { } product ? (product.Price, product.Currency, product.Amount) : default;

    static PaymentProduct Package(string name, long amount, bool isCoins = true) =>
        new() { item_name = name, real_amount = amount, is_coins = isCoins, price = 5, currency = "USD" };
}
