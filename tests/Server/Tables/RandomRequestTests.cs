/*
 * Puts the server under load from four simultaneous players who send random, often invalid
 * requests. Each of them visits ten times with the same device, sends 50 requests and disconnects
 * without leaving his table. Two further clients count the players in the classic rooms before and
 * after, to show that no seat stays occupied.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class RandomRequestTests
{
    /// <summary>Players send random requests and often disconnect. <see cref="ServerFixture"/> fails if the server logs an error.</summary>
    [Theory(Timeout = 60_000)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public async Task Random_requests_break_no_table_and_leave_none_behind(int seed)
    {
        await using var fixture = await ServerFixture.Open();
        using var witness = await Client.Enter(fixture.Server, "witness");
        int before = await CountClassicPlayers(witness);
        await Task.WhenAll(Enumerable.Range(0, 4).Select(async number =>
        {
            // Gives each player of each case his own sequence: seed 1 uses 10 to 13, seed 2 uses
            // 20 to 23.
            var random = new Random(10 * seed + number);
            for (var visits = 0; visits < 10; visits++)
            {
                using var client = await Client.Enter(fixture.Server, $"device {number}");
                for (var requests = 0; requests < 50; requests++) await client.Send(AnyRequest(random));
                // The server may refuse requests, but it must not close the connection because of
                // them.
                Assert.False(await client.HasEnded());
            }
        }));
        // Abandoned games need time to finish, so the count is repeated until it is back at its
        // first value. If that never happens, the theory's timeout cancels the token and ends the
        // loop.
        using var last = await Client.Enter(fixture.Server, "last");
        while (await CountClassicPlayers(last) > before) TestContext.Current.CancellationToken.ThrowIfCancellationRequested();
    }

    static async Task<int> CountClassicPlayers(Client client)
    {
        await client.Send(new LobbyUpdateRequest());
        var rooms = (await client.Next<LobbyUpdateResponse>()).Rooms!;
        return rooms.Where(room => room.roomType is RoomType.Classic).Sum(room => room.userCount);
    }

    static Request AnyRequest(Random random)
    {
        // Gives -2 to 9, so both valid and invalid values occur.
        int Small() => random.Next(-2, 10);
        // The numbers 19 to 23 fall through to the last case, which makes throwing a card the most
        // frequent request.
        return random.Next(24) switch
        {
            0 => new JoinRoomRequest(random.Next(20)),
            1 => new LeaveRoomRequest(),
            2 => new TableListRequest(),
            3 => new JoinTableRequest(random.Next(40), Small()),
            4 => new LeaveTableRequest(),
            5 => new PlayNowRequest((GameType)Small()),
            6 => new CreateTableRequest { betAmount = 1000 * Small(), gameType = (GameType)Small(), isSolo = Small(), isPrivate = Small(), isFastPlay = Small() },
            7 => new JoinFriendRequest(1000 + Small()),
            8 => new SitRequest(Small()),
            9 => new JoinPracticeRoomRequest(),
            10 => new ContinuePracticeRequest(),
            11 => new InformUserActiveRequest(),
            12 => new GameDataUpdateRequest(),
            13 => new MakeBidRequest(random.Next(-1, 2), Small(), Small()),
            14 => new ChooseTrumpRequest(Small()),
            15 => new ChooseRankRuleRequest(Small()),
            16 => new ChooseKittyRequest(random.Next(56), random.Next(2)),
            17 => new CompleteKittyRequest(),
            18 => new CheatRequest(random.Next(5)),
            _ => new ThrowCardRequest(random.Next(56), random.Next(1, 13)),
        };
    }
}
