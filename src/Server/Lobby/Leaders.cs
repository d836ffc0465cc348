using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>The best players, persons and computers alike.</summary>
sealed class Leaders(People people, Calendar calendar)
{
    const int Most = 25;

    public void Register(Routes routes)
    {
        routes.Http("top_players", _ => By(account => account.Chips));
        routes.Http("daily_winners", _ => By(account => account.WonToday));
        calendar.DayBegan += ForgetWinners;
    }

    void ForgetWinners()
    {
        foreach (var person in people.All) person.Account.WonToday = 0;
    }

    JsonArray By(Func<Account, long> score) =>
        [.. people.All.Select(person => person.Account).Concat(Computer.All).OrderByDescending(score).Take(Most).Select(Row)];

    static JsonObject Row(Account account, int index) => new()
    {
        ["uid"] = $"{account.Id}",
        ["first_name"] = account.FirstName,
        ["last_name"] = account.LastName,
        ["chips"] = account.Balance,
        ["uid_hex"] = $"{account.Id:x}",
        ["level"] = account.Level,
        ["current_exp"] = account.Experience,
        ["vip"] = 0,
        ["installed"] = true,
        ["invite_disabled"] = false,
        ["sent_coins"] = 0,
        ["daily_win"] = account.WonToday,
        ["game_friend"] = false,
        ["rank"] = index + 1,
        ["platform"] = (int)account.Platform,
        ["platform_uid"] = account.PlatformUid,
    };
}
