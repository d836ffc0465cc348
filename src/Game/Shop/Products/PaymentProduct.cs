using System.Globalization;

namespace Quellin.Game;

/// <summary>A package of the store, as the server describes it.</summary>
public sealed class PaymentProduct
{
    [Lenient] public int item_id { get; set; }

    /// <summary>The store's id of the package.</summary>
    public string item_name { get; set; } = "";

    /// <summary>In whole units of the currency. Only shown until the store's price is known.</summary>
    [Lenient] public int price { get; set; }

    [Lenient] public int discount_from { get; set; }

    /// <summary>The smaller amount that the package had before.</summary>
    [Lenient] public long increase_from { get; set; }

    public long real_amount { get; set; }
    [Lenient] public int save_percentage { get; set; }
    public string currency { get; set; } = "";
    public bool is_coins { get; set; }
    public bool is_starter_pack { get; set; }
    public bool is_best_value { get; set; }
    public bool is_most_popular { get; set; }

    public bool IsOnSale => discount_from != 0 || increase_from > 0;
}

/// <summary>A package as the player sees it, with the store's price as soon as that is known.</summary>
public sealed class ProxyProduct(PaymentProduct payment)
{
    public PaymentProduct PaymentProduct { get; set; } = payment;
    public BillingProduct? BillingProduct { get; set; }

    /// <summary>The server's id of the package. <see cref="Identifier"/> is the store's.</summary>
    public string PaymentProductId => PaymentProduct.item_id.ToString(CultureInfo.InvariantCulture);

    public string Identifier => BillingProduct?.Identifier ?? PaymentProduct.item_name;
    public string Price => BillingProduct?.Price ?? PaymentProduct.price.ToString(CultureInfo.InvariantCulture);
    public string Currency => BillingProduct?.Currency ?? PaymentProduct.currency;
    public long Amount => PaymentProduct.real_amount;
    public long OldAmount => PaymentProduct.increase_from;
    public int DiscountFrom => PaymentProduct.discount_from;
    public int Discount => PaymentProduct.save_percentage;
    public bool IsCash => !PaymentProduct.is_coins;

    /// <summary>Calculated from the store's price, because the server only knows whole units.</summary>
    public string OldPrice
    {
        get
        {
            if (BillingProduct == null || PaymentProduct.price == 0) return DiscountFrom.ToString(CultureInfo.InvariantCulture);
            float former = (float)DiscountFrom / PaymentProduct.price * BillingProduct.PriceAsFloat();
            string price = former.ToString("N2", CultureInfo.InvariantCulture);
            return price.EndsWith(".00", StringComparison.Ordinal) ? price[..^3] : price;
        }
    }
}
