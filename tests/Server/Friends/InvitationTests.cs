/*
 * Checks who can be invited to a table, who is listed for it and who gets the seat, and also
 * covers game statistics, shared texts and reports about players. InitializeAsync brings host and
 * guest past the time in which invitations are not shown, then lets the host open a private table
 * with a bet of 2500, whose id is kept in the field table. The server takes its time from the
 * field clock, which the tests move with fixture.Pass. In the tests, Ask sends a request and
 * returns the awaited answer, while Receive waits for a message that somebody else may have
 * caused.
 */
using System.Text;
using Quellin.Protocol;

namespace Quellin.Server.Tests;

/// <summary>A host at a private table of the VIP room, and a guest who could come.</summary>
public sealed class InvitationTests : IAsyncLifetime
{
    readonly Clock clock = new();
    ServerFixture fixture = null!;
    Player host = null!, guest = null!;
    long table;

    public async ValueTask InitializeAsync()
    {
        fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        (host, guest) = (await Player.Enter(fixture, "host", clock, clock), await Player.Enter(fixture, "guest", clock, clock));
        // Two steps of 50 s with a message in between make 100 s, which is past the 90 s mentioned
        // below.
        await fixture.Pass(clock, 50);
        // Level 9 also qualifies the guest for this table; at level 1 he is neither listed nor
        // invited, as a test below shows.
        foreach (long id in new[] { host.Id, guest.Id }) fixture.Server.Do($"level {id} 9"); // a message to each, so that the server keeps the connections
        await fixture.Pass(clock, 50); // the client shows no invitation in the first 90 s
        await host.Send(new JoinRoomRequest(7));
        await host.Send(new CreateTableRequest { gameType = GameType.Quellin, betAmount = 2500, isPrivate = 1 });
        // The server chooses the id, so it has to be read from the answer. The room number 7 is
        // needed again whenever an invitation is accepted.
        table = (await host.Receive<JoinTableResponse>()).tableID;
    }

    public async ValueTask DisposeAsync()
    {
        host.Dispose();
        guest.Dispose();
        await fixture.DisposeAsync();
    }

    [Fact]
    public async Task Only_the_invited_player_can_take_the_seat()
    {
        // Neither the plain way in nor an acceptance without an invitation opens the table, even
        // for somebody who is listed as a possible guest.
        Assert.Equal((int)Refusal.TableClosed, (await guest.Ask<JoinTableResponse>(new JoinTableRequest(table, 1))).error_code);
        Assert.Equal((int)Refusal.TableClosed, (await guest.Ask<JoinTableResponse>(new AcceptInvitationRequest(table, 7))).error_code);
        Assert.Contains(guest.Id,
            (await host.Ask<InviteListResponse>(new InviteListRequest())).NonFriends!.Select(person => person!.UserId));
        await host.Send(new InviteUserRequest(guest.Id));
        var invitation = await guest.Receive<InviteUserResponse>();
        Assert.Equal((host.Id, table, 2500, true),
            (invitation.User.UserId, invitation.tableID, invitation.betAmount, invitation.isPrivate));
        Assert.Equal(table, (await guest.Ask<JoinTableResponse>(new AcceptInvitationRequest(table, 7))).tableID);
    }

    [Fact]
    public async Task A_private_table_does_not_wait_for_somebody_who_was_not_invited()
    {
        // 80 steps of half a second make 40 s, after which the game is running although nobody was
        // invited.
        for (double time = 0; time < 40; time += 0.5) await fixture.Pass(clock, 0.5);
        Assert.True(fixture.Server.TableOf(host.Id)!.IsInGame);
    }

    [Fact]
    public async Task A_private_table_keeps_a_seat_for_a_friend_who_is_invited_late()
    {
        fixture.Server.Do($"friends {host.Id} {guest.Id}");
        // 90 steps make 45 s, longer than the 40 s after which the table in the previous test is
        // playing. The friendship is what differs in the preparation, and the seat is still free
        // for the guest.
        for (double time = 0; time < 45; time += 0.5) await fixture.Pass(clock, 0.5);
        await host.Send(new InviteUserRequest(guest.Id));
        await guest.Receive<InviteUserResponse>();
        Assert.Equal(table, (await guest.Ask<JoinTableResponse>(new AcceptInvitationRequest(table, 7))).tableID);
    }

    /// <summary>
    /// In these commands {0} is the host and {1} the guest; string.Format ignores an argument that
    /// is not used. The two kinds of ban are told apart by their error codes.
    /// </summary>
    [Theory]
    [InlineData("ban {1} friend 1", 39)]
    [InlineData("ban {1} ip 1", 40)]
    public async Task The_host_sees_that_an_invited_player_is_banned(string command, int reason)
    {
        fixture.Server.Do(string.Format(command, host.Id, guest.Id));
        Assert.Equal(reason, (await host.Ask<UserBanErrorResponse>(new InviteUserRequest(guest.Id))).error_code);
    }

    /// <summary>
    /// The guest's level is too low, his 2000 chips do not cover the bet of 2500, or a ban on one
    /// of the two stands in the way.
    /// </summary>
    [Theory]
    [InlineData("level {1} 1")]
    [InlineData("chips {1} 2000")]
    [InlineData("ban {1} partnership 1")]
    [InlineData("ban {0} friend 1")]
    public async Task A_player_who_cannot_join_is_neither_listed_nor_invited(string command)
    {
        fixture.Server.Do(string.Format(command, host.Id, guest.Id));
        var list = await host.Ask<InviteListResponse>(new InviteListRequest());
        Assert.Equal(6, list.NonFriends!.Length); // computer players
        await host.Send(new InviteUserRequest(guest.Id));
        // The host's answer shows that his invitation has been handled, and the guest's answer
        // that anything sent to him before has arrived. Only after both does a missing invitation
        // prove something.
        await host.Ask<OnlineFriendsStatusResponse>(new OnlineFriendsStatusRequest());
        await guest.Ask<OnlineFriendsStatusResponse>(new OnlineFriendsStatusRequest());
        Assert.DoesNotContain(guest.Received, message => message is InviteUserResponse);
    }

    [Fact]
    public async Task Only_players_who_can_receive_an_invitation_are_listed()
    {
        // The newcomer has the same level as the guest but has only just connected, so the 90 s
        // without invitations are not over for him.
        using var newcomer = await Player.Enter(fixture, "newcomer", clock);
        fixture.Server.Do($"level {newcomer.Id} 9");
        Assert.Equal([guest.Id], await Listed());
        // The guest drops out of the list while he is in the treasure hunt and returns to it when
        // he leaves.
        await guest.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
        Assert.Empty(await Listed());
        await guest.Ask<LeaveRoomResponse>(new LeaveRoomRequest());
        Assert.Equal([guest.Id], await Listed());
        // Setting the fourth of the eight items to 1 takes the guest off the list.
        await guest.Ask<UserSettingsResponse>(new UserSettingsRequest(update: true) { items = [0, 0, 0, 1, 0, 0, 0, 0] });
        Assert.Empty(await Listed());

        // Computer players have negative ids and are left out, so that the tests compare real
        // players.
        async Task<IEnumerable<long>> Listed() =>
            (await host.Ask<InviteListResponse>(new InviteListRequest())).NonFriends!.Select(person => person!.UserId).Where(id => id > 0);
    }

    [Fact]
    public async Task Friends_can_be_invited_to_a_classic_table_where_they_have_no_list_of_their_own()
    {
        fixture.Server.Do($"friends {host.Id} {guest.Id}");
        // The host has to leave his private table first, since the list depends on the table where
        // he sits.
        await host.Send(new LeaveTableRequest());
        await host.Ask<JoinTableResponse>(new JoinRoomRequest(1));
        var list = await host.Ask<InviteListResponse>(new InviteListRequest());
        Assert.Contains(guest.Id, list.NonFriends!.Select(person => person!.UserId));
    }

    [Fact]
    public async Task An_invited_player_sits_opposite_the_host()
    {
        var computer = (await host.Ask<InviteListResponse>(new InviteListRequest())).NonFriends!.First(person => person!.UserId < 0)!;
        await host.Send(new InviteUserRequest(computer.UserId));
        // Flipping the second bit gives the opposite seat: 0 and 2 belong together, as do 1 and 3.
        Assert.Equal(host.Seat ^ 2, (await host.Receive<UserJoinedTableResponse>()).position);
        await host.Send(new InviteUserRequest(guest.Id));
        await guest.Receive<InviteUserResponse>();
        var seats = await guest.Ask<JoinTableResponse>(new AcceptInvitationRequest(table, 7));
        Assert.Equal(host.Seat ^ 2, guest.Seat);
        // The computer player had the seat opposite the host until the guest came, so it must have
        // moved to another one instead of being sent away.
        Assert.True(seats.PositionOf($"{computer.UserId}") >= 0);
    }

    [Fact]
    public async Task An_invited_computer_player_sits_down_after_a_second()
    {
        var computer = (await host.Ask<InviteListResponse>(new InviteListRequest())).NonFriends!.First(person => person!.UserId < 0)!;
        await host.Send(new InviteUserRequest(computer.UserId));
        var seated = (await host.Receive<UserJoinedTableResponse>()).User;
        // The player who sits down must match the entry in the list, including the chips shown
        // there.
        Assert.Equal((computer.FirstName, computer.Chips), (seated.FirstName, seated.Chips));
    }

    [Fact]
    public async Task A_blocked_player_cannot_join_the_table_of_the_player_who_blocked_them()
    {
        await host.Send(new InviteUserRequest(guest.Id));
        await guest.Receive<InviteUserResponse>();
        // The block comes after a valid invitation and outweighs it. The guest's notice of it
        // ensures that it is in force before he accepts.
        await host.Send(new BlockUserRequest(guest.Id, 1));
        await guest.Receive<BlockUserResponse>();
        Assert.Equal((int)Refusal.Blocked, (await guest.Ask<JoinTableResponse>(new AcceptInvitationRequest(table, 7))).error_code);
    }

    [Fact]
    public async Task Statistics_count_an_abandoned_game_as_lost()
    {
        using var player = await Player.Enter(fixture, "player", clock, clock);
        await player.Send(new JoinRoomRequest(1));
        // A request for a bid shows that the game is under way, so leaving now abandons it.
        await player.Receive<NextBidderResponse>();
        await player.Ask<LeaveRoomResponse>(new LeaveTableRequest());
        var profile = await player.Ask<UserProfileResponse>(new UserProfileRequest(player.Id));
        // One game played, none won, a success rate of 0, and the game counted under team play and
        // not under solo play.
        Assert.Equal((1, 0, 0, 1, 0),
            (profile.totalStats!.gamesPlayed, profile.totalStats.gamesWon, profile.totalStats.successRate, profile.teamStats!.gamesPlayed,
                profile.soloStats!.gamesPlayed));
    }

    [Fact]
    public async Task A_shared_text_is_served_as_plain_text()
    {
        using var http = new HttpClient();
        // The text comes back with its angle brackets unescaped, so the content type and the
        // nosniff header are what keep a browser from rendering it as HTML.
        var answer = await http.GetAsync($"{fixture.Server.HttpBase}share?text=%3Cscript%3E&url=x");
        Assert.Equal("text/plain", answer.Content.Headers.ContentType!.MediaType);
        Assert.Equal("nosniff", Assert.Single(answer.Headers.GetValues("X-Content-Type-Options")));
        Assert.Contains("<script>", await answer.Content.ReadAsStringAsync());
    }

    /// <summary>
    /// By order of entry the host is 1001 and the guest 1002. Refused are a message that is too
    /// short, a report about oneself, an unknown player and a reason that is not a number.
    /// </summary>
    [Theory]
    [InlineData("1002", "He curses all the time.", true)]
    [InlineData("1002", "Bad", false)]
    [InlineData("1001", "I report myself.", false)]
    [InlineData("7", "Who is this?", false)]
    [InlineData("1002", "My reason is a novel.", false, "too many words")]
    public async Task A_report_needs_a_player_and_a_reason(string uid, string message, bool isKept, string reason = "2")
    {
        using var client = new Client(fixture.Server, "host", clock);
        string text = Uri.EscapeDataString(message);
        var answer = await client.Call($"action=report_user&reported_uid={uid}&reason={reason}&category=0&message={text}&chat_logs=Ann%3A%20hello");
        Assert.Equal(isKept, (bool)answer["report_user"]!);
        string path = Path.Combine(fixture.Folder, "reports.jsonl");
        // The file need not exist if no report was kept, so its existence is tested before it is
        // read.
        Assert.Equal(isKept, File.Exists(path) && File.ReadAllText(path, Encoding.UTF8).Contains(message));
    }
}
