/*
 * Checks tables from joining to payment by letting one or more Players talk to a running server. A
 * Player keeps all messages he has received and learns his seat from JoinTableResponse; Receive
 * only waits, while PlayTo also answers the questions on the way. Tests about time give the server
 * a Clock. If a Player gets it as "clock", waiting for a message moves it; if he gets it as
 * "time", only the test does. Commands such as "maintenance 0" go directly to the server through
 * Do.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class TableTests
{
    /// <summary>
    /// Parts of a regular expression over Player.MessageIds, where each id is followed by a space.
    /// Cards matches one trick, with a pair of messages for each of the four cards and one at the
    /// end; Bids matches a start with one to four bids.
    /// </summary>
    const string Cards = "((13 14 ){4}15 )", Bids = "12 (18 19 ){1,4}";

    /// <summary>The room, the bet, and the order of the messages of a game.</summary>
    public static readonly TheoryData<Request[], int, int, string> Ways = new()
    {
        { [new JoinRoomRequest(1)], 500, 1_000, $"({Bids}(24 25 |22 23 )26 49 ({Cards}{{12}}|{Cards}+56 )(16 |17 ))+" },
        { [new JoinRoomRequest(6), new PlayNowRequest(GameType.Quellin)], 1_000, 4_000, $"({Bids}(57 58 |22 23 )26 49 {Cards}{{12}}(16 |17 ))+" },
        { [new JoinRoomRequest(15), new PlayNowRequest(GameType.Quellin)], 500, 1_000, $"(12 {Cards}{{13}}(16 |17 ))+" },
        {
            [new JoinRoomRequest(15), new CreateTableRequest { betAmount = 800, gameType = GameType.Tamble, isPrivate = 1, isSolo = 1, maxGameEndLimit = 15 }],
            800, 3_200, $"(12 {Cards}{{13}}(16 |17 ))+"
        },
        { [new JoinPracticeRoomRequest()], 0, 0, $"({Bids}(24 25 |22 23 )26 49 ({Cards}{{12}}|{Cards}+56 )(16 |17 ))+" },
    };

    /// <summary>
    /// The player joins in the given way and answers all questions until the result arrives. In the
    /// first case a winner ends with 25,000 - 500 + 1,000 = 25,500 chips and a loser with 24,500.
    /// </summary>
    [Theory]
    [MemberData(nameof(Ways))]
    public async Task A_whole_game_is_played_and_paid(Request[] way, int bet, int prize, string order)
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture);
        foreach (var request in way) await player.Send(request);

        var end = await player.PlayTo<GameResultResponse>();

        // The pattern is anchored at both ends, so one unexpected, missing or misplaced message
        // fails the test.
        Assert.Matches($"^(3 )?6 (7 )*51 {order}$", player.MessageIds);
        var own = end.results![player.Seat];
        Assert.Equal(own.IsWinner ? prize : 0, own.winAmount);
        Assert.Equal(25_000 - bet + own.winAmount, own.chipsUpdated);
        Assert.Equal(own.IsWinner, own.totalPoints == end.results.Max(result => result.totalPoints));
    }

    [Fact]
    public async Task The_same_seed_and_the_same_choices_give_the_same_game()
    {
        var games = new List<string[]>();
        // Each pass has a server of its own, so nothing from the first game can influence the
        // second. The complete text of all messages is compared, not just the result.
        for (var times = 0; times < 2; times++)
        {
            await using var fixture = await ServerFixture.Open();
            using var player = await Player.Enter(fixture);
            await player.Send(new JoinRoomRequest(6));
            await player.Send(new PlayNowRequest(GameType.Quellin));
            await player.PlayTo<GameResultResponse>();
            games.Add([.. player.Received.Select(message => message.ConvertToJson())]);
        }
        Assert.Equal(games[0], games[1]);
    }

    /// <summary>
    /// InAGame and InSoloRoom are also the numbers of the rooms to join; Nowhere means that no room
    /// is joined.
    /// </summary>
    const int Nowhere = 0, InAGame = 1, InSoloRoom = 6;

    /// <summary>
    /// Several cases lie just beyond a limit: a new player has 25,000 chips, so a bet of 25,001 is
    /// one too many.
    /// </summary>
    public static readonly TheoryData<int, Request, int> Refused = new()
    {
        { Nowhere, new JoinTableRequest(999, 0), (int)Refusal.TableClosed },
        { Nowhere, new JoinFriendRequest(1001), (int)Refusal.FriendLeft },
        { Nowhere, new SitRequest(1), (int)Refusal.InvalidOperation },
        { Nowhere, TableFor(2_500), (int)Refusal.Other },
        { InSoloRoom, TableFor(999), (int)Refusal.Other },
        { InSoloRoom, TableFor(2_500, upper: 9), (int)Refusal.Other },
        { InSoloRoom, TableFor(25_001), (int)Refusal.TooFewChips },
        { InAGame, new SitRequest(1), (int)Refusal.Other },
        { InAGame, new PlayNowRequest(GameType.Quellin), (int)Refusal.Other },
    };

    [Theory]
    [MemberData(nameof(Refused))]
    public async Task An_unavailable_seat_is_refused(int place, Request request, int why)
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture);
        if (place is not Nowhere) await player.Send(new JoinRoomRequest(place));
        // The hand shows that the game has begun. Without this wait the request could arrive
        // before the player is in a game.
        if (place is InAGame) await player.Receive<UpdatedUserHandResponse>();
        await player.Send(request);
        // Successful answers on the way are skipped, so only the first refusal is compared.
        Assert.Equal(why, (await player.Receive<Response>(answer => !answer.isSuccess())).error_code);
    }

    [Fact]
    public async Task A_practice_that_is_requested_twice_has_one_table()
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture);
        // Both requests are sent before any answer is read, so the second can't depend on what the
        // client has seen.
        await player.Send(new JoinPracticeRoomRequest());
        await player.Send(new JoinPracticeRoomRequest());
        await player.Ask<UserSettingsResponse>(new UserSettingsRequest()); // all answers to the other two come before this one
        Assert.Single(player.Received.OfType<JoinTableResponse>());
        Assert.All(player.Received, message => Assert.True(message.isSuccess()));
    }

    static CreateTableRequest TableFor(int bet, int upper = 0) => new() { betAmount = bet, gameType = GameType.Quellin, maxGameEndLimit = upper };

    /// <summary>
    /// The player disconnects and returns at each stage of a round: before the bids, at his bid, at
    /// the choice of the rule, at the kitty, at his first card and after it. The stages build on
    /// each other, so their order can't be changed.
    /// </summary>
    [Fact]
    public async Task A_returning_player_gets_the_current_state_of_the_game()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Speed = 1, Time = clock });
        var player = await Player.Enter(fixture, clock: clock);
        await player.Send(new JoinRoomRequest(1));
        var dealt = (await player.Receive<UpdatedUserHandResponse>()).hand!;
        var seat = player.Seat;

        // Replaces the captured player, so the code after a call uses the new connection and an
        // empty list of messages. The return must bring exactly two messages, the last of which is
        // the state of the game.
        async Task<GameDataUpdate> ComeBack(ServerGameState state)
        {
            // The old connection is closed first. The new one uses the same default device, which
            // makes it the same player.
            player.Dispose();
            player = await Player.Enter(fixture, clock: clock);
            var game = (await player.Receive<GameDataUpdateResponse>()).gameData!;
            Assert.Equal(("6 39 ", state), (player.MessageIds, game.GetServerGameState));
            Assert.True(game.IsActive);
            return game;
        }

        Assert.Equal(dealt, (await ComeBack(ServerGameState.GAME_PREPARE)).hand);

        await player.Receive<NextBidderResponse>(question => question.position == seat);
        var game = await ComeBack(ServerGameState.MAKE_BID);
        Assert.Equal((seat, dealt.Length), (game.currentPlayerPosition, game.hand!.Length));
        // Some of the time to think may have passed already, so a range is checked and not one
        // number.
        Assert.InRange(game.remainingTime, 5, 15);

        // Nothing beats 7 without trumps, so the player surely wins the auction and gets the
        // questions that follow.
        await player.Send(new MakeBidRequest(1, (int)RankRule.NOTRUMP, 7));
        await player.Receive<ChooseRankRuleTimerResponse>();
        Assert.Equal(7, (await ComeBack(ServerGameState.CHOOSE_RANK_RULE)).currentRoundResult!.bidAmount);

        await player.Send(new ChooseRankRuleRequest((int)RankRule.DOWNTOWN));
        var kitty = (await player.Receive<ChooseKittyTimerResponse>()).kittyCards!;
        await player.Ask<ChooseKittyResponse>(new ChooseKittyRequest(kitty[0], 1));
        game = await ComeBack(ServerGameState.KITTY);
        // While the kitty is open, the hand still includes the card that was put away; the next
        // line checks that it is also listed separately.
        Assert.Equal(dealt.Concat(kitty).Order(), game.hand!.Order());
        Assert.Equal([kitty[0]], game.discardedKittyCards!);

        await player.Send(new CompleteKittyRequest());
        var question = await player.Receive<NextUserResponse>();
        game = await ComeBack(ServerGameState.PLAY);
        Assert.Equal(question.possibleCards, game.possibleCards);
        // It is the first trick, and 2 is the rule DOWNTOWN that was chosen above.
        Assert.Equal((1, 2), (game.turnNumber, game.currentRoundResult!.rankRule));

        // The player leads the trick, so he may throw any card of his hand, here the first.
        await player.Ask<ThrowCardResponse>(new ThrowCardRequest(game.hand![0], 1));
        var afterwards = await ComeBack(ServerGameState.PLAY); // From a pause: it has to wait for the next question.
        Assert.Equal([game.hand[0]], afterwards.cardsOnGround!);
        // He has led, and the turn passes to the next seat; after seat 3 comes seat 0.
        Assert.Equal((seat, (seat + 1) % 4), (afterwards.firstPlayerPosition, afterwards.currentPlayerPosition));
        Assert.Equal(game.hand[1..], afterwards.hand);
        player.Dispose();
    }

    [Fact]
    public async Task After_three_missed_turns_a_player_is_replaced_and_leaves_after_the_game()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Speed = 1e6, Time = clock });
        // Given as "time", the clock doesn't move while the player waits. Only the test lets turns
        // run out.
        using var player = await Player.Enter(fixture, time: clock);
        await player.Send(new JoinRoomRequest(1));
        for (var missed = 0; missed < 3; missed++)
        {
            // Checked before each missed turn, so the notice can't have come after the first or
            // the second one.
            Assert.DoesNotContain(player.Received, message => message is InformUserPasiveResponse);
            await player.ReceiveQuestion();
            clock.Pass(30 + 4);
        }
        await player.Receive<InformUserPasiveResponse>();
        var end = (await player.Receive<GameResultResponse>()).results![player.Seat];
        // Messages are read in order, so this one must come after the result. The player stays to
        // the end of the game and keeps what it paid him.
        var leave = await player.Receive<LeaveRoomResponse>();
        Assert.Equal((LeaveType.INACTIVE, end.chipsUpdated), (leave.leaveType, leave.chips));
    }

    [Fact]
    public async Task Watchers_replace_computer_players_and_computers_replace_leavers()
    {
        await using var fixture = await ServerFixture.Open();
        using var quitter = await Player.Enter(fixture, "quitter");
        await quitter.Send(new JoinRoomRequest(1));
        // Receive doesn't answer, so the quitter's bid is still open when the watcher arrives.
        await quitter.Receive<NextBidderResponse>(question => question.position == quitter.Seat);

        using var watcher = await Player.Enter(fixture, "watcher");
        var table = await watcher.Join(quitter);
        Assert.Equal([watcher.Id], table.Spectators!.Select(person => person!.UserId));
        Assert.Equal([.. Enumerable.Range(0, 4).Select(seat => seat == quitter.Seat ? 0 : 1)], table.Players!.Select(player => player!.IsBot));
        // A watcher must not see any cards, so his hand is empty.
        Assert.Empty((await watcher.Receive<GameDataUpdateResponse>()).gameData!.hand!);

        await watcher.Ask<JoinTableResponse>(new SitRequest(3));
        // A requested seat is counted from the player who is being watched. If the quitter has
        // seat 2, a request for 3 means (2 + 3) % 4 = 1.
        Assert.Equal((quitter.Seat + 3) % 4, watcher.Seat);
        // Whoever takes over a seat during a game pays the bet too: 25,000 - 500.
        Assert.Equal(24_500, (await watcher.Receive<RefreshUserInfoResponse>()).chips);
        Assert.Equal(12, (await watcher.Receive<GameDataUpdateResponse>()).gameData!.hand!.Length);
        // The condition skips announcements with a negative position, which name no seat.
        Assert.Equal(watcher.Seat, (await quitter.Receive<UserJoinedTableResponse>(joined => joined.position >= 0)).position);

        // Leaving during the game costs 100 in addition to the lost bet, which makes 24,400.
        Assert.Equal(25_000 - 500 - 100, (await quitter.Ask<LeaveRoomResponse>(new LeaveTableRequest())).chips);
        var gone = await watcher.Receive<LeaveTableNotifyResponse>();
        Assert.Equal((quitter.Seat, true), (gone.userLeft, gone.BotSeats));
        // The game must still reach its end with a computer in the quitter's seat.
        await watcher.PlayTo<GameResultResponse>();
    }

    [Theory]
    [InlineData(0.5, 25_000), InlineData(1.5, 25_000 - 500 - 100)]
    public async Task Leaving_is_free_in_the_first_second_after_the_bet_was_taken(double seconds, int chips)
    {
        // Both players get the clock as "time", so waiting for answers doesn't move it. The loop
        // below stops at most 0.1 seconds after the start of the game, which keeps 0.5 and 1.5 on
        // their sides of the limit.
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Speed = 1, Time = clock });
        using var player = await Player.Enter(fixture, "player", time: clock);
        using var watcher = await Player.Enter(fixture, "watcher", time: clock);
        await player.Ask<JoinTableResponse>(new JoinRoomRequest(1));
        while (!fixture.Server.TableOf(player.Id)!.IsInGame) await fixture.Pass(clock, 0.1);
        await watcher.Join(player);
        // The watcher sits down after the start and pays the bet as well, so the same rule is
        // checked for him.
        await watcher.Ask<JoinTableResponse>(new SitRequest(1));

        await fixture.Pass(clock, seconds);
        Assert.Equal(chips, (await watcher.Ask<LeaveRoomResponse>(new LeaveTableRequest())).chips);
        Assert.Equal(chips, (await player.Ask<LeaveRoomResponse>(new LeaveTableRequest())).chips);
    }

    [Fact]
    public async Task A_substitute_is_shown_as_a_computer_to_later_players_too()
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture, "player");
        await player.Send(new JoinRoomRequest(1));
        await player.Receive<NextBidderResponse>(question => question.position == player.Seat);
        using var quitter = await Player.Enter(fixture, "quitter");
        await quitter.Join(player);
        await quitter.Ask<JoinTableResponse>(new SitRequest(1));
        // The guest is already watching when the quitter leaves and sits down only afterwards, so
        // his new table has to show the change.
        using var guest = await Player.Enter(fixture, "guest");
        await guest.Join(player);
        await quitter.Ask<LeaveRoomResponse>(new LeaveTableRequest());

        var table = await guest.Ask<JoinTableResponse>(new SitRequest(2));
        // Only the quitter's seat may be marked. The fourth seat, which none of the three players
        // has taken, must not be shown as a computer here, although watchers do see such seats
        // marked.
        Assert.Equal([quitter.Seat], Enumerable.Range(0, 4).Where(seat => table.Players![seat]!.IsBot == 1));
    }

    [Fact]
    public async Task A_watcher_keeps_the_same_view_when_the_friend_leaves()
    {
        await using var fixture = await ServerFixture.Open();
        using var host = await Player.Enter(fixture, "host");
        await host.Send(new JoinRoomRequest(1));
        await host.Receive<UpdatedUserHandResponse>();
        using var friend = await Player.Enter(fixture, "friend");
        await friend.Join(host);
        await friend.Ask<JoinTableResponse>(new SitRequest(3));
        // The fan watches the friend and not the host. The friend's seat is noted before he
        // leaves, for the comparison at the end.
        var (seat, fan) = (friend.Seat, await Player.Enter(fixture, "fan"));
        await fan.Join(friend);
        await friend.Ask<LeaveRoomResponse>(new LeaveTableRequest());
        // The fan sits down only after he has heard that the friend is gone. Seat 0 is then still
        // counted from the friend's place and must lead to exactly that seat.
        await fan.Receive<LeaveTableNotifyResponse>();
        await fan.Ask<JoinTableResponse>(new SitRequest(0));
        Assert.Equal(seat, fan.Seat);
        fan.Dispose();
    }

    [Fact]
    public async Task A_table_closes_when_its_last_player_leaves()
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture, "player");
        await player.Send(new JoinRoomRequest(15));
        await player.Ask<JoinTableResponse>(new PlayNowRequest(GameType.Tamble));
        using var watcher = await Player.Enter(fixture, "watcher");
        await watcher.Join(player);
        // Here the player goes back to the room and gets a LeaveTableResponse; in room 1 the same
        // request is answered with LeaveRoomResponse. The watcher alone can't keep the table open.
        await player.Ask<LeaveTableResponse>(new LeaveTableRequest());
        Assert.Equal(LeaveType.FRIEND_LEFT, (await watcher.Receive<LeaveTableResponse>()).leaveType);
        Assert.Equal(3, (await player.Ask<TableListResponse>(new TableListRequest())).tables!.Length);
    }

    [Fact]
    public async Task A_server_update_returns_the_bets()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        // The test makes the player itself, because it needs the client afterwards to come back.
        // The client is disposed by its own using.
        var player = new Player(fixture, client, clock: null);
        await player.Send(new JoinRoomRequest(1));
        // A question shows that the game is running, so the bet has been taken before the server
        // stops.
        await player.ReceiveQuestion();
        fixture.Server.Do("maintenance 0");
        // The connection must end before a result arrives. The next login then shows all 25,000
        // chips and no game to return to.
        await Assert.ThrowsAsync<EndOfStreamException>(() => player.PlayTo<GameResultResponse>());

        using var again = await client.ComeBack();
        var login = await again.Next<LoginResponse>();
        Assert.Equal((false, 25_000), (login.isReconnected, login.user!.chips));
    }

    [Fact]
    public async Task The_answer_comes_first_even_if_a_computer_with_the_players_face_makes_room()
    {
        await using var fixture = await ServerFixture.Open();
        for (var i = 0; i < 40; i++) // some of them meet a computer with their face
        {
            using var client = await Client.Enter(fixture.Server, $"{i}");
            await client.Send(new JoinPracticeRoomRequest());
            // The first message after the request must be the table itself; any other type that
            // comes before it fails here.
            var table = Assert.IsType<JoinTableResponse>(await client.Next<Response>());
            // The faces are derived from the ids, so this also shows that no computer at the table
            // shares the player's face.
            Assert.Equal(4, table.Players!.DistinctBy(player => Computer.FaceOf(player!.UserId)).Count());
        }
    }

    [Fact]
    public async Task A_practice_ended_by_an_update_does_not_affect_a_later_table()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        using var client = await Client.Enter(fixture.Server, clock: clock);
        await client.Send(new JoinPracticeRoomRequest());
        await client.Next<JoinTableResponse>();
        fixture.Server.Do($"drop {client.Id}");
        fixture.Server.Do("maintenance 0");
        // Gives the server a second to end the abandoned practice before the player returns.
        await fixture.Pass(clock, 1);

        using var again = await client.ComeBack();
        await again.Send(new JoinRoomRequest(1));
        await again.Next<JoinTableResponse>();
        // Watches the new table for 350 simulated seconds. A late effect of the old practice would
        // end the connection or, by the last check, take the player from his table.
        for (int i = 0; i < 7; i++)
        {
            await fixture.Pass(clock, 50);
            Assert.False(await again.HasEnded());
        }
        Assert.NotNull(fixture.Server.TableOf(client.Id));
    }

    [Theory]
    [InlineData(20, true), InlineData(30, false)]
    public async Task A_seat_stays_free_for_a_while_for_somebody_who_is_still_in_the_lobby(int seconds, bool areTogether)
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        using var first = await Client.Enter(fixture.Server, "first", clock);
        using var second = await Client.Enter(fixture.Server, "second", clock);
        await first.Send(new PlayNowRequest(GameType.Quellin));
        await first.Next<JoinTableResponse>();
        // The second player is connected but idle during this time. After 20 seconds his seat must
        // still be free, after 30 the first player's table must have gone on without him.
        for (double time = 0; time < seconds; time += 0.5) await fixture.Pass(clock, 0.5);
        await second.Send(new PlayNowRequest(GameType.Quellin));
        await second.Next<JoinTableResponse>();
        Assert.Equal(areTogether, fixture.Server.TableOf(first.Id) == fixture.Server.TableOf(second.Id));
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task A_game_does_not_wait_for_players_who_are_in_another_room_or_blocked(bool isBlocked)
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        using var player = await Client.Enter(fixture.Server, "player", clock);
        using var other = await Client.Enter(fixture.Server, "other", clock);
        // Either way the other player can't join this table, so there is nobody to wait for.
        if (isBlocked) await player.Send(new BlockUserRequest(other.Id, 1));
        else
        {
            await other.Send(new JoinRoomRequest(15));
            // The answer shows that the other player has changed rooms before the search for a
            // table begins.
            await other.Next<JoinRoomResponse>();
        }
        await player.Send(new PlayNowRequest(GameType.Quellin));
        await player.Next<JoinTableResponse>();
        // 10 seconds are well below the 20 for which a seat stays free for somebody in the lobby.
        for (double time = 0; time < 10; time += 0.5) await fixture.Pass(clock, 0.5);
        Assert.True(fixture.Server.TableOf(player.Id)!.IsInGame);
    }

    [Fact]
    public async Task Nobody_is_seated_with_a_player_whom_he_has_blocked()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        using var blocked = await Client.Enter(fixture.Server, "blocked", clock);
        using var player = await Client.Enter(fixture.Server, "player", clock);
        await player.Send(new BlockUserRequest(blocked.Id, 1));
        // The blocked player sits down first and the clock stands still, so his table is still
        // waiting when the other one looks for a seat. Only the block keeps them apart.
        foreach (var client in new[] { blocked, player })
        {
            await client.Send(new PlayNowRequest(GameType.Quellin));
            await client.Next<JoinTableResponse>();
        }
        Assert.NotSame(fixture.Server.TableOf(blocked.Id), fixture.Server.TableOf(player.Id));
    }
}
