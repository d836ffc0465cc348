using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>HTTP calls that change the player's account: further logins, accepted terms, and the answer to the rating popup.</summary>
sealed class AccountCalls(People people)
{
    public void Register(Routes routes)
    {
        routes.Http("check_facebook_account", call => Check(call.Person, LinkOf(call)));
        routes.Http("link_facebook_account", call => Link(call.Person, LinkOf(call)));
        routes.Http("reset_merged_accounts", call => Unlink(call.Person, new(LoginPlatform.GUEST, call["device_id"])));
        routes.Http("close_rate_popup", call => CloseRatePopup(call.Person, isForEver: call["dontshowagain"] == "1"));
    }

    static Identity LinkOf(HttpCall call) => new(LoginPlatform.FACEBOOK, call["link_facebook_access_token"]);

    JsonObject Check(Person person, Identity link)
    {
        bool isEmpty = link.Proof == "";
        bool canLink = CanLink(person, link);
        return new() { ["error"] = isEmpty ? "token_error" : "", ["link_available"] = canLink, ["login_available"] = !isEmpty && !canLink };
    }

    // An account has one login of each platform. A second one would lock out the player who uses the first.
    bool CanLink(Person person, Identity link) =>
        link.Proof != "" && people.Find(link) is null && !person.Account.Identities.ContainsKey(link.Platform);

    bool Link(Person person, Identity link)
    {
        if (!CanLink(person, link)) return false;
        people.Link(person, link);
        return true;
    }

    bool Unlink(Person person, Identity guest)
    {
        people.Unlink(person, guest);
        return true;
    }

    static bool CloseRatePopup(Person person, bool isForEver)
    {
        person.Account.HidesRatePopup |= isForEver;
        return true;
    }
}
