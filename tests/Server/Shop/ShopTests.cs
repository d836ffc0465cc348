/*
 * Checks what purchases cost, how long they last and who may make them, mostly by talking to a
 * running server. Those tests open a ServerFixture, enter a Client, send requests and read the
 * answers in order; some log in again to see what the server has kept. Where time matters, server
 * and clients share one Clock that the test moves. The last test steps through a Round without a
 * server.
 */
using Quellin.Protocol;
using static Quellin.Protocol.GetCashItemsInfoResponse;

namespace Quellin.Server.Tests;

public class ShopTests
{
    const int Day = 86_400;

    /// <summary>The response to a new player with 100 cash, and his cash afterwards.</summary>
    [Theory]
    [InlineData("emoji 2", 0, 60)]
    [InlineData("emoji 1", 0, 100)]
    [InlineData("emoji 3", 22, 100)]
    [InlineData("emoji 7", 18, 100)] // a colour
    [InlineData("emoji 0", 18, 100)]
    [InlineData("emoji -1", 18, 100)]
    [InlineData("emoji 2147483647", 18, 100)]
    [InlineData("color 7", 0, 60)]
    [InlineData("color 10", 0, 100)]
    [InlineData("color 6", 22, 100)]
    [InlineData("color 5", 18, 100)] // it is everybody's
    [InlineData("color 99", 18, 100)]
    [InlineData("cards 19", 0, 100)] // the first time
    [InlineData("cards 20", 0, 40)]
    [InlineData("cards 21", 22, 100)]
    [InlineData("cards 7", 18, 100)]
    public async Task Each_item_has_its_price(string wish, int error, int cash)
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        await client.Send(RequestFor(wish));
        Assert.Equal(error, (await client.Next<Response>()).error_code);
        // The cash comes from a new login and not from the answer to the purchase, so it is what
        // the server has kept. "emoji 2" takes 40 of the 100; a refused wish must take nothing.
        using var again = await client.ComeBack();
        Assert.Equal(cash, (await again.Next<LoginResponse>()).user!.Cash);
    }

    [Fact]
    public async Task Owned_items_cannot_be_bought_twice_but_remaining_cards_are_extended()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        // The ten requests go out as one block of bytes, and the server has to separate them. The
        // first pays 40 of 100 cash. The other nine must also answer 0 with 60 left, so nothing is
        // charged twice.
        await client.Send([.. Enumerable.Range(0, 10).SelectMany(_ => new BuyEmojiSetRequest(2).ConvertToByteArray())]);
        for (int i = 0; i < 10; i++) Assert.Equal((0, 60), Answer(await client.Next<BuyEmojiSetResponse>()));
        // Plan 20 costs the remaining 60, so the first request brings the cash to 0 and the second
        // gets 22. The third answer isn't read.
        await client.Send([.. Enumerable.Range(0, 3).SelectMany(_ => new BuyRemainingCardsRequest(20).ConvertToByteArray())]);
        var bought = await client.Next<BuyRemainingCardsResponse>();
        Assert.Equal((0, 0), (bought.error_code, bought.RemainingCash));
        Assert.Equal(22, (await client.Next<BuyRemainingCardsResponse>()).error_code);

        static (int, int) Answer(BuyEmojiSetResponse answer) => (answer.error_code, answer.RemainingCash);
    }

    [Fact]
    public async Task Items_expire_even_while_the_server_is_off()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using (var client = await Client.Enter(fixture.Server, clock: clock))
        {
            await client.Send(new BuyTableColorRequest(7));
            Assert.Equal(7 * Day, (await client.Next<BuyTableColorResponse>()).RemainingSeconds);
            await client.Send(new BuyRemainingCardsRequest(19));
            Assert.Equal(3 * Day, (await client.Next<BuyRemainingCardsResponse>()).RemainingSeconds);
            var catalogue = await client.Next<GetCashItemsInfoResponse>(); // sent without a request, because the plan has a price now
            Assert.False(catalogue.UserCashItems!.UserRemainingCards!.IsMainFree);
        }
        // The callback moves the clock during the restart. Afterwards the colour has 4 of its 7
        // days left, and the 3 days of the cards are used up exactly.
        await fixture.Restart(() => clock.Pass(3 * Day));
        Assert.Contains("\"Lent\":", File.ReadAllText(Path.Combine(fixture.Folder, "server.json"))); // under this name existing files have them
        using var later = await Client.Enter(fixture.Server, clock: clock);
        var own = await Owned(later);
        Assert.Equal([(7, 4 * Day)], own.UserTableColors!.Select(color => (color.Id, color.RemainingSeconds)));
        // Expired cards still count as bought once.
        Assert.Equal((0, true), (own.UserRemainingCards!.RemainingSeconds, own.UserHadBoughtRemainingCards));

        await later.Send(new SelectTableColorRequest(7));
        Assert.Equal(7, (await later.Next<SelectTableColorResponse>()).NewColorId);
        // This time passes while the server runs. After 3 + 4 days the colour's 7 are over: it
        // can't be selected, and the catalogue no longer lists it.
        await fixture.Pass(clock, 4 * Day);
        using var last = await Client.Enter(fixture.Server, clock: clock);
        await last.Send(new SelectTableColorRequest(7));
        Assert.Equal(110, (await last.Next<SelectTableColorResponse>()).error_code);
        Assert.Empty((await last.Next<GetCashItemsInfoResponse>()).UserCashItems!.UserTableColors!);
    }

    /// <summary>The inbox has two offers: Cats and Plum for 50 cash, and the remaining cards for 5,000 chips.</summary>
    [Theory]
    [InlineData(1, 1, "", 0, 25_000, 50)]
    [InlineData(2, 2, "", 0, 20_000, 100)]
    [InlineData(1, 2, "", 18, 25_000, 100)]
    [InlineData(1, 1, "cash 1001 49", 22, 25_000, 49)]
    [InlineData(2, 2, "chips 1001 4999", 1, 4_999, 100)]
    [InlineData(2, 2, "chips 1001 5499,table", 1, 5_499, 100)] // the bet of 500 is kept for the next game
    public async Task An_offer_in_a_message_can_be_bought_once(int message, long campaign, string before, int error, long chips, long cash)
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        using var client = await Client.Enter(fixture.Server, clock: clock);
        using var thief = await Client.Enter(fixture.Server, "other", clock);
        for (int i = 0; i < 2; i++) fixture.Server.Do($"mail {client.Id} buyfeatures");
        // Brings the player into the state of the case. With 5,499 chips and a bet of 500, only
        // 4,999 are free, one less than the price.
        foreach (string command in before.Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (command == "table") await client.Send(new JoinRoomRequest(1));
            else fixture.Server.Do(command);
        var rows = (await client.Call("data=message_box"))["message_box"]!["messages"]!["data"]!.AsArray();
        int id = int.Parse((string)rows.Single(row => (string)row!["campaign_id"]! == $"{message}")!["id"]!);

        // The thief tries while the offer is still unused. So his 18 is about whose message it is;
        // a used offer gives 17.
        await thief.Send(new BuyFeaturesRequest(campaign, id));
        Assert.Equal(18, (await thief.Next<BuyFeaturesResponse>()).error_code);
        await client.Send(new BuyFeaturesRequest(campaign, id));
        Assert.Equal(error, (await client.Next<BuyFeaturesResponse>()).error_code);
        // Only a success makes the second attempt fail with 17. After a failure the same error
        // comes again, so failing doesn't use up the offer.
        await client.Send(new BuyFeaturesRequest(campaign, id));
        Assert.Equal(error == 0 ? 17 : error, (await client.Next<BuyFeaturesResponse>()).error_code);
        using var again = await client.ComeBack();
        var user = (await again.Next<LoginResponse>()).user!;
        Assert.Equal((chips, cash), (user.chips, user.Cash));
    }

    [Theory]
    [InlineData(0, 0, 0, 54)]
    [InlineData(1, 0, 0, 48)] // the bidder knows what he has put away
    [InlineData(1, 5, 0, 28)]
    [InlineData(1, 5, 1, 34)]
    public void The_remaining_cards_do_not_reveal_who_holds_them(int putAway, int tricks, int seatBesideBidder, int count)
    {
        var round = new Round(Mode.Main, 1, 0, new(5));
        foreach (var step in round.Play())
        {
            // Stops before the pending decision is made: at the kitty, after the given number of
            // tricks or, by the next line, at the first card.
            if (step is KittyDecision && putAway == 0 || step is TrickTaken && round.TrickNumber == tricks) break;
            if (step is CardDecision && tricks == 0) break;
            (step as Decision)?.LetComputerChoose();
        }
        // The counts start from all 54 cards, without subtracting the player's own hand. The
        // bidder leaves out the 6 he has put away (48) and then five tricks of 4 cards (28). The
        // seat beside him doesn't know those 6, so it counts 34.
        var cards = round.StillOut((Math.Max(0, round.Bidder) + seatBesideBidder) % Table.Seats);
        Assert.Equal(count, cards.Length);
        Assert.Equal(cards.Order(), cards);
    }

    static Request RequestFor(string wish) => wish.Split(' ') switch
    {
        ["emoji", var id] => new BuyEmojiSetRequest(int.Parse(id)),
        ["color", var id] => new BuyTableColorRequest(int.Parse(id)),
        [_, var id] => new BuyRemainingCardsRequest(int.Parse(id)),
        _ => throw new ArgumentException(wish),
    };

    static async Task<UserCashItemsPrint> Owned(Client client)
    {
        await client.Send(new GetCashItemsInfoRequest());
        return (await client.Next<GetCashItemsInfoResponse>()).UserCashItems!;
    }
}
