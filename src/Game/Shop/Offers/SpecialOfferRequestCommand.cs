/*
 * Fetches special offers from the server, asks the billing library for their prices, and puts them
 * into the controller after a successful price query. RequestOfferAtTableCommand starts this by
 * signal. In SpecialOfferRequestCommand the steps run as Execute, OnAnswer and OnPrices, and the
 * offers field carries the server's list from the second step to the third.
 */
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class SpecialOfferResponse : IHttpApiResponse
{
    public PaymentProduct?[]? get_special_offer { get; set; }

    /// <summary>
    /// A null list and an empty one both count as no success. A list of nothing but null entries
    /// passes, and OnAnswer filters those out.
    /// </summary>
    public bool IsSuccess() => get_special_offer is { Length: > 0 };
}

/// <summary>Fetches the offers and their prices when the player joins a table, because they are shown after a lost game.</summary>
public sealed class RequestOfferAtTableCommand(GameModel game, UserModel userModel, SpecialOfferRequestSignal request) : Command
{
    public override void Execute()
    {
        if (!game.IsTreasureHunt && !game.IsPractice && !userModel.reconnectedWhilePlaying) request.Dispatch(false);
    }
}

public sealed class SpecialOfferRequestCommand(QuellinHttpClient http, HttpRequestManager requests, ProductModel products,
    IBillingLibraryHelper billing, SpecialOfferController controller, IKeltraLogger logger) : Command
{
    PaymentProduct[] offers = [];

    public override void Execute()
    {
        controller.ResetProducts();
        if (!controller.ShouldSendRequest()) return;
        http.Send<SpecialOfferResponse>(requests.CreateSpecialOfferRequest(), OnAnswer);
    }

    void OnAnswer(SpecialOfferResponse response)
    {
        logger.I("Request products from billing library.");
        offers = [.. response.get_special_offer!.OfType<PaymentProduct>()];
        // Must come before the query, because ProductModel attaches prices just to products that
        // it already knows.
        products.SetOfferProducts(offers);
        billing.StartQueryInventory(offers.Select(offer => offer.item_name), OnPrices);
    }

    void OnPrices(bool result, IReadOnlyList<BillingProduct> found)
    {
        // With offers a and b, a result of a alone passes, while a and c is ignored. An empty
        // result passes too and ends in the error branch.
        if (!found.All(product => offers.Any(offer => offer.item_name == product.Identifier))) return; // the response to another query
        billing.FinishQueryInventory(OnPrices);
        controller.ResetProducts(); // another response may have arrived meanwhile
        if (result && found.Count > 0)
        {
            logger.I("BillingLibrary inventory query is successful.");
            products.SetBillingProducts(found);
            controller.Products.AddRange(offers);
        }
        else logger.E("BillingLibrary query inventory failed. Or no product received.");
    }
}
