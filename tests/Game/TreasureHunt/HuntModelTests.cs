/*
 * Tests the hunt's logic without playing it: the kind of a prize, the reports at the end of a
 * game, and the countdown. The reports need a World with a signed-in client, whose model is filled
 * by hand and then sent ready-made responses. The countdown needs just a Stage with its own Clock,
 * which the test moves frame by frame.
 */
namespace Quellin.Game.Tests;

public class HuntModelTests
{
    /// <summary>
    /// The cases sit at the edges: 18 is still a table colour and 19 no longer, 20 is the last of
    /// the remaining cards, and 0 and 21 belong to no kind.
    /// </summary>
    [Theory]
    [InlineData(0, RewardType.Undefined)]
    [InlineData(5, RewardType.TableColor)]
    [InlineData(6, RewardType.TableColor)]
    [InlineData(18, RewardType.TableColor)]
    [InlineData(19, RewardType.RemainingCards)]
    [InlineData(20, RewardType.RemainingCards)]
    [InlineData(21, RewardType.Undefined)]
    [InlineData(99999, RewardType.Coins)]
    public void The_kind_of_a_prize_is_derived_from_its_item_id(int id, RewardType type) => Assert.Equal(type, TreasureHuntModel.GetType(id));

    /// <summary>What a game has brought on step 4, and how it is reported.</summary>
    static readonly (TreasureHuntGameEndStateResponse End, string Reports)[] ends =
    [
        (new() { IsWinner = true, NextStep = 5, Lives = 3 }, "event/treasure_hunt/win step_win/4/"),
        (new() { IsWinner = true, NextStep = 5, Lives = 3, Prize = new() { Coins = 9, CashItemPrizes = [null!] } },
            "event/treasure_hunt/win step_win/4/ mini_chest/5/"),
        (new() { IsWinner = true, Prize = new() { Coins = 9 } }, "event/treasure_hunt/win step_win/4/ win/4/"),
        (new() { NextStep = 4, Lives = 1 }, "event/treasure_hunt/lose step_lose/4/lose"),
        (new() { NextStep = 4, Lives = 1, IsUserLeft = true }, "event/treasure_hunt/leave step_lose/4/lose"),
        (new() { NextStep = 4, LifePackages = [new()] }, "event/treasure_hunt/lose step_lose/4/lose"),
        (new(), "event/treasure_hunt/lose step_lose/4/lose lose/4/"),
    ];

    [Fact]
    public async Task The_end_of_a_game_is_reported()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        // Step 4 of 10, with a chest on step 5. A win therefore moves onto the chest's step, which
        // is why a prize together with NextStep 5 is expected as "mini_chest/5/".
        var map = new JoinTreasureHuntResponse
        {
            Rule = new() { TotalSteps = 10, ChestSteps = [5] },
            UserState = new() { CurrentStep = 4, Lives = 2 },
        };
        player.Get<TreasureHuntModel>().FromResponse(map, "10");
        var reports = player.Get<TrackRecorder>().Reports;
        // The rows share one model, and each expects step 4, also after a win with NextStep 5. So
        // the response must not move the model's current step.
        foreach (var (end, expected) in ends)
        {
            // Cleared for each row, because the whole list is compared and an additional report
            // would fail too.
            reports.Clear();
            player.Get<TreasureHuntGameEndStateResponseSignal>().Dispatch(end);
            Assert.Equal(expected,
                string.Join(' ', reports.Select(report => $"{report.Taxonomy!.Kingdom}/{report.Taxonomy.Phylum}/{report.Taxonomy.Class}")));
        }
    }

    [Fact]
    public void A_hunt_timer_completes_once()
    {
        int ends = 0;
        var clock = new Clock();
        using var stage = new Stage { Clock = clock };
        var timer = stage.Root.Add(new Timer(17));
        timer.OnTimerComplete += () => ends++;
        // Starting with zero seconds must not count as a completion.
        timer.StartTimer(0);
        Pass(1);
        Assert.Equal(0, ends);
        timer.StartTimer(90);
        // Started with 90, the timer shows 88 seconds, two less than it was given.
        Assert.Equal("00:01:28", timer.Text);
        // Leaves half a second of the 88. It is shown rounded up as one second, so zero appears
        // only on completion.
        Pass(87.5);
        Assert.Equal((0, "00:00:01"), (ends, timer.Text));
        // Half a second would have sufficed; the ten frames after it check that completion isn't
        // raised again.
        Pass(1);
        Assert.Equal((1, "00:00:00"), (ends, timer.Text));
        timer.SetLastCall(true);
        Assert.Equal("LAST CALL", timer.Text);

        void Pass(double seconds)
        {
            // Twenty frames make a second, so 87.5 seconds are 1750 frames. Clock and stage
            // advance by the same 0.05 in each, the clock first.
            for (int frame = 0; frame < Math.Round(seconds * 20); frame++)
            {
                clock.Pass(0.05);
                stage.Step(0.05f);
            }
        }
    }
}
