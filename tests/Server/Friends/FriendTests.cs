/*
 * Checks friend requests, friendships and blocks with two connected clients, ann and ben, against
 * a running server. The test framework creates a new instance of the class for each test, so
 * InitializeAsync gives each one a fresh server and two new accounts. A test sends requests from
 * one client and waits with Next for the message that one side or the other should get. Commands
 * passed to Server.Do move the date, create a friendship directly or cut a connection. FriendsOf
 * and Notifications read the resulting lists through separate queries, so a test can compare the
 * messages with what the server has stored.
 */
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public sealed class FriendTests : IAsyncLifetime
{
    ServerFixture fixture = null!;
    Client ann = null!, ben = null!;

    public async ValueTask InitializeAsync()
    {
        // Tuple elements are evaluated from left to right, so ann enters first and gets id 1001,
        // which one test below passes as her own id.
        fixture = await ServerFixture.Open();
        (ann, ben) = (await Client.Enter(fixture.Server, "ann"), await Client.Enter(fixture.Server, "ben"));
    }

    public async ValueTask DisposeAsync()
    {
        ann.Dispose();
        ben.Dispose();
        await fixture.DisposeAsync();
    }

    [Fact]
    public async Task An_accepted_friend_request_makes_both_players_friends()
    {
        await ann.Send(new AddFriendRequest(ben.Id));
        var request = await ben.Next<AddFriendResponse>();
        Assert.Equal((ann.Id, 25_000, 1), (request.RequesterUid, request.RequesterChips, request.RequesterLevel));
        // The second argument is the answer: 1 accepts and 0 rejects.
        await ben.Send(new AddFriendRespondRequest(ann.Id, 1));
        var friend = await ben.Next<NewFriendInfoResponse>();
        Assert.Equal((ann.Id, 1), (friend.uid, friend.isOnline));
        Assert.Equal(ben.Id, (await ann.Next<NewFriendInfoResponse>()).uid);
        Assert.Equal([$"{ben.Id}"], await FriendsOf(ann));
        Assert.Equal([$"{ann.Id}"], await FriendsOf(ben));
    }

    [Fact]
    public async Task Only_the_first_friendship_of_two_players_is_rewarded()
    {
        for (int i = 0; i < 2; i++)
        {
            await ann.Send(new AddFriendRequest(ben.Id));
            await ben.Next<AddFriendResponse>();
            await ben.Send(new AddFriendRespondRequest(ann.Id, 1));
            if (i == 0) await ben.Next<InGameNotificationResponse>();
            await ben.Send(new RemoveFriendRequest(ann.Id));
            // Reads whatever arrives up to the answer to the removal. A reward in the second
            // round, or a second one in the first round, would turn up here and fail the test.
            for (Response next; (next = await ben.Next<Response>()) is not RemoveFriendResponse;)
                Assert.IsNotType<InGameNotificationResponse>(next);
        }
    }

    [Fact]
    public async Task Two_players_who_request_each_other_become_friends()
    {
        await ann.Send(new AddFriendRequest(ben.Id));
        await ben.Next<AddFriendResponse>();
        // Ben sends a request of his own instead of an answer, and it counts as his consent.
        await ben.Send(new AddFriendRequest(ann.Id));
        Assert.Equal(ben.Id, (await ann.Next<NewFriendInfoResponse>()).uid);
    }

    [Fact]
    public async Task A_rejected_friend_request_can_be_repeated_the_next_day()
    {
        await ann.Send(new AddFriendRequest(ben.Id));
        await ben.Next<AddFriendResponse>();
        await ben.Send(new AddFriendRespondRequest(ann.Id, 0));
        // The two clients have separate connections, so without this wait ann's next request could
        // be handled before the rejection.
        await Settle(ben);
        await ann.Send(new AddFriendRequest(ben.Id));
        // A refusal goes back to the sender, whereas a request that is let through arrives at the
        // other player as the same message type.
        Assert.Equal((int)Refusal.Other, (await ann.Next<AddFriendResponse>()).error_code);
        fixture.Server.Do("days 1");
        await ann.Send(new AddFriendRequest(ben.Id));
        Assert.True((await ben.Next<AddFriendResponse>()).isSuccess());
    }

    [Fact]
    public async Task An_ended_friend_request_leaves_the_inbox()
    {
        // Ben never answers. The first request is seven days old when the second is sent, so the
        // single notification below must be the second one, and another seven days empty the
        // inbox.
        for (int i = 0; i < 2; i++)
        {
            await ann.Send(new AddFriendRequest(ben.Id));
            await ben.Next<AddFriendResponse>();
            if (i == 0) fixture.Server.Do("days 7");
        }
        Assert.Single(await Notifications(ben));
        fixture.Server.Do("days 7");
        Assert.Empty(await Notifications(ben));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-2)]
    [InlineData(7)]
    [InlineData(999_999)]
    [InlineData(1001)] // oneself
    public async Task Friend_requests_for_invalid_players_are_refused(long uid)
    {
        await ann.Send(new AddFriendRequest(uid));
        Assert.Equal((int)Refusal.Other, (await ann.Next<AddFriendResponse>()).error_code);
        await ann.Send(new BlockUserRequest(uid, 1));
        Assert.Equal((int)Refusal.Other, (await ann.Next<BlockUserResponse>()).error_code);
        await ann.Send(new RemoveFriendRequest(uid));
        Assert.Equal((int)Refusal.NoFriend, (await ann.Next<RemoveFriendResponse>()).error_code);
        // No refusal is awaited here; what counts is that accepting such a request creates no
        // friendship.
        await ann.Send(new AddFriendRespondRequest(uid, 1));
        Assert.Empty(await FriendsOf(ann));
    }

    [Fact]
    public async Task An_answer_without_a_request_is_refused()
    {
        await ben.Send(new AddFriendRespondRequest(ann.Id, 1));
        Assert.Equal((int)Refusal.Other, (await ben.Next<AddFriendResponse>()).error_code);
        Assert.Empty(await FriendsOf(ben));
    }

    [Fact]
    public async Task Blocking_a_player_ends_the_friendship()
    {
        fixture.Server.Do($"friends {ann.Id} {ben.Id}");
        await ann.Send(new BlockUserRequest(ben.Id, 1));
        var block = await ben.Next<BlockUserResponse>();
        Assert.Equal((ann.Id, ben.Id, 1), (block.blockerUID, block.blockeeUID, block.action));
        Assert.Equal(ann.Id, (await ben.Next<RemoveFriendResponse>()).uid);
        Assert.Equal(ben.Id, (await ann.Next<RemoveFriendResponse>()).uid);

        // The block also stops requests from the blocked player, not just those from the player
        // who set it.
        await ben.Send(new AddFriendRequest(ann.Id));
        Assert.Equal((int)Refusal.Other, (await ben.Next<AddFriendResponse>()).error_code);
        await ann.Send(new UserProfileRequest(ben.Id));
        Assert.Equal(0, (await ann.Next<UserProfileResponse>()).FriendAddStatus);

        // The block has to survive a restart. Both players connect again under their old names and
        // so return to the same accounts.
        await fixture.Restart();
        using var again = await Client.Enter(fixture.Server, "ben");
        await again.Send(new AddFriendRequest(ann.Id));
        Assert.Equal((int)Refusal.Other, (await again.Next<AddFriendResponse>()).error_code);
        using var blocker = await Client.Enter(fixture.Server, "ann");
        await blocker.Send(new BlockUserRequest(ben.Id, 0));
        // Ben is told that the block is lifted, and waiting for that ensures his request comes
        // after it.
        await again.Next<BlockUserResponse>();
        await again.Send(new AddFriendRequest(ann.Id));
        Assert.True((await blocker.Next<AddFriendResponse>()).isSuccess());
    }

    [Fact]
    public async Task Friends_see_where_a_friend_plays_until_the_connection_is_lost()
    {
        fixture.Server.Do($"friends {ann.Id} {ben.Id}");
        await ben.Send(new JoinRoomRequest(1));
        var notice = await ann.Next<OnlineFriendNotificationResponse>();
        Assert.Equal((ben.Id, true, true, 1), (notice.userId, notice.online, notice.inTable, notice.roomId));
        fixture.Server.Do($"reset {ben.Id}");
        Assert.False((await ann.Next<OnlineFriendNotificationResponse>()).online);
        await ann.Send(new OnlineFriendsStatusRequest());
        // Single also checks that ben is still in the list: losing the connection ends his play,
        // not the friendship.
        Assert.Equal(0, (await ann.Next<OnlineFriendsStatusResponse>()).friends!.Single().IsPlaying);
    }

    [Fact]
    public async Task All_but_thirty_friend_requests_a_minute_are_refused()
    {
        // Blocks and unblocks alternate, so each request is valid in itself and a refusal can come
        // only from the limit. Of 100 requests 30 succeed and 70 are refused, but all are
        // answered.
        for (int i = 0; i < 100; i++) await ann.Send(new BlockUserRequest(ben.Id, i % 2));
        // Its answer marks the end of the messages to be counted.
        await ann.Send(new OnlineFriendsStatusRequest());
        var answers = new List<Response>();
        for (Response next; (next = await ann.Next<Response>()) is not OnlineFriendsStatusResponse;)
            if (next is BlockUserResponse) answers.Add(next);
        Assert.Equal((30, 100), (answers.Count(answer => answer.isSuccess()), answers.Count));
    }

    /// <summary>
    /// The ids are text in this answer, which is why the tests compare them with formatted numbers.
    /// </summary>
    static async Task<string?[]> FriendsOf(Client client) =>
        [.. ((JsonArray)(await client.Call("data=installed_friends:1000,not_installed_friends:1000"))["installed_friends"]!).Select(row =>
            (string?)row!["uid"])];

    static async Task<JsonArray> Notifications(Client client) =>
        (await client.Call("data=message_box"))["message_box"]!["notifications"]!["data"]!.AsArray();

    // Returns when all requests before have been handled.
    static async Task Settle(Client client)
    {
        // Requests of one connection are answered in order, so this answer shows that the earlier
        // ones are done. It says nothing about requests from other clients.
        await client.Send(new OnlineFriendsStatusRequest());
        await client.Next<OnlineFriendsStatusResponse>();
    }
}
