/*
 * Turns a product into the strings that BuyCoinsItem and BuyCoinsTile draw. Of takes a snapshot,
 * so a price that arrives later needs a new record.
 */
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The texts on a package of the store. Empty ones aren't shown.</summary>
public sealed record PackageTexts(string Amount, string OldAmount, string Price, string OldPrice, string Tag)
{
    public const string BestValue = "BEST VALUE", MostPopular = "MOST POPULAR";

    /// <summary>
    /// Compares the tag itself, so a package that the server marks as both best value and most
    /// popular counts just as best value.
    /// </summary>
    public bool IsBestValue => Tag == BestValue;
    public bool IsMostPopular => Tag == MostPopular;

    /// <summary>
    /// The first match makes the tag: best value, most popular, then the discount. A discount of 20
    /// gives "20% OFF" with an old price and "SAVE 20%" without one, but no tag beside an old
    /// amount.
    /// </summary>
    public static PackageTexts Of(ProxyProduct product)
    {
        bool hasOldAmount = product.OldAmount > 0, hasOldPrice = product.DiscountFrom > 0;
        return new(
            AmountOf(product.Amount),
            hasOldAmount ? AmountOf(product.OldAmount) : "",
            PriceOf(product),
            hasOldPrice ? CommonUtil.FormatWithCurrencySymbol(product.OldPrice, product.Currency) : "",
            TagOf(product, hasOldAmount, hasOldPrice));
    }

    public static string PriceOf(ProxyProduct product) => CommonUtil.FormatWithCurrencySymbol(product.Price, product.Currency);

    static string AmountOf(long amount) => TextUtil.GetFormattedChipString(amount, showMillions: false);

    // There is only room for one tag.
    static string TagOf(ProxyProduct product, bool hasOldAmount, bool hasOldPrice) =>
        product.PaymentProduct.is_best_value ? BestValue
        : product.PaymentProduct.is_most_popular ? MostPopular
        : product.Discount <= 0 || hasOldAmount ? ""
        : hasOldPrice ? $"{product.Discount}% OFF"
        : $"SAVE {product.Discount}%";
}
