/*
 * Sends random purchases and table actions from players with little money and checks that neither
 * chips nor cash falls below zero. In each round the players send their requests, the clock moves
 * on so that games can progress, and then the accounts are read directly from the server. The seed
 * is fixed, so the draws repeat from run to run.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class RandomSpendingTests
{
    const int Players = 3, Rounds = 100;

    /// <summary>Players who can hardly pay their next bet buy whatever they can, while their games begin, end and are left.</summary>
    [Fact]
    public async Task Random_purchases_never_make_a_balance_negative()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        var random = new Random(3);
        var clients = new Client[Players];
        for (int i = 0; i < Players; i++) clients[i] = await Client.Enter(fixture.Server, $"device {i}", clock);
        fixture.Server.Do("limit 3");
        for (int round = 0; round < Rounds; round++)
        {
            foreach (var client in clients)
            {
                bool isPlaying = fixture.Server.TableOf(client.Id)?.IsInGame == true;
                // A player without a table counts as not playing, since null is not true. Chips
                // are set to 5,000, 5,500 or 6,000, and never during a game, where that would
                // overwrite the result of bets and purchases.
                if (!isPlaying && random.Next(4) == 0) fixture.Server.Do($"chips {client.Id} {random.Next(10, 13) * 500}");
                if (random.Next(4) == 0) fixture.Server.Do($"mail {client.Id} buyfeatures");
                for (int i = 0; i < 5; i++) await client.Send(AnyPurchase(random));
            }
            foreach (var client in clients) Assert.False(await client.HasEnded());
            await fixture.Pass(clock, random.Next(1, 10));
            foreach (var client in clients)
            {
                // Checking after each round catches a debt that a later win or refill would hide,
                // and the message names the round.
                var (chips, cash, _) = fixture.Server.AccountOf(client.Id);
                Assert.True(chips >= 0 && cash >= 0, $"round {round}: {client.Id} has {chips} chips and {cash} cash");
            }
        }
        foreach (var client in clients) client.Dispose();
    }

    /// <summary>
    /// Draws 0 to 8 have one request each, and 9 to 11 share the last, so features make up a
    /// quarter. Nothing checks whether a request suits the player's situation.
    /// </summary>
    static Request AnyPurchase(Random random) => random.Next(12) switch
    {
        0 => new JoinRoomRequest(random.Next(1, 3)),
        1 => new LeaveRoomRequest(),
        2 => new JoinTreasureHuntRequest(),
        3 => new JoinStepRequest(1),
        4 => new ReadyToPlayRequest(),
        5 => new BuyLivesRequest(random.Next(3)),
        6 => new SendGiftRequest(random.Next(1, 13), random.Next(4)),
        7 => new BuyRemainingCardsRequest(random.Next(19, 22)),
        8 => new BuyEmojiSetRequest(random.Next(1, 5)),
        _ => new BuyFeaturesRequest(2, random.Next(1, 130)),
    };
}
