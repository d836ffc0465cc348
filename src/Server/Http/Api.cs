using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>What the game asks of its server over HTTP. It is answered on the loop.</summary>
sealed class Api(Loop loop, People people, LoginAnswer login)
{
    /// <summary>Nothing: there is no such player, or no such data.</summary>
    public JsonObject? Answer(HttpRequest request, IFormCollection form)
    {
        var names = CallNames.Of(request.Query).ToList();
        var identity = Identify(request);
        if (identity.Proof == "") return null;
        if (names.Contains("login")) return login.For(people.Find(identity) ?? people.Make(identity, loop.Now), identity, request);
        if (people.Find(identity) is not { } person) return null;
        if (names is ["accept_tos" or "accept_pp"]) return [];

        var answer = new JsonObject();
        foreach (string name in names)
        {
            if (Answer(name, person, request, form) is { } part) answer[name] = part;
            else if (request.Query.ContainsKey("action")) answer[name] = true;
            else return null;
        }
        return answer;
    }

    JsonNode? Answer(string name, Person person, HttpRequest request, IFormCollection form) => name switch
    {
        "check_facebook_account" => CheckAccount(LinkOf(request)),
        "link_facebook_account" => Link(person, LinkOf(request)),
        "reset_merged_accounts" => Unlink(person),
        "claim_dailybonus" => Pay(person, person.Account.Daily.Claim()) || true, // The game asks again when an answer is lost.
        "claim_time_bonus" => Pay(person, person.Account.Hourly.Claim(loop.Now)),
        "close_rate_popup" => CloseRatePopup(person, isForEver: form["dontshowagain"] == "1"),
        "top_players" => Leaders.By(people, account => account.Chips),
        "daily_winners" => Leaders.By(people, account => account.WonToday),
        _ => Later.Answer(name),
    };

    /// <summary>By the token of an account elsewhere if the call has one, else by the device.</summary>
    static Identity Identify(HttpRequest request) =>
        request.Query["facebook_access_token"].ToString() is { Length: > 0 } facebook ? new(LoginPlatform.FACEBOOK, facebook)
        : request.Headers["APPLE-IDENTIFY-TOKEN"].ToString() is { Length: > 0 } apple ? new(LoginPlatform.APPLE, apple)
        : new(LoginPlatform.GUEST, request.Query["device_id"].ToString());

    static Identity LinkOf(HttpRequest request) => new(LoginPlatform.FACEBOOK, request.Query["link_facebook_access_token"].ToString());

    JsonObject CheckAccount(Identity link)
    {
        var (isEmpty, isKnown) = (link.Proof == "", people.Find(link) is not null);
        return new() { ["error"] = isEmpty ? "token_error" : "", ["link_available"] = !isEmpty && !isKnown, ["login_available"] = isKnown };
    }

    bool Link(Person person, Identity link)
    {
        if (link.Proof == "" || people.Find(link) is not null) return false;
        people.Link(person, link);
        return true;
    }

    bool Unlink(Person person)
    {
        people.Unlink(person);
        return true;
    }

    static bool Pay(Person person, int chips)
    {
        if (chips == 0) return false;
        person.Account.Chips += chips;
        person.TellBalance();
        return true;
    }

    static bool CloseRatePopup(Person person, bool isForEver)
    {
        person.Account.HidesRatePopup |= isForEver;
        return true;
    }
}
