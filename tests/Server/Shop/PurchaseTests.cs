/*
 * Tests how the shop sells, confirms and credits products, and how videos are rewarded. A purchase
 * runs in steps: store_buy returns an order with a signed receipt, verify_android_payment credits
 * it, and store_consume takes it off the pending list. Each test opens a server of its own and
 * drives these steps through the helpers at the end. Balance comes last in a test because it logs
 * the player in again to read chips and cash.
 */
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class PurchaseTests
{
    [Theory]
    [InlineData("coins_2", "", 80_000, 100)]
    [InlineData("cash_1", "", 25_000, 150)]
    [InlineData("coins_2", "mail 1001 buynow", 85_000, 120)] // the message's extras
    public async Task A_purchase_is_credited_once_however_often_its_receipt_comes(string product, string before, long chips, long cash)
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        if (before != "") fixture.Server.Do(before);
        var order = (await Buy(client, product))["order"]!;
        Assert.Equal((product, "{}"), ((string)order["product"]!, (string)order["payload"]!));
        Assert.Equal($"{order}", $"{(await Buy(client, product))["order"]}"); // what is paid but not credited isn't sold again

        string verify = VerifyCall(order);
        // Twenty copies of the same receipt are sent at once, so they can overlap on the server.
        // One completes the purchase and the other nineteen learn that it was already validated.
        var answers = await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => client.Call(verify)));
        Assert.Single(answers, answer => (bool)answer["verify_android_payment"]!["completed"]!);
        Assert.Equal(19, answers.Count(answer => (bool)answer["verify_android_payment"]!["already_validated"]!));
        await client.Call($"action=store_consume&order={order["id"]}");
        Assert.Empty((await client.Call("action=store_pending"))["store_pending"]!.AsArray());
        // The receipt is still recognised after the order was consumed. If consuming made the
        // server forget it, the same receipt could be credited again.
        Assert.True((bool)(await client.Call(verify))["verify_android_payment"]!["already_validated"]!);
        Assert.Equal((chips, cash), await Balance(client));
        Assert.DoesNotContain("buy_item", $"{await client.Call("data=message_box")}"); // its promise is kept
    }

    [Fact]
    public async Task A_receipt_is_valid_only_for_its_buyer_and_unchanged()
    {
        await using var fixture = await ServerFixture.Open();
        await using var otherHouse = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        using var thief = await Client.Enter(fixture.Server, "other");
        // The stranger is the first player on a second server, as the client is on the first, so
        // the receipt has to be tied to more than the player's place in line.
        using var stranger = await Client.Enter(otherHouse.Server);
        var order = (await Buy(client, "coins_1"))["order"]!.DeepClone();
        string receipt = (string)order["purchase_token"]!;
        Assert.Equal(1, await Error(thief, order));
        Assert.Equal(1, await Error(stranger, order));
        // The receipt holds the product's name in readable form, and this swaps it for another. If
        // the name weren't there, Replace would change nothing, the genuine receipt would be
        // accepted and the next check would fail.
        order["purchase_token"] = receipt.Replace("coins_1", "coins_5");
        Assert.Equal(1, await Error(client, order));
        // The genuine receipt is restored first, so that the empty signature is the one thing
        // wrong with the order.
        order["purchase_token"] = receipt;
        order["signature"] = "";
        Assert.Equal(1, await Error(client, order));
        await thief.Call($"action=store_consume&order={order["id"]}");
        // Neither the refused receipts nor the other player's store_consume touched the order: it
        // is still pending, and the balance is the starting one.
        Assert.Single((await client.Call("action=store_pending"))["store_pending"]!.AsArray());
        Assert.Equal((25_000, 100), await Balance(client));
    }

    [Theory]
    [InlineData("coins_9", "", "{}")]
    [InlineData("offer_1", "", "{}")] // nobody has offered it
    [InlineData("coins_1", "ban 1001 purchase 1", "{}")]
    [InlineData("coins_1", "", null)] // a payload that is too long
    public async Task The_store_refuses_invalid_orders(string product, string before, string? payload)
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        if (before != "") fixture.Server.Do(before);
        // A null payload stands for 2,100 letters, which an attribute can't build because its
        // arguments must be constants.
        Assert.Equal(2, (int)(await Buy(client, product, payload ?? new string('x', 2_100)))["error"]!);
        // The other rows end here. For offer_1 the refusal holds until the player has been given
        // the offer; after that the same product can be ordered.
        if (product != "offer_1") return;
        Assert.Single((await client.Call("data=get_special_offer"))["get_special_offer"]!.AsArray());
        await client.SignIn(); // again, because a new day has begun
        Assert.NotNull((await Buy(client, product))["order"]);
    }

    [Fact]
    public async Task A_paid_order_is_saved_before_it_is_confirmed()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        var order = (await Buy(client, "coins_1"))["order"]!;
        // The file is read as soon as the order has come back, with no wait, so the order must be
        // on disk before the answer goes out.
        Assert.Contains((string)order["id"]!, File.ReadAllText(Path.Combine(fixture.Folder, "server.json")));

        // A folder with this name makes it impossible to create a file there, so saving fails. The
        // purchase then has to fail as well, instead of confirming an order that isn't stored.
        Directory.CreateDirectory(Path.Combine(fixture.Folder, "server.json.new")); // nothing can be written any more
        await Assert.ThrowsAsync<HttpRequestException>(() => Buy(client, "coins_5"));
        Directory.Delete(Path.Combine(fixture.Folder, "server.json.new"));
        // The list holds the first order alone; the one that couldn't be saved left nothing
        // behind.
        Assert.Single((await client.Call("action=store_pending"))["store_pending"]!.AsArray());
        // The failed write was provoked, so its error is cleared before the fixture is disposed.
        fixture.Errors.Clear();
    }

    [Fact]
    public async Task A_video_pays_once_and_only_if_it_was_watched()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var client = await Client.Enter(fixture.Server, clock: clock);
        Assert.Equal("", await StartVideo("rewarded_unknown"));
        for (int view = 0; view < 5; view++)
        {
            // Starting again replaces the earlier ticket: after the wait, old is refused and
            // ticket is accepted.
            string old = await StartVideo("rewarded_specialrooms"), ticket = await StartVideo("rewarded_specialrooms");
            Assert.False(await EndVideo(ticket)); // too early
            await fixture.Pass(clock, 14);
            Assert.False(await EndVideo(old));
            Assert.True(await EndVideo(ticket));
            // Ending the same view again succeeds but adds nothing. Five views bring 1,500 chips,
            // 300 each, which gives the 26,500 below; paying twice would give 28,000.
            Assert.True(await EndVideo(ticket));
        }
        // After five rewarded views no further ticket is given out, and an empty string says so,
        // as it does for an unknown place.
        Assert.Equal("", await StartVideo("rewarded_specialrooms"));
        Assert.Equal((26_500, 100), await Balance(client));

        async Task<string> StartVideo(string place) => (string)(await client.Call($"action=video_start&sid={client.Id}|{place}"))["video_start"]!["ticket"]!;
        async Task<bool> EndVideo(string ticket) => (bool)(await client.Call($"action=video_end&ticket={ticket}"))["video_end"]!;
    }

    static async Task<JsonNode> Buy(Client client, string product, string payload = "{}") =>
        (await client.Call($"action=store_buy&product={product}&payload={Uri.EscapeDataString(payload)}"))["store_buy"]!;

    static string VerifyCall(JsonNode order) =>
        $"action=verify_android_payment&purchase_token={Uri.EscapeDataString((string)order["purchase_token"]!)}&signature={order["signature"]}";

    static async Task<int> Error(Client client, JsonNode order) => (int)(await client.Call(VerifyCall(order)))["verify_android_payment"]!["error"]!;

    static async Task<(long, long)> Balance(Client client)
    {
        // The client returned by ComeBack is a second one, so it is disposed here, while the
        // caller keeps its own.
        using var again = await client.ComeBack();
        var user = (await again.Next<LoginResponse>()).user!;
        return (user.chips, user.Cash);
    }
}
