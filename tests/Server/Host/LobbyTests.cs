/*
 * Checks the lobby: the bytes of its answers, its list of rooms, who may join which room, and the
 * computer players at the tables. Most tests enter with a client, set the conditions with
 * Server.Do and read the answers from the socket. Only the choice of a room for immediate play is
 * tested without a server, by calling Room.For.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class LobbyTests
{
    /// <summary>Requests that a client sends after signing in. Each must get a response.</summary>
    [Theory]
    [InlineData("9101", "920100")]
    [InlineData("932B00C0", "932B009800 00000000000000")]
    [InlineData("9123", "93230090")]
    [InlineData("911E", "941E009090")]
    [InlineData("93200107", "920613")]
    [InlineData("93 4D 01 01", "924D12")]
    [InlineData("920363", "920302")]
    [InlineData("9105", "920502")]
    public async Task Each_request_in_the_lobby_gets_its_response(string request, string answer)
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        // The spaces only group the digits for the reader; FromHexString would throw on them.
        await client.Send(Convert.FromHexString(request.Replace(" ", "")));
        // Enter has already read what the login sent, so the next message must be the answer
        // itself.
        Assert.Equal(answer.Replace(" ", ""), Convert.ToHexString((await client.NextBytes())!));
    }

    [Fact]
    public async Task A_player_can_join_and_leave_a_room()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        await client.Send(new LobbyUpdateRequest());
        var rooms = (await client.Next<LobbyUpdateResponse>()).Rooms!;
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 15], rooms.Select(room => room.roomID));
        // The sum runs over all rooms of one type, so a single room may be empty.
        Assert.All(rooms.GroupBy(room => room.roomType), kind => Assert.True(kind.Sum(room => room.userCount) > 0, $"{kind.Key} looks deserted."));
        await client.Send(new JoinRoomRequest(15));
        Assert.Equal([0x94, 3, 0, 3, 15], await client.NextBytes());
        await client.Send(new TableListRequest());
        Assert.True((await client.Next<TableListResponse>()).isSuccess());
        await client.Send(new LeaveRoomRequest());
        Assert.Equal([0x94, 4, 0, 0xCD, 0x61, 0xA8, 0], await client.NextBytes());
    }

    /// <summary>
    /// {0} becomes the id of the client. A new player lacks what room 7 asks for, so that case
    /// needs no command. Too few chips give refusal 1 in both room 6 and room 1, while the two
    /// kinds of ban have refusals of their own. Room 15 would let a new player in, so its 19 comes
    /// from the refuse command.
    /// </summary>
    [Theory]
    [InlineData("", 7, 3)]
    [InlineData("chips {0} 999", 6, 1)]
    [InlineData("ban {0} solo 5", 6, 36)]
    [InlineData("ban {0} partnership 5", 1, 35)]
    [InlineData("chips {0} 499", 1, 1)]
    [InlineData("refuse 3 19", 15, 19)]
    public async Task A_room_refuses_players_who_are_not_allowed_to_play_there(string before, int room, byte refusal)
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        if (before != "") fixture.Server.Do(string.Format(before, client.Id));
        await client.Send(new JoinRoomRequest(room));
        byte[]? answer;
        // A command such as chips or ban can cause messages of its own, so everything is skipped
        // until the answer to the join, which has 3 as its second element.
        do answer = await client.NextBytes(); while (answer is not [_, 3, ..]);
        Assert.Equal([0x92, 3, refusal], answer);
    }

    /// <summary>
    /// With 39,999 chips, level 9 bets a quarter, 9,999, and gets room 2; level 10 bets half,
    /// 19,999, and gets room 3. With only 150 chips the choice is still a room, the first.
    /// </summary>
    [Theory]
    [InlineData(GameType.Quellin, 25_000, 1, 2)]
    [InlineData(GameType.Quellin, 39_999, 9, 2)]
    [InlineData(GameType.Quellin, 39_999, 10, 3)]
    [InlineData(GameType.Quellin, 150, 1, 1)]
    [InlineData(GameType.Quellin, 500_000, 10, 5)]
    [InlineData(GameType.None, 5_000, 10, 2)]
    [InlineData(GameType.Tamble, 500_000, 10, 15)]
    public void Play_now_bets_a_quarter_of_the_chips_and_later_half(GameType game, long chips, int level, int room) =>
        Assert.Equal(room, Room.For(game, chips, level).Id);

    [Fact]
    public async Task No_computer_player_waits_at_two_tables()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        // A new player is refused room 7, so the level has to rise before the loop can join it.
        fixture.Server.Do($"level {client.Id} 5");
        var waiting = new List<long>();
        foreach (int room in new[] { 6, 7, 15 })
        {
            await client.Send(new JoinRoomRequest(room));
            await client.Send(new TableListRequest());
            var tables = (await client.Next<TableListResponse>()).tables!;
            waiting.AddRange(tables.SelectMany(table => table!.Players!).Select(player => player!.UserId).Where(id => id != 0));
        }
        // Someone waiting at two tables would be listed twice, and Distinct would leave fewer than
        // 18. Id 0 is left out above, as it would count as one more player.
        Assert.Equal(18, waiting.Distinct().Count());
    }

    [Fact]
    public async Task A_ban_closes_rooms_until_it_expires()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var client = await Client.Enter(fixture.Server, clock: clock);
        fixture.Server.Do($"ban {client.Id} partnership 1");
        var notice = await client.Next<BanNotificationResponse>();
        Assert.Equal((BanType.partnership, true, 1), (notice.banType, notice.isBanned, notice.banHours));
        // Room 7 refuses a new player even without a ban.
        Assert.Equal("1 2 3 4 5 7", string.Join(' ', (await client.Next<ForbiddenRoomsUpdateResponse>()).ForbiddenRooms!));

        // One hour is 3600 seconds, and one more puts the clock past the end of the ban. A
        // connection silent for so long is closed, hence the new client.
        await fixture.Pass(clock, 3601);
        using var later = await Client.Enter(fixture.Server, clock: clock);
        await later.Send(new JoinRoomRequest(15));
        Assert.True((await later.Next<JoinRoomResponse>()).isSuccess());
    }
}
