/*
 * Turns a login into the JSON that the game gets. For returns the person's NextLogin if there is
 * one; otherwise it signs the person in, builds the login from its user, server and legal parts,
 * and lets Routes.Complete work on it. Links depend on the port of the current connection, so they
 * are put in here, even into an answer prepared earlier.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Builds the answer to the HTTP login. Features add their own parts.</summary>
sealed class LoginAnswer(Loop loop, Listener listener, Routes routes)
{
    // Reserved for examples, so a test can search the game's logs for it.
    const string PlayerAddress = "203.0.113.7";

    public JsonObject For(HttpCall call, Identity identity)
    {
        var person = call.Person;
        string http = call.HttpBase;
        if (person.NextLogin is { } instead)
        {
            // A prepared answer serves one login, and the next one is normal again. As it returns
            // before SignIn, this login changes neither the platform's uid nor gets parts from the
            // features.
            person.NextLogin = null;
            if (instead["banned"] is JsonObject banned) AddPrivacy(banned, http); // even a banned player can ask for his data
            if (instead["login"]?["legal"] is JsonObject terms) AddLinks(terms, http);
            return instead;
        }
        // Comes before Login, which reads the person and the account for the answer. The device id
        // is empty if neither the form nor the address has one.
        person.SignIn(identity.Platform, device: call["device_id"]);
        var account = person.Account;
        bool isFacebook = identity.Platform is LoginPlatform.FACEBOOK;
        // Only a Facebook login sets this uid. If it is missing or no number, the account keeps
        // the one it had.
        if (isFacebook && long.TryParse(call["uid"], CultureInfo.InvariantCulture, out long uid)) account.PlatformUid = uid;
        var login = Login(person, http);
        // Gets the inner object and changes it in place, so it must run before the answer is
        // returned, and it can see the parts built above.
        routes.Complete(call, login);
        return new() { ["login"] = login };
    }

    JsonObject Login(Person person, string http) => new()
    {
        ["user"] = User(person),
        ["server"] = new JsonObject(),
        ["servers"] = Servers(person, http),
        ["game_settings"] = new JsonObject { ["invite_friend_reward"] = 100, ["game_theme"] = "default" },
        ["events_data"] = new JsonObject(),
        ["legal"] = AddLinks(new() { ["Type"] = "None", ["tos_updated"] = false, ["pp_updated"] = false }, http),
        ["files"] = new JsonObject(),
    };

    /// <summary>
    /// The same id is sent in three forms: for 1001, uid is the text "1001", uid_hex is "3e9" and
    /// hvid is the number 1001. Bans are sent as the seconds that are left, counted at the time of
    /// this answer, not as their end.
    /// </summary>
    JsonObject User(Person person)
    {
        var account = person.Account;
        return new()
        {
            ["uid"] = $"{account.Id}",
            ["ip"] = PlayerAddress,
            ["uid_hex"] = $"{account.Id:x}",
            ["locale"] = "en",
            ["first_name"] = account.FirstName,
            ["last_name"] = account.LastName,
            ["level"] = account.Level,
            ["email"] = "",
            ["status"] = 0,
            ["status_left"] = 0,
            ["popup_data"] = new JsonObject { ["rate"] = new JsonObject { ["show"] = !account.HidesRatePopup } },
            ["active_bans"] = new JsonObject(account.Bans.Select(ban =>
                KeyValuePair.Create(ban.Key.ToString(), (JsonNode?)loop.SecondsUntil(ban.Value)))),
            ["open_inbox_uid"] = 0,
            ["hvid"] = account.Id,
            ["halvex_auth_token"] = person.Token,
            ["halvex_app_id"] = 1,
        };
    }

    /// <summary>
    /// Reads the listener's port at each login, so the answer has the port of the current start.
    /// </summary>
    JsonObject Servers(Person person, string http)
    {
        var servers = new JsonObject
        {
            ["hosts"] = new JsonArray("127.0.0.1"),
            ["ports"] = new JsonArray(listener.Port),
            ["secret"] = person.Secret,
            ["img_url"] = http,
        };
        AddPrivacy(servers, http);
        return servers;
    }

    /// <summary>
    /// Changes the object it gets and returns the same one, so it works both inside an initializer
    /// and on a prepared answer. The address must end with a slash, because the page's name follows
    /// directly.
    /// </summary>
    static JsonObject AddLinks(JsonObject legal, string http)
    {
        legal["tos_link"] = $"{http}tos_pp?type=tos&lang=en";
        legal["pp_link"] = $"{http}tos_pp?type=pp&lang=en";
        return legal;
    }

    /// <summary>
    /// Writes into the servers of a normal login or the "banned" part of a prepared one, replacing
    /// values already there. The popup's address leads to the privacy pages that Web maps.
    /// </summary>
    static void AddPrivacy(JsonObject answer, string http)
    {
        answer["halvex_compliance_api_url"] = $"{http}compliance/";
        answer["halvex_gdpr_portal_url"] = "";
        answer["halvex_gdpr_popup_url"] = $"{http}privacy/";
        answer["halvex_customer_support_url"] = "";
        answer["halvex_gdpr_enabled"] = true;
    }
}
