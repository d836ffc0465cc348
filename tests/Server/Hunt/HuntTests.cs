/*
 * Checks the treasure hunt: steps, lives, chests, the search for opponents, and what becomes of a
 * run when its player or the event goes away. Each test opens a ServerFixture, enters players who
 * ask and receive messages, and uses server commands such as "run", "chest", "hunt end" and
 * "finish" to reach a state without playing up to it. Tests about time hand one Clock to the
 * server and the players and move it with the fixture's Pass. SitDown, PlayStep, LoseAll, Buy and
 * EndChest are the moves from which the tests are built. Accounts are numbered from 1001 in the
 * order in which they enter, and the commands rely on that.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class HuntTests
{
    /// <summary>
    /// The chips of a new account, the price of entering the first step, and the seconds of a day,
    /// 86,400.
    /// </summary>
    const int FirstChips = 25_000, Fee = 5_000, Day = 24 * 60 * 60;

    [Fact]
    public async Task A_run_of_the_hunt_leads_to_the_grand_prize()
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture);
        var map = await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
        Assert.Equal((10, 5_000, 0), (map.Rule!.TotalSteps, map.Rule.BetAmount, map.UserState!.CurrentStep));

        var chests = new List<int>();
        for (int step = 1; step <= 10; step++)
        {
            var result = await PlayStep(fixture, player, step, wins: true);
            // The next step is one higher, but 0 after the last: step 9 gives 9 + 1 = 10, step 10
            // gives 0 + 1 - 1 = 0.
            Assert.Equal((true, step % 10 + 1 - (step == 10 ? 1 : 0)), (result.IsWinner, result.NextStep));
            if (result.Prize is not null) chests.Add(result.NextStep);
        }

        const int chestCoins = 17_000, grandPrize = 100_000, levels = 900;
        // The list holds the step after each prize, so prizes came with the wins of steps 2, 6, 8
        // and 10.
        Assert.Equal([3, 7, 9, 0], chests);
        var last = player.Received.OfType<TreasureHuntGameEndStateResponse>().Last();
        // The chips add up to 25,000 - 5,000 + 17,000 + 100,000 + 900 = 137,900, and the cash to
        // 210. The fee is paid once for the whole run, not for each step.
        Assert.Equal((FirstChips - Fee + chestCoins + grandPrize + levels, 100 + 10 + 100), (last.Coins, last.Cash));
        Assert.Equal(0, (await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest())).UserState!.CurrentStep);
        var owned = (await player.Ask<GetCashItemsInfoResponse>(new GetCashItemsInfoRequest())).UserCashItems!;
        Assert.Equal([2, 3], owned.Emojis!.Select(set => set!.Id).Order());
    }

    [Fact]
    public async Task Lives_can_be_bought_twice_in_a_run()
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture);
        await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
        // LoseAll plays step 2, so the first step has to be won before.
        await PlayStep(fixture, player, 1, wins: true);
        Assert.Equal([2, 1, 0], await LoseAll(fixture, player));

        Assert.Equal((int)Refusal.InvalidOperation, (await player.Ask<JoinStepResponse>(new JoinStepRequest(2))).error_code);
        // There are only two packages, so the number 3 is refused as an argument. The refusals
        // around it concern the state of the run.
        Assert.Equal((int)Refusal.InvalidArgument, (await player.Ask<BuyLivesResponse>(new BuyLivesRequest(3))).error_code);
        Assert.Equal((1, 100), await Buy(player, BuyLivesRequest.FirstPackage));
        // At this point the player has a life again and has already used the first package.
        Assert.Equal((int)Refusal.InvalidOperation, (await player.Ask<BuyLivesResponse>(new BuyLivesRequest(1))).error_code);
        Assert.Equal([0], await LoseAll(fixture, player));
        // The second package brings three lives where the first brought one, and the cash falls
        // from 100 to 60.
        Assert.Equal((3, 60), await Buy(player, BuyLivesRequest.SecondPackage));
        Assert.Equal([2, 1, 0], await LoseAll(fixture, player));

        var last = player.Received.OfType<TreasureHuntGameEndStateResponse>().Last();
        // After both packages nothing more is offered, and the run is over instead of waiting for
        // a purchase.
        Assert.Equal((0, 0), (last.NextStep, last.LifePackages!.Length));
        Assert.Equal(0, (await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest())).UserState!.CurrentStep);
    }

    /// <summary>
    /// Each row has the preparations separated by commas, the request, and the expected error code.
    /// "map" stands for the player opening the map, everything else is a server command. "run 1001
    /// 4 0" puts player 1001 at step 4 with no lives. The order matters: "map,hunt end 0" ends the
    /// event under a player who is already on the map. 4,999 chips are one less than the fee.
    /// </summary>
    public static readonly TheoryData<string, Request, int> Refused = new()
    {
        { "", new JoinStepRequest(1), 17 },
        { "level 1001 2,hunt next", new JoinTreasureHuntRequest(), 15 },
        { "hunt end 0", new JoinTreasureHuntRequest(), 17 },
        { "map", new JoinStepRequest(0), 18 },
        { "map", new JoinStepRequest(-1), 18 },
        { "map", new JoinStepRequest(10), 18 },
        { "map,chips 1001 4999", new JoinStepRequest(1), 1 },
        { "map,ban 1001 partnership 1", new JoinStepRequest(1), 35 },
        { "run 1001 4 0,map", new JoinStepRequest(4), 17 },
        { "run 1001 4 0,map,chips 1001 3999", new BuyLivesRequest(1), 1 },
        { "run 1001 4 1,map", new BuyLivesRequest(1), 17 },
        { "map", new TreasureHuntChestEndRequest(), 17 },
        { "map,hunt end 0", new JoinStepRequest(1), 17 },
    };

    [Theory]
    [MemberData(nameof(Refused))]
    public async Task An_invalid_request_in_the_hunt_is_refused_and_costs_nothing(string before, Request request, int error)
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture);
        // An empty text gives no commands, so in the first row the request comes from a player who
        // has never opened the map.
        foreach (string command in before.Split(',', StringSplitOptions.RemoveEmptyEntries))
            if (command == "map") await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
            else fixture.Server.Do(command);

        await player.Send(request);

        // Looks for the answer by its command, since other messages may arrive before it.
        Assert.Equal(error, (await player.Receive<Response>(answer => answer.command == request.Command)).error_code);
        Assert.DoesNotContain(player.Received, message => message is JoinStepResponse { error_code: 0 } or BuyLivesResponse { error_code: 0 });
    }

    [Fact]
    public async Task An_expired_chest_is_lost_once_and_the_next_clock_starts()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var player = await Player.Enter(fixture, clock: clock);
        fixture.Server.Do("run 1001 2 3");
        // A negative time means that the chest's clock has already run out when the player opens
        // the map.
        fixture.Server.Do("chest 1001 -1");

        var state = (await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest())).UserState!;
        // The chest of step 3 is reported as expired, and the one of step 7 starts with 5 * 8 * 60
        // = 2,400 seconds.
        Assert.Equal((3, 7, 5 * 8 * 60), (state.ExpiredChestStep, state.NextChestStep, state.RemainingChestTime));
        state = (await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest())).UserState!;
        // The loss is told only once: the second look at the map has no expired chest.
        Assert.Equal((0, 7), (state.ExpiredChestStep, state.NextChestStep));

        fixture.Server.Do("chest 1001 5");
        // With five seconds left the request changes nothing, and the answer repeats the chest of
        // step 7 and its time.
        Assert.Equal((7, 5), await EndChest(player));
        fixture.Server.Do("chest 1001 2");
        // With two seconds left it is accepted, so a slightly early request counts. Step 9 follows
        // with 7 * 8 * 60 = 3,360 seconds.
        Assert.Equal((9, 7 * 8 * 60), await EndChest(player));
    }

    [Fact]
    public async Task Players_who_search_at_the_same_time_share_a_table()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        using var ann = await Player.Enter(fixture, "ann", clock: clock);
        using var ben = await Player.Enter(fixture, "ben", clock: clock);
        using var eve = await Player.Enter(fixture, "eve", clock: clock);
        foreach (var player in new[] { ann, ben, eve })
        {
            await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
            await player.Ask<JoinStepResponse>(new JoinStepRequest(1));
        }

        var found = await ann.Receive<OpponentsFoundResponse>();
        // The list includes the player who receives it. Entries whose id isn't above zero are left
        // out of the comparison.
        Assert.Equal([ann.Id, ben.Id, eve.Id], found.Opponents!.Select(opponent => opponent.UserId).Where(id => id > 0).Order());
        await ann.Send(new ReadyToPlayRequest());
        // Eve never says that she is ready. The others get their table without her, with every
        // seat filled, and she has to leave the room but stays at step 1.
        await ben.Send(new ReadyToPlayRequest());

        var table = await ann.Receive<JoinTableResponse>();
        Assert.Equal(table.tableID, (await ben.Receive<JoinTableResponse>()).tableID);
        Assert.All(table.Players!, Assert.NotNull);
        Assert.DoesNotContain(table.Players!, player => player!.UserId == eve.Id);
        await eve.Receive<LeaveRoomResponse>();
        Assert.Equal(1, (await eve.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest())).UserState!.CurrentStep);
    }

    [Fact]
    public async Task Players_who_have_blocked_each_other_are_not_seated_together_by_a_third_one()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        using var ann = await Player.Enter(fixture, "ann", clock: clock);
        using var ben = await Player.Enter(fixture, "ben", clock: clock);
        using var eve = await Player.Enter(fixture, "eve", clock: clock);
        await eve.Send(new BlockUserRequest(ben.Id, 1));
        // Waits until the block has reached Ben, so that it is in force before anybody searches.
        await ben.Receive<BlockUserResponse>();
        foreach (var player in new[] { ann, ben, eve })
        {
            await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
            await player.Ask<JoinStepResponse>(new JoinStepRequest(1));
        }
        var found = await ann.Receive<OpponentsFoundResponse>();
        // Ann searches first and has blocked nobody, so she could bring the other two together.
        // She entered first and has the lowest id, so the filter would keep Eve if she had been
        // seated.
        Assert.Equal([ann.Id, ben.Id], found.Opponents!.Select(opponent => opponent.UserId).Where(id => id >= ann.Id).Order());
    }

    [Fact]
    public async Task In_a_month_the_inbox_never_has_more_than_one_invitation_and_none_that_is_useless()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        int invited = 0;
        for (int day = 0; day < 30; day++)
        {
            // Moves the clock in two parts, so the work that the long jump made due is finished
            // before the last second passes.
            await fixture.Pass(clock, Day);
            await fixture.Pass(clock, 1);
            using var client = new Client(fixture.Server, "phone", clock);
            await client.SignIn();
            await client.Connect();
            await client.Send(client.Login());
            var hunt = (await client.Next<LoginResponse>()).TreasureHunt!;
            var messages = (await client.Call("data=message_box"))["message_box"]!["messages"]!["data"]!.AsArray();
            int invitations = messages.Count(message => $"{message!["parameters"]!["button"]}" == "treasurehunt");
            // An invitation is useful only while an event runs that is open from level 1. On other
            // days there must be none.
            Assert.InRange(invitations, 0, hunt.RemainingTime > 0 && hunt.LevelLimit == 1 ? 1 : 0);
            invited += invitations;
        }
        // An invitation that stays in the inbox counts again on each day. The lower limit keeps
        // the test from passing when none is ever sent.
        Assert.InRange(invited, 5, 30);
    }

    [Fact]
    public async Task Repeated_search_requests_cost_nothing()
    {
        await using var fixture = await ServerFixture.Open();
        using var player = await Player.Enter(fixture);
        // Comes before any search, so there is nothing yet for which the player could be ready.
        await player.Send(new ReadyToPlayRequest());
        await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
        await player.Send(new JoinStepRequest(1));
        await player.Send(new JoinStepRequest(1));
        await player.Receive<ReadyToPlayResponse>();
        await player.Send(new LeaveSearchOpponentRequest()); // sent before he is told that opponents were found
        await player.Send(new ReadyToPlayRequest());
        for (int i = 0; i < 100; i++) await player.Send(new TreasureHuntChestEndRequest());

        var result = await PlayStep(fixture, player, 1, wins: true);
        // After two requests to join, 20,000 chips are left, so the fee was taken once. The
        // hundred requests to end a chest came when there was none, and the first chest is still
        // the one of step 3.
        Assert.Equal((2, FirstChips - Fee, 3), (result.NextStep, result.Coins, result.NextChestStep));
        // PlayStep has already left the table. Leaving again must not keep the player from the
        // next step.
        await player.Send(new LeaveTableRequest());
        Assert.Equal(2, (await player.Ask<JoinStepResponse>(new JoinStepRequest(2))).Step);
    }

    [Fact]
    public async Task Quitting_costs_a_life_but_a_server_crash_does_not()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        using var player = await Player.Enter(fixture, clock: clock);
        // Starts at step 4 with three lives.
        fixture.Server.Do("run 1001 4 3");
        await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
        await SitDown(player, 4);
        await fixture.Pass(clock, 1); // until then leaving is free
        await player.Send(new LeaveTableRequest());
        var result = await player.Receive<TreasureHuntGameEndStateResponse>();
        // Leaving counts as a lost game: the step stays 4 and the lives fall from three to two.
        Assert.Equal((false, true, 4, 2), (result.IsWinner, result.IsUserLeft, result.NextStep, result.Lives));
        await player.Receive<LeaveTableResponse>();

        await SitDown(player, 4);
        // The player is at a table when the server stops. The game is gone afterwards, but the two
        // lives must still be there.
        await fixture.Restart();

        using var later = await Player.Enter(fixture, clock: clock);
        var state = (await later.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest())).UserState!;
        Assert.Equal((4, 2), (state.CurrentStep, state.Lives));
    }

    [Fact]
    public async Task After_the_event_a_run_continues_only_while_its_player_stays()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var inside = await Player.Enter(fixture, "inside", clock: clock);
        // Enters second and so gets the id 1002. This player is gone before the event ends and
        // never opens the map.
        using (await Player.Enter(fixture, "away", clock: clock))
        {
            fixture.Server.Do("run 1002 6 2");
            fixture.Server.Do("drop 1002");
        }
        fixture.Server.Do("run 1001 5 3");
        await inside.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());

        fixture.Server.Do("hunt end 5");
        // One second more than the event has left, so its end has been dealt with when this
        // returns.
        await fixture.Pass(clock, 6);
        var end = await inside.Receive<TreasureHuntEventUpdateResponse>(update => update.IsLastCall);
        Assert.Equal(0, end.RemainingSeconds);
        // The event is over, but the player stayed on the map and can still win step 5.
        Assert.Equal(6, (await PlayStep(fixture, inside, 5, wins: true)).NextStep);
        await inside.Ask<LeaveRoomResponse>(new LeaveRoomRequest());
        using (var back = await Player.Enter(fixture, "away", clock: clock))
            Assert.Equal(6, (await back.Receive<NotifyUserLostTreasureHuntProgressResponse>()).LastStep);

        await fixture.Pass(clock, Day);
        using var later = await Player.Enter(fixture, "inside", clock: clock);
        var map = await later.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
        Assert.Equal((int)Refusal.LevelTooLow, map.error_code); // the second event requires a higher level
        // The player inside gave up the run by leaving the room, so no message about lost progress
        // may come, neither then nor at the next login.
        Assert.DoesNotContain(inside.Received.Concat(later.Received), message => message is NotifyUserLostTreasureHuntProgressResponse);
    }

    [Theory]
    [InlineData("on the map")]
    [InlineData("while he searches opponents")]
    [InlineData("at the table")]
    [InlineData("by a restart of the server")]
    public async Task After_the_event_a_run_waits_for_a_player_who_has_lost_his_connection(string lost)
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock, Speed = 1 });
        using var player = await Player.Enter(fixture, clock: clock);
        fixture.Server.Do("run 1001 5 3");
        await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
        // The event ends first and the connection is lost afterwards, so each case is about a run
        // that lives on only for its player.
        fixture.Server.Do("hunt end 0");
        if (lost == "while he searches opponents") await player.Ask<JoinStepResponse>(new JoinStepRequest(5));
        if (lost == "at the table")
        {
            await SitDown(player, 5);
            // The game is decided as won before the line is cut, which is why step 6 is expected
            // in this case and step 5 in the others.
            fixture.Server.Do("finish 1001 won");
        }
        if (lost == "by a restart of the server") await fixture.Restart();
        else fixture.Server.Do("reset 1001");
        await PassSeconds(fixture, clock, 300);

        using var back = await Player.Enter(fixture, clock: clock);
        // The server sends the map by itself after the login, since the player hasn't asked for
        // it.
        Assert.Equal(lost == "at the table" ? 6 : 5, (await back.Receive<JoinTreasureHuntResponse>()).UserState!.CurrentStep);
        await back.Ask<LeaveRoomResponse>(new LeaveRoomRequest());
        // Leaving the room on purpose ends the wait, and the run can't be resumed.
        Assert.Equal((int)Refusal.InvalidOperation, (await back.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest())).error_code);
    }

    [Fact]
    public async Task After_the_event_a_player_who_answers_too_late_can_search_again()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var player = await Player.Enter(fixture, clock: clock);
        fixture.Server.Do("run 1001 5 3");
        await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
        fixture.Server.Do("hunt end 0");
        await player.Ask<JoinStepResponse>(new JoinStepRequest(5));
        await player.Receive<ReadyToPlayResponse>();
        // The player is asked whether he is ready and lets the time for an answer run out. He must
        // then be back on the map and not out of the hunt.
        await PassSeconds(fixture, clock, 10);
        Assert.Equal(0, (await player.Ask<JoinStepResponse>(new JoinStepRequest(5))).error_code);
    }

    [Fact]
    public async Task After_ten_minutes_a_run_is_lost_and_its_player_is_told()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using (var player = await Player.Enter(fixture, clock: clock))
        {
            fixture.Server.Do("run 1001 5 3");
            await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
            fixture.Server.Do("hunt end 5");
            fixture.Server.Do("drop 1001");
        }
        // Five seconds until the event ends and then the 600 seconds for which the run waits.
        await PassSeconds(fixture, clock, 605);
        using var back = await Player.Enter(fixture, time: clock);
        Assert.Equal(5, (await back.Receive<NotifyUserLostTreasureHuntProgressResponse>()).LastStep);
    }

    /// <summary>
    /// The two cases lie one hour on either side of a full day.
    /// </summary>
    [Theory]
    [InlineData(23, true)]
    [InlineData(25, false)]
    public async Task An_interrupted_run_waits_for_its_player_until_the_next_event_is_due(int hoursOff, bool waits)
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using (var player = await Player.Enter(fixture, clock: clock))
        {
            fixture.Server.Do("run 1001 5 3");
            await player.Ask<JoinTreasureHuntResponse>(new JoinTreasureHuntRequest());
            fixture.Server.Do("hunt end 0");
        }
        // The clock moves while no server runs, so the new one has to work out from its saved
        // state how long it was away.
        await fixture.Restart(() => clock.Pass(hoursOff * 60 * 60));

        using var back = await Player.Enter(fixture, clock: clock);
        if (waits) Assert.Equal(5, (await back.Receive<JoinTreasureHuntResponse>()).UserState!.CurrentStep);
        else Assert.Equal(5, (await back.Receive<NotifyUserLostTreasureHuntProgressResponse>()).LastStep);
    }

    [Fact]
    public async Task An_event_does_not_last_longer_because_the_clock_was_wrong()
    {
        var clock = new Clock();
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        var today = clock.GetUtcNow();
        // One start happens with a clock that is a year ahead, the next with the right one. What
        // the first has saved must not give the event an end in the far future: 3 * 86,400 =
        // 259,200 seconds are expected.
        await fixture.Restart(() => clock.AdjustTime(today.AddYears(1)));
        await fixture.Restart(() => clock.AdjustTime(today));

        using var client = new Client(fixture.Server, "phone", clock);
        await client.SignIn();
        await client.Connect();
        await client.Send(client.Login());
        var hunt = (await client.Next<LoginResponse>()).TreasureHunt!;
        Assert.Equal((2, 3 * Day), (hunt.EventId, hunt.RemainingTime));
    }

    /// <summary>
    /// Goes second by second and waits for the server after each, so that timers started by earlier
    /// ones become due at their proper time. A single long jump would not show that order.
    /// </summary>
    static async Task PassSeconds(ServerFixture fixture, Clock clock, int seconds)
    {
        for (int second = 0; second < seconds; second++) await fixture.Pass(clock, 1);
    }

    /// <summary>
    /// Takes the player from the map to a dealt hand. He may say that he is ready only after the
    /// server has asked, and the updated hand shows that the game has begun. The map must be open
    /// and the step must be the player's current one.
    /// </summary>
    static async Task SitDown(Player player, int step)
    {
        await player.Ask<JoinStepResponse>(new JoinStepRequest(step));
        await player.Receive<ReadyToPlayResponse>();
        await player.Send(new ReadyToPlayRequest());
        await player.Receive<UpdatedUserHandResponse>();
    }

    static async Task<TreasureHuntGameEndStateResponse> PlayStep(ServerFixture fixture, Player player, int step, bool wins)
    {
        await SitDown(player, step);
        fixture.Server.Do($"finish {player.Id} {(wins ? "won" : "lost")}");
        var result = await player.PlayTo<TreasureHuntGameEndStateResponse>();
        // The result of the game has to come directly before that of the hunt. This is checked
        // before the next request, whose answer would move the positions in the list.
        Assert.IsType<GameResultResponse>(player.Received[^2]);
        // Leaves the player on the map, so that steps can be played one after another.
        await player.Ask<LeaveTableResponse>(new LeaveTableRequest());
        return result;
    }

    /// <returns>The lives after each game, until none is left.</returns>
    static async Task<List<int>> LoseAll(ServerFixture fixture, Player player)
    {
        // An empty list counts as not finished, so at least one game is played. A player with
        // three lives gives 2, 1, 0.
        var lives = new List<int>();
        while (lives is [] or [.., > 0]) lives.Add((await PlayStep(fixture, player, 2, wins: false)).Lives);
        return lives;
    }

    /// <summary>
    /// Gives what the player has after the purchase, not what the package contained.
    /// </summary>
    static async Task<(int Lives, long Cash)> Buy(Player player, int package)
    {
        var answer = await player.Ask<BuyLivesResponse>(new BuyLivesRequest(package));
        return (answer.RemainingLives, answer.RemainingCash);
    }

    /// <summary>
    /// Gives the chest whose clock runs after the request, which is the same one if its time wasn't
    /// over.
    /// </summary>
    static async Task<(int Step, int Seconds)> EndChest(Player player)
    {
        var answer = await player.Ask<TreasureHuntChestEndResponse>(new TreasureHuntChestEndRequest());
        return (answer.NextChestStep, answer.NextChestTime);
    }
}
