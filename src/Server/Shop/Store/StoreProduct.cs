using System.Globalization;
using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>What is on sale at the moment: former prices and amounts are shown then.</summary>
enum Sale { None, Coins, Cash, Both }

/// <summary>A package of chips or cash that is sold for money. There is no real store, so nobody ever pays.</summary>
/// <param name="Price">In euros, as the store shows it.</param>
sealed record StoreProduct(int Id, string Name, long Amount, string Price)
{
    public const string Currency = "EUR";

    const string OfferPrefix = "offer_", CashPrefix = "cash_";

    /// <summary>In whole euros; 0 for none.</summary>
    public int FormerPrice { get; init; }

    public long FormerAmount { get; init; }
    public int SavedPercent { get; init; }
    public bool IsBestValue { get; init; }
    public bool IsMostPopular { get; init; }

    public static readonly IReadOnlyList<StoreProduct> All =
    [
        new(1, "coins_1", 10_000, "0.99"),
        new(2, "coins_2", 55_000, "4.99") { FormerAmount = 50_000 },
        new(3, "coins_3", 120_000, "9.99") { IsMostPopular = true },
        new(4, "coins_4", 350_000, "13.99") { FormerPrice = 20, SavedPercent = 30 },
        new(5, "coins_5", 1_500_000, "49.99") { FormerAmount = 1_000_000, IsBestValue = true },
        new(6, "cash_1", 50, "0.99"),
        new(7, "cash_2", 275, "4.99"),
        new(8, "cash_3", 600, "9.99") { FormerAmount = 500, IsMostPopular = true },
        new(9, "cash_4", 1_300, "19.99") { SavedPercent = 22 },
        new(10, "cash_5", 3_500, "49.99") { IsBestValue = true },
        new(11, "offer_1", 120_000, "4.99") { FormerPrice = 10, SavedPercent = 50 },
        new(12, "offer_2", 240_000, "9.99") { FormerAmount = 120_000 },
        new(13, "offer_3", 2_500_000, "49.99") { FormerAmount = 1_000_000 },
    ];

    public bool IsOffer => Name.StartsWith(OfferPrefix);
    public bool IsCoins => !Name.StartsWith(CashPrefix);

    public static StoreProduct? Find(string name) => All.FirstOrDefault(product => product.Name == name);

    /// <summary>As the game reads it.</summary>
    public JsonNode Describe(Sale sale)
    {
        bool isOnSale = IsOffer || sale is Sale.Both || sale == (IsCoins ? Sale.Coins : Sale.Cash);
        bool isReduced = FormerPrice > 0;
        return new JsonObject
        {
            ["item_id"] = Id,
            ["item_name"] = Name,
            ["price"] = (int)Math.Ceiling(decimal.Parse(Price, CultureInfo.InvariantCulture)),
            ["discount_from"] = isOnSale ? FormerPrice : 0,
            ["increase_from"] = isOnSale ? FormerAmount : 0,
            ["real_amount"] = Amount,
            ["save_percentage"] = isReduced && !isOnSale ? 0 : SavedPercent,
            ["currency"] = Currency,
            ["is_coins"] = IsCoins,
            ["is_starter_pack"] = false,
            ["is_best_value"] = IsBestValue,
            ["is_most_popular"] = IsMostPopular,
        };
    }
}
