/*
 * Sends 2000 random friend, block and invitation requests from four players and then examines the
 * accounts the server has saved. Friendships must be mutual and must not exist beside a block.
 * AnyRequest makes the requests, and Pairs turns the saved contact lists into pairs of ids that
 * can be compared. The seed fixes the sequence of requests, so a failing case can be run again.
 */
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class RandomFriendRequestTests
{
    const int Players = 4;

    /// <summary>Four players send random requests about each other, and sometimes disconnect.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public async Task Random_friend_requests_keep_friendships_mutual(int seed)
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        var random = new Random(seed);
        var clients = new Client[Players];
        // Entering one after another gives the players the ids 1001 to 1004, which AnyRequest and
        // the end of the test rely on.
        for (int i = 0; i < Players; i++) clients[i] = await Client.Enter(fixture.Server, $"device {i}", clock);
        for (int i = 0; i < 2000; i++)
        {
            int number = random.Next(Players);
            if (random.Next(50) == 0)
            {
                clients[number].Dispose();
                // The same device name leads back to the same account, so the ids stay valid.
                clients[number] = await Client.Enter(fixture.Server, $"device {number}", clock);
            }
            await clients[number].Send(AnyRequest(random));
            // On every 40th request, starting with the first, the connections are checked and a
            // day passes.
            if (i % 40 > 0) continue;
            foreach (var client in clients) Assert.False(await client.HasEnded());
            fixture.Server.Do("days 1"); // whoever was rejected may ask again
            await fixture.Pass(clock, 50);
        }
        // Lifts any block between the first two players in both directions, so that the friendship
        // made below leaves at least one pair to examine.
        await clients[0].Send(new BlockUserRequest(1002, 0));
        await clients[1].Send(new BlockUserRequest(1001, 0));
        foreach (var client in clients) Assert.False(await client.HasEnded()); // and both requests have been handled
        fixture.Server.Do("friends 1001 1002"); // the random requests may have ended their friendship
        foreach (var client in clients) client.Dispose();

        JsonArray accounts = [];
        await fixture.Restart(() =>
            accounts = JsonNode.Parse(File.ReadAllText(Path.Combine(fixture.Folder, "server.json")))!["Accounts"]!.DeepClone().AsArray());
        var friends = Pairs(accounts, "Friends");
        Assert.NotEmpty(friends);
        // If (1001, 1002) is stored, (1002, 1001) must be too.
        Assert.All(friends, pair => Assert.Contains((pair.Other, pair.One), friends));
        Assert.All(Pairs(accounts, "Blocked"), pair => Assert.DoesNotContain(pair, friends));
    }

    static HashSet<(long One, long Other)> Pairs(JsonArray accounts, string list) =>
        [.. from account in accounts from other in account!["Contacts"]![list]!.AsArray() select ((long)account["Id"]!, (long)other!)];

    static Request AnyRequest(Random random)
    {
        // One id in ten lies between -3 and 2, as the upper bound is excluded. The others are 1001
        // to 1004, which can be the sender's own.
        long uid = random.Next(10) == 0 ? random.NextInt64(-3, 3) : 1001 + random.Next(Players);
        // Four in twelve requests ask for friendship and three answer with -1 to 2, so invalid
        // answers occur too. For blocks, -1 to 3 divided by 3 gives 0 four times and 1 once, so
        // unblocking prevails.
        return random.Next(12) switch
        {
            < 4 => new AddFriendRequest(uid),
            < 7 => new AddFriendRespondRequest(uid, random.Next(-1, 3)),
            7 => new RemoveFriendRequest(uid),
            8 => new BlockUserRequest(uid, random.Next(-1, 4) / 3),
            9 => new JoinFriendRequest(uid),
            10 => new InviteUserRequest(uid),
            _ => new AcceptInvitationRequest(random.Next(20), 1),
        };
    }
}
