/*
 * Runs a server in a fixture and plays a client against it, to check what gifts cost, when they
 * are refused, which of them last and whether their pictures can be loaded. Each test opens a
 * fixture of its own. Two tests seat the player through Enter, which returns once the game has
 * asked a question. The test of the next bet joins by itself, because it needs the time before the
 * bet is paid.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class GiftTests
{
    /// <summary>
    /// By the figures in the tests, a coffee costs 100 chips, a rose 500 and a horseshoe 5,000.
    /// </summary>
    const int Coffee = 1, Rose = 5, Horseshoe = 10, Dice = 11;

    /// <summary>A player with 25,000 chips sends these gifts during a game with a bet of 500. The result is that of the last one.</summary>
    [Theory]
    [InlineData(0, 24_000, "2:5")]
    [InlineData(0, 24_400, "0:1")]
    [InlineData(0, 4_500, "1:12")]
    [InlineData(1, 24_500, "1:8")]
    [InlineData(2, 24_500, "1:0")]
    [InlineData(2, 24_500, "1:99")]
    [InlineData(2, 24_500, "1:-1")]
    [InlineData(2, 24_500, "-1:1")]
    [InlineData(2, 24_500, "4:1")]
    [InlineData(0, 23_900, "1:5 1:1")] // an ordinary gift gives way to any other
    [InlineData(2, 19_500, "1:10 1:5")] // a permanent one only to a dearer one
    [InlineData(2, 19_500, "1:10 1:10")]
    [InlineData(0, 7_500, "1:10 1:7")]
    [InlineData(0, 19_400, "0:10 0:1")] // the own seat takes everything
    [InlineData(2, 24_000, "0:1 1:1 2:1 3:1 0:1 0:1")] // too many at once
    public async Task Sending_a_gift_costs_its_price_or_is_refused(int error, long left, string gifts)
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Enter(fixture);
        var answer = new SendGiftResponse();
        foreach (string gift in gifts.Split(' '))
        {
            int[] parts = [.. gift.Split(':').Select(int.Parse)];
            // The first number counts seats from the player's own: from seat 3, an offset of 2
            // gives (3 + 2) % 4 = 1. Numbers outside 0 to 3 are sent unchanged, to try seats that
            // don't exist.
            int receiver = parts[0] is >= 0 and < 4 ? (player.Seat + parts[0]) % 4 : parts[0];
            answer = await player.Ask<SendGiftResponse>(new SendGiftRequest(parts[1], receiver));
        }
        Assert.Equal(error, answer.error_code);
        if (error == 0) Assert.Equal((left, player.Seat), (answer.Chips, answer.Sender));
        var (table, _) = fixture.Server.TableOf(player.Id)!.ShowTo(player.Id);
        // This is also checked after a refusal, which must cost nothing. Of six coffees five are
        // paid, and 24,500 - 500 leaves 24,000.
        Assert.Equal(left, table.players![player.Seat]!.chips);
    }

    [Fact]
    public async Task A_gift_cannot_be_paid_with_the_next_bet()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Speed = 1, Time = clock });
        using var player = await Player.Enter(fixture, time: clock);
        fixture.Server.Do($"chips {player.Id} 1000");
        await player.Send(new JoinRoomRequest(1));
        await player.Receive<JoinTableResponse>();
        Assert.Equal(1, (await player.Ask<SendGiftResponse>(new SendGiftRequest(Dice, player.Seat))).error_code);
        // The bet of 500 is still to be paid, so only 500 of the 1,000 chips can be spent. The
        // rose takes exactly that, and then even a coffee is refused.
        Assert.Equal(500, (await player.Ask<SendGiftResponse>(new SendGiftRequest(Rose, player.Seat))).Chips);
        Assert.Equal(1, (await player.Ask<SendGiftResponse>(new SendGiftRequest(Coffee, player.Seat))).error_code);
    }

    [Fact]
    public async Task Only_a_permanent_gift_moves_to_the_next_table()
    {
        await using var fixture = await ServerFixture.Open();
        using (var player = await Enter(fixture))
        {
            await player.Ask<SendGiftResponse>(new SendGiftRequest(Horseshoe, player.Seat));
            // The coffee is bought last, yet the horseshoe must be the one on show after the
            // restart.
            await player.Ask<SendGiftResponse>(new SendGiftRequest(Coffee, player.Seat));
        }
        await fixture.Restart();
        using var later = await Enter(fixture);
        var (table, game) = fixture.Server.TableOf(later.Id)!.ShowTo(later.Id);
        Assert.Equal((Horseshoe, later.Id), (table.gifts![later.Seat], table.giftBuyers![later.Seat]));
        Assert.Equal(Horseshoe, game!.gifts![later.Seat]);
    }

    [Fact]
    public async Task Each_gift_of_the_catalogue_has_its_picture()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        var catalogue = (await client.Call("data=gifts"))["gifts"]!;
        Assert.EndsWith(new Uri(fixture.Server.HttpBase).Port.ToString(), (string)catalogue["version"]!);
        using var http = new HttpClient();
        foreach (var gift in catalogue["gifts"]!.AsArray())
        {
            byte[] picture = await http.GetByteArrayAsync($"{catalogue["image_host"]}/gift_{gift!["id"]}_200_{gift["version"]}.png");
            // A PNG has its width at byte 16 and its height at byte 20, high byte first. The lower
            // two bytes of each are enough up to 65,535; a width of 600 is read as 2 << 8 | 88.
            var size = (Width: picture[18] << 8 | picture[19], Height: picture[22] << 8 | picture[23]);
            Assert.Equal((200 * (int)gift["total_column"]!, 200 * (int)gift["total_row"]!), size);
        }
        Assert.Equal(System.Net.HttpStatusCode.NotFound, (await http.GetAsync($"{catalogue["image_host"]}/0.jpg")).StatusCode);
    }

    static async Task<Player> Enter(ServerFixture fixture)
    {
        var player = await Player.Enter(fixture);
        await player.Send(new JoinRoomRequest(1));
        // By the time of the first question the bet is paid, so 24,500 of the 25,000 chips are
        // left.
        await player.ReceiveQuestion();
        return player;
    }
}
