using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>The leaderboards. The richest players include the computer players, with the chips that people have last seen at a table.</summary>
sealed class Leaders(People people, Calendar calendar, Tables tables)
{
    const int ListLength = 25;

    public void Register(Routes routes)
    {
        routes.Http("top_players", _ => Rank([.. Persons, .. Computer.All.Select(tables.LastMet)], account => account.Balance));
        routes.Http("daily_winners", _ => Rank(Persons.Where(account => account.WonToday > 0), account => account.WonToday));
        calendar.DayBegan += ForgetWinners;
    }

    void ForgetWinners()
    {
        foreach (var account in Persons) account.WonToday = 0;
    }

    IEnumerable<Account> Persons => people.All.Select(person => person.Account);

    /// <param name="shown">Selects the number that the list shows.</param>
    static JsonArray Rank(IEnumerable<Account> accounts, Func<Account, long> shown) =>
        [.. accounts.OrderByDescending(shown).ThenBy(account => account.Id).Take(ListLength).Select(Row)];

    static JsonObject Row(Account account, int index)
    {
        var row = Describe(account);
        row["rank"] = index + 1;
        return row;
    }

    /// <summary>A player as the game's lists show him.</summary>
    public static JsonObject Describe(Account account) => new()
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
        ["platform"] = (int)account.Platform,
        ["platform_uid"] = account.PlatformUid,
    };
}
