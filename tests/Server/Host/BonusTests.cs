/*
 * Checks the daily wheel and the hourly bonus, above all what they do when days are missed, the
 * clock is set or the player changes time zones. Most tests run a server on the field clock and
 * sign in as a single device, whose account is 1001 on a fresh server. They read the offer from
 * the login answer, claim it and compare the balance before and after through Chips. One test uses
 * DailyBonus directly, without a server.
 */
using System.Globalization;

namespace Quellin.Server.Tests;

public class BonusTests
{
    readonly Clock clock = new();

    [Fact]
    public async Task The_daily_wheel_pays_more_for_consecutive_days()
    {
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var client = new Client(fixture.Server, "phone", clock);
        // The fifth day is the highest step, so a sixth day in a row counts as 5 again.
        foreach (var day in new[] { 1, 2, 3, 4, 5, 5 })
        {
            var wheel = (await client.Call("action=login"))["login"]!["user"]!["popup_data"]!["dailybonus"]!;
            // The field spin holds the key of the winning entry in reels. On day 3 the total is
            // 600 plus that entry; a player without friends gets no further bonus.
            var total = 200 * day + (int)wheel["reels"]![(string)wheel["spin"]!]!;
            Assert.Equal((day, true, total), ((int)wheel["day"]!, (bool)wheel["available"]!, (int)wheel["total_amount"]!));

            var chips = await Chips(client);
            // A repeated claim is also answered with true, but the balance below shows that it
            // pays nothing.
            for (var again = 0; again < 2; again++) Assert.True((bool)(await client.Call("action=claim_dailybonus"))["claim_dailybonus"]!);
            Assert.Equal(chips + total, await Chips(client));
            fixture.Server.Do("days 1");
        }
        // The loop has already moved on to the day after the last claim. This skips that day
        // without a claim, and the row starts again at 1.
        fixture.Server.Do("days 1");
        Assert.Equal(1, (int)(await client.Call("action=login"))["login"]!["user"]!["popup_data"]!["dailybonus"]!["day"]!);
    }

    [Theory]
    [InlineData(true, 2), InlineData(false, 1)]
    public void Only_days_with_a_claim_count_as_consecutive(bool isClaimed, int nextDay)
    {
        var (wheel, today) = (new DailyBonus(), new DateOnly(2030, 1, 1));
        wheel.Draw(today, friends: 0, new Random(1));
        if (isClaimed) wheel.Claim();
        wheel.Draw(today.AddDays(1), friends: 0, new Random(1));
        Assert.Equal(nextDay, wheel.DaysInRow);
    }

    /// <summary>
    /// The bonus goes by steps: 9 friends bring nothing, 10 bring 50.
    /// </summary>
    [Theory]
    [InlineData(0, 0), InlineData(9, 0), InlineData(10, 50), InlineData(25, 100), InlineData(50, 200), InlineData(100, 400)]
    public async Task The_friends_bonus_is_fixed_when_the_wheel_is_drawn(int friends, int bonus)
    {
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var client = new Client(fixture.Server, "phone", clock);
        // Account 1001 must exist before the commands can refer to it.
        await client.SignIn();
        fixture.Server.Do($"crowd 1001 {friends}");
        // Draws the wheel for day 3, worth 600, with a prize of 5000. With 25 friends the total is
        // 600 + 5000 + 100 = 5700, whatever the number of friends becomes afterwards.
        fixture.Server.Do("bonus 1001 3 purple");
        fixture.Server.Do("crowd 1001 100"); // too late
        var wheel = (await client.Call("action=login"))["login"]!["user"]!["popup_data"]!["dailybonus"]!;
        Assert.Equal((friends, bonus, 600 + 5000 + bonus), ((int)wheel["friend_count"]!, (int)wheel["friend_bonus"]!, (int)wheel["total_amount"]!));
        long before = await Chips(client);
        await client.Call("action=claim_dailybonus");
        Assert.Equal(before + 5600 + bonus, await Chips(client));
    }

    [Fact]
    public async Task The_hourly_bonus_depends_on_the_hour()
    {
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var client = new Client(fixture.Server, "phone", clock);
        await client.SignIn();
        // Signing in starts the first hour, so nothing can be claimed yet.
        Assert.False(await Claim(client));
        // The prize grows by 50 up to 300, and the sixth hour pays 100 again.
        foreach (var prize in new[] { 100, 150, 200, 250, 300, 100 })
        {
            clock.Pass(3600);
            var chips = await Chips(client);
            Assert.True(await Claim(client));
            Assert.False(await Claim(client));
            Assert.Equal(chips + prize, await Chips(client));
        }
    }

    [Theory]
    [InlineData(-1, false), InlineData(-24, false), InlineData(-24 * 365, false)]
    [InlineData(-1, true), InlineData(-24 * 365, true), InlineData(24 * 365, true)]
    public async Task Nobody_waits_longer_than_an_hour_after_the_clock_was_set(int hours, bool hasRestarted)
    {
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        using var client = new Client(fixture.Server, "phone", clock);
        await client.SignIn();
        clock.Pass(1800);
        // Half of the hour has passed by now. While the server keeps running, setting the clock
        // back leaves the other 1800 s unchanged.
        clock.Set(clock.GetUtcNow().AddHours(hours));
        // After a restart the time of sign-in may lie ahead. Set back by one hour, the clock is 30
        // minutes before it, which would mean a wait of 90 minutes; it is limited to 3600 s. A
        // clock set forward leaves no wait.
        if (hasRestarted) await fixture.Restart();
        using var later = new Client(fixture.Server, "phone", clock);
        int wait = (int)(await later.Call("action=login"))["login"]!["user"]!["time_bonus"]!["seconds_left"]!;
        Assert.Equal(hours > 0 ? 0 : hasRestarted ? 3600 : 1800, wait);
        clock.Pass(wait);
        Assert.True(await Claim(later));
        Assert.False(await Claim(later));
    }

    // The hour of sign-in in each place, by the calendar of that place.
    [Theory]
    [InlineData("1T12+1 2T00+1 1T18-8 2T12-8 3T12-8", "1 2 - - 3")] // to the west, past midnight
    [InlineData("1T12-8 1T23-8 2T12+1 3T12+1", "1 - 2 3")] // to the east
    [InlineData("1T12+1 2T00+1 1T23+0 2T12+0 3T12+0", "1 2 - - 3")] // summer time ends at midnight
    [InlineData("9T12+0 2T12+0 3T12+0", "1 - 2")] // the clock was ahead
    [InlineData("8T12+0 9T12+0 1T12+0 9T18+0 10T12+0", "1 2 - - 3")] // the clock was behind for a moment
    public async Task Travellers_get_one_wheel_a_day_and_keep_their_row(string places, string expected)
    {
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        var days = new List<string>();
        // A place is written as day, hour and offset from UTC. In the first row 1T18-8 comes two
        // hours after midnight UTC on the 2nd, but locally it is still the 1st, so there is no new
        // wheel.
        foreach (string place in places.Split(' '))
        {
            var time = DateTimeOffset.ParseExact($"2030-01-{place}", "yyyy-MM-d'T'HHz", CultureInfo.InvariantCulture);
            clock.SetLocalTimeZone(TimeZoneInfo.CreateCustomTimeZone(place, time.Offset, place, place));
            clock.Set(time);
            // The server starts in the new zone with what it has saved, so the row must survive
            // both changes.
            await fixture.Restart();
            using var client = new Client(fixture.Server, "phone", clock);
            var wheel = (await client.Call("action=login"))["login"]!["user"]!["popup_data"]!["dailybonus"]!;
            days.Add((bool)wheel["available"]! ? $"{wheel["day"]}" : "-");
            // Claimed at each stop, even without a wheel, because only claimed days continue the
            // row.
            await client.Call("action=claim_dailybonus");
        }
        Assert.Equal(expected, string.Join(' ', days));
    }

    static async Task<bool> Claim(Client client) => (bool)(await client.Call("action=claim_time_bonus"))["claim_time_bonus"]!;

    /// <summary>
    /// Looks the balance up in the list of top players. Single throws if account 1001 is missing or
    /// listed twice.
    /// </summary>
    static async Task<long> Chips(Client client) => (long)(await client.Call("data=top_players"))["top_players"]!.AsArray()
        .Single(player => (string)player!["uid"]! == "1001")!["chips"]!;
}
