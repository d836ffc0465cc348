using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The store of this computer: sells packages, keeps the orders, and books what was bought exactly once.</summary>
/// <param name="save">Writes everything to the disk. False if that fails.</param>
sealed class StoreDesk(Loop loop, SavedState state, Func<Task<bool>> save)
{
    const int NotForSale = 2, BadSignature = 1, TryLater = 5; // and all above it
    const int LongestPayload = 2_048, MostOrders = 20;

    readonly Dictionary<long, int> verdicts = [];

    /// <summary>Which packages have a former price or amount in the login response.</summary>
    public Sale Sale { get; set; } = Sale.Coins;

    public void Register(Routes routes, SpecialOffers offers)
    {
        routes.Http("store_prices", call => new JsonArray([.. ListPrices(call["ids"])]));
        routes.Http("store_buy", call => Buy(call.Person, call["product"], call["payload"], offers));
        routes.Http("store_pending", call => new JsonArray([.. call.Person.Account.Orders.Select(order => Describe(call.Person, order))]));
        routes.Http("store_consume", call => Consume(call.Person.Account, call["order"]));
        routes.Http("verify_android_payment", call => Verify(call.Person, call["purchase_token"], call["signature"]));
        routes.OnLogin((_, login) => AddProducts(login));
        routes.TestCommand("verdict", words => verdicts[words.Person(0).Account.Id] = words.Number(1));
        routes.TestCommand("sale", words => Sale = Enum.Parse<Sale>(words.Word(0), ignoreCase: true));
    }

    void AddProducts(JsonObject login)
    {
        var products = StoreProduct.All.Where(product => !product.IsOffer);
        login["user"]!["payment_items"] = new JsonArray([.. products.Select(product => product.Describe(Sale))]);
        login["server"]!["check_blacklist"] = true;
    }

    static IEnumerable<JsonNode> ListPrices(string ids) =>
        from id in ids.Split(',')
        let product = StoreProduct.Find(id)
        where product is not null
        select new JsonObject { ["id"] = id, ["currency"] = StoreProduct.Currency, ["price"] = product.Price };

    // An order must not be lost after the player has been told about it, so the response waits for the disk.
    async Task<JsonNode?> Buy(Person person, string name, string payload, SpecialOffers offers)
    {
        var account = person.Account;
        var order = account.Orders.Find(order => order.Product == name && !order.IsSettled);
        bool isNew = order is null;
        if (order is null)
        {
            bool isForSale = StoreProduct.Find(name) is { } product && (!product.IsOffer || offers.WasMade(person, name));
            bool isRefused = payload.Length > LongestPayload || account.Orders.Count >= MostOrders || account.IsBanned(BanType.purchase);
            if (!isForSale || isRefused) return new JsonObject { ["error"] = NotForSale };
            order = new() { Product = name, Payload = payload };
            account.Orders.Add(order);
        }
        var answer = new JsonObject { ["order"] = Describe(person, order) };
        if (await save()) return answer;
        if (isNew) loop.Post(() => account.Orders.Remove(order));
        throw new IOException("An order could not be saved.");
    }

    JsonObject Describe(Person person, StoreOrder order) => order.Describe(person.Account.Id, state.ReceiptKey);

    // After a power cut the game may consume an order that the server hasn't credited yet.
    static bool Consume(Account account, string id)
    {
        account.Orders.RemoveAll(order => $"{order.Id}" == id && order.IsSettled);
        return true;
    }

    JsonObject Verify(Person person, string receipt, string signature)
    {
        if (!Secrets.AreEqual(Secrets.Sign(state.ReceiptKey, receipt), signature)) return Answer(error: BadSignature);
        var parts = JsonNode.Parse(receipt)!;
        if ((string?)parts["userId"] != $"{person.Account.Id}") return Answer(error: BadSignature);
        var order = person.Account.Orders.Find(order => $"{order.Id}" == (string?)parts["orderId"]);
        if (order is null or { IsSettled: true }) return Answer(isRepeated: true);
        if (verdicts.Remove(person.Account.Id, out int verdict))
        {
            order.IsSettled = verdict < TryLater;
            return Answer(error: verdict);
        }
        Credit(person, order);
        return Answer(isCompleted: true);
    }

    static void Credit(Person person, StoreOrder order)
    {
        var product = StoreProduct.Find(order.Product)!;
        if (product.IsCoins) person.Account.Chips += product.Amount;
        else person.Account.Cash += product.Amount;
        ShopMessages.AddExtras(person, product.Name);
        order.IsSettled = true;
        person.TellBalance();
    }

    static JsonObject Answer(bool isCompleted = false, bool isRepeated = false, int error = 0) =>
        new() { ["already_validated"] = isRepeated, ["completed"] = isCompleted, ["error"] = error };
}
