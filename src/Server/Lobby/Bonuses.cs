/*
 * Connects the daily wheel and the hourly bonus of each account with the client: it draws the
 * wheel, describes both bonuses at login and pays them when they are claimed. The state is in
 * Account.Daily and Account.Hourly; here are only the steps around it. The login shows the segment
 * and the total before the player claims them.
 */
using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>The daily wheel and the hourly bonus.</summary>
sealed class Bonuses(Loop loop, Calendar calendar, Random random)
{
    public void Register(Routes routes)
    {
        routes.Http("claim_dailybonus", call => ClaimDaily(call.Person));
        routes.Http("claim_time_bonus", call => call.Person.Pay(call.Person.Account.Hourly.Claim(loop)));
        routes.OnLogin(AddBonuses);
        routes.TestCommand("bonus", words => SetWheel(words.Person(0).Account, words.Number(1), words.Word(2)));
        routes.TestCommand("hour", words => words.Person(0).Account.Hourly.Restart(loop, TimeSpan.FromSeconds(words.Number(1))));
    }

    // The game repeats a claim when the response is lost, so a claim that was paid before succeeds, too.
    static bool ClaimDaily(Person person)
    {
        person.Pay(person.Account.Daily.Claim());
        return true;
    }

    // For tests: an unclaimed wheel, which the client learns of at its next login.
    void SetWheel(Account account, int day, string segment)
    {
        // IndexOf gives -1 for an unknown name. Both checks come before Set, so a wrong command
        // leaves the wheel as it was.
        int index = DailyBonus.Segments.Select(each => each.Name).ToList().IndexOf(segment);
        if (index < 0 || day is < 1 or > DailyBonus.LongestRow) throw new ArgumentException($"There is no wheel of day {day} with a segment {segment}.");
        account.Daily.Set(calendar.Today, day, account.Contacts.Friends.Count, index);
    }

    /// <summary>
    /// Draw comes before Describe, which reads the drawn segment. The login must already have
    /// "user" with "popup_data" in it, or this throws.
    /// </summary>
    void AddBonuses(HttpCall call, JsonObject login)
    {
        var account = call.Person.Account;
        account.Daily.Draw(calendar.Today, account.Contacts.Friends.Count, random);
        login["user"]!["popup_data"]!["dailybonus"] = Describe(account.Daily);
        login["user"]!["time_bonus"] = Describe(account.Hourly);
    }

    /// <summary>
    /// Segment is an index into DailyBonus.Segments. The names of the segments become keys of
    /// "reels", so they must differ.
    /// </summary>
    static JsonObject Describe(DailyBonus bonus) => new()
    {
        ["friend_bonus"] = bonus.ForFriends,
        ["day_bonus"] = bonus.ForDays,
        ["multipler"] = 1,
        ["spin"] = DailyBonus.Segments[bonus.Segment].Name,
        ["spin_bonus"] = DailyBonus.Segments[bonus.Segment].Chips,
        ["reels"] = new JsonObject(DailyBonus.Segments.Select(segment => KeyValuePair.Create(segment.Name, (JsonNode?)segment.Chips))),
        ["friend_count"] = bonus.Friends,
        ["day"] = bonus.DaysInRow,
        ["available"] = !bonus.IsClaimed,
        ["total_amount"] = bonus.Total,
        ["ad_multiplier"] = "1.5",
    };

    /// <summary>
    /// Rounds up, so that 0 seconds are shown only when the bonus is ready: 0.2 seconds left give 1
    /// and not ready, 0 or less gives 0 and ready.
    /// </summary>
    JsonObject Describe(HourlyBonus bonus)
    {
        double seconds = bonus.UpdateTimeLeft(loop).TotalSeconds;
        return new()
        {
            ["step"] = bonus.Step,
            ["prizes"] = new JsonArray([.. HourlyBonus.Prizes.Select(prize => (JsonNode)prize)]),
            ["ready_to_collect"] = seconds <= 0,
            ["seconds_left"] = Math.Max(0, (int)Math.Ceiling(seconds)),
            ["seconds_between_claims"] = (int)HourlyBonus.Pause.TotalSeconds,
        };
    }
}
