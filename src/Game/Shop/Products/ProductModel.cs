/*
 * Joins the server's packages with the store's prices, using the store's id as the key.
 * SetPaymentProducts and SetOfferProducts have to run before SetBillingProducts, which skips ids
 * that it doesn't find. The sorted lists hold the same objects as the maps, so a price that is set
 * later shows up in them without sorting again.
 */
namespace Quellin.Game;

/// <summary>All packages that the store sells to this player.</summary>
public sealed class ProductModel
{
    readonly OrderedDictionary<string, ProxyProduct> coins = [], cash = [];

    /// <summary>Special offers, and products that inbox messages sell.</summary>
    public OrderedDictionary<string, ProxyProduct> OfferProducts { get; } = [];

    /// <summary>Cash first.</summary>
    public IReadOnlyList<ProxyProduct> AllPaymentProducts { get; private set; } = [];

    /// <summary>The smallest package first.</summary>
    public IReadOnlyList<ProxyProduct> SortedCoinProducts { get; private set; } = [];

    /// <inheritdoc cref="SortedCoinProducts"/>
    public IReadOnlyList<ProxyProduct> SortedCashProducts { get; private set; } = [];

    /// <returns>The number of smaller packages, which determines the picture.</returns>
    public int GetLevel(ProxyProduct product) =>
        (product.IsCash ? SortedCashProducts : SortedCoinProducts).Count(other => other.Amount < product.Amount);

    public bool HasCoinsSale() => SortedCoinProducts.Any(product => product.PaymentProduct.IsOnSale);
    public bool HasCashSale() => SortedCashProducts.Any(product => product.PaymentProduct.IsOnSale);
    public bool HasSale() => AllPaymentProducts.Any(product => product.PaymentProduct.IsOnSale);

    /// <summary>Adds products or replaces them. Those that are missing in the list are kept.</summary>
    public void SetPaymentProducts(IEnumerable<PaymentProduct?>? records)
    {
        // Null leaves the maps and the lists as they are.
        if (records == null) return;
        foreach (var record in records)
        {
            // Entries that are null or have no name are skipped. A known package gets a new
            // ProxyProduct without a store price, so prices must be set again afterwards.
            if (record is { item_name.Length: > 0 }) (record.is_coins ? coins : cash)[record.item_name] = new(record);
        }
        AllPaymentProducts = [.. cash.Values, .. coins.Values];
        // The sort is stable, so packages with equal amounts keep their order in the map.
        SortedCoinProducts = [.. coins.Values.OrderBy(product => product.Amount)];
        SortedCashProducts = [.. cash.Values.OrderBy(product => product.Amount)];
    }

    public void SetBillingProducts(IEnumerable<BillingProduct>? products)
    {
        foreach (var product in products ?? [])
        {
            // An id can be in several maps, for example as a package and as an offer, so the
            // search doesn't stop at the first hit.
            foreach (var map in (OrderedDictionary<string, ProxyProduct>[])[coins, cash, OfferProducts])
            {
                if (map.TryGetValue(product.Identifier, out var known)) known.BillingProduct = product;
            }
        }
    }

    public void SetOfferProducts(IEnumerable<PaymentProduct?>? records)
    {
        foreach (var record in records ?? [])
        {
            if (record is not { item_name.Length: > 0 }) continue;
            // Replaces just the server's record, so a known offer keeps its store price, unlike a
            // package in SetPaymentProducts.
            if (OfferProducts.TryGetValue(record.item_name, out var known)) known.PaymentProduct = record;
            else OfferProducts.Add(record.item_name, new(record));
        }
    }

    /// <summary>
    /// Coins win over cash, and cash over offers, if an id is in several maps. An unknown id gives
    /// null, as a missing one does.
    /// </summary>
    public ProxyProduct? GetProxyProductWithId(string? id) =>
        string.IsNullOrEmpty(id) ? null : coins.GetValueOrDefault(id) ?? cash.GetValueOrDefault(id) ?? OfferProducts.GetValueOrDefault(id);

    public void Reset()
    {
        coins.Clear();
        cash.Clear();
        OfferProducts.Clear();
    }
}
