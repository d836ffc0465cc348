/*
 * Registers the addresses of the Halvex services and answers them locally. Most go through the
 * gateway, which authorises the call, runs one of the handlers here and then records what the
 * handler has put into Kept. Handlers for lists use Each, which checks the items one by one, and
 * those for single calls keep the whole body. The pin and the installation report don't pass
 * through the gateway's authorisation: SendPin compares the token itself, and TakeInstallation is
 * an ordinary call of the game.
 */
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

sealed partial class SavedState
{
    /// <summary>The key for all players' tokens. Tokens must stay valid, because calls may be delayed by days.</summary>
    public string TokenKey { get; set; } = Secrets.New();
}

/// <summary>The Halvex services that the game needs: the privacy pin, experiments, tracking, remote logs.</summary>
sealed class HalvexServices(Loop loop, People people, ServerOptions options)
{
    const string Experiment = "ccpa_all_games";
    const string Whitelist = $"/optimize/v3/experiments/{Experiment}/environment/production/whitelist";

    /// <summary>
    /// Each type opens an address in RegisterTracking and is also accepted as "htrackEvent" in
    /// logMulti, so a new entry does both.
    /// </summary>
    static readonly string[] trackTypes =
    [
        "count", "countDetail", "perf", "language", "numFriends", "appFriend", "demographic", "auth", "associate", "visit", "visitSendKey",
        "session", "install", "installSendKey", "preInstall", "preinstallSendkey", "uninstall", "social", "socialNetworkTransition",
        "milestone", "level", "goodsPurchase", "goodsUse", "economy", "payment", "userAgent", "message", "messageClickSendKey",
        "messageClick", "messageSendKey"
    ];

    readonly HalvexGateway gateway = new(loop, people, options);

    public void Register(Routes routes)
    {
        routes.Page("/compliance/apps/{app}/players/{player}/pin", SendPin);
        routes.Page("/track/drop", http => Web.Write(http, true));
        routes.Http("adjust_install", TakeInstallation);
        RegisterTracking(routes);
        gateway.On(routes, "/optimize/v3/assignments", Assign);
        gateway.On(routes, "/optimize/v3/events", call => new JsonObject { ["data"] = Each(call, "events", item => item is JsonObject, TakeEvent) });
        if (options.IsDevelopment) gateway.On(routes, Whitelist, EditWhitelist);
        gateway.On(routes, "/log/v1/app/{app}/level/{level}", TakeLog);
        gateway.On(routes, "/log/v1/app/{app}/levels", TakeLogs);
        gateway.On(routes, "/log/v1/app/{app}/perf/sn/{network}/client/{client}/metric/{metric}", TakeLog);
        gateway.On(routes, "/log/v1/app/{app}/perf/sn/{network}/client/{client}/metrics", TakeLogs);
        // The words 503 and 42 make the calls of player 42 fail with 503; 503 alone affects
        // everybody, and 0 ends it.
        routes.TestCommand("services", words => gateway.FailWith(words.Number(0), words.Count > 1 ? words.Number(1) : null));
    }

    void RegisterTracking(Routes routes)
    {
        // IsCall must come first: it guarantees an object, which the index after it needs.
        gateway.On(routes, "/track/logMulti", call => Each(call, "data", item => IsCall(item) && IsKnown(item!["htrackEvent"]), TakeFlag));
        gateway.On(routes, "/track/logMultiCount", call => Each(call, "logs", IsCall, TakeFlag));
        // Only the first letter changes, so "countDetail" becomes /track/logCountDetail.
        foreach (string type in trackTypes) gateway.On(routes, $"/track/log{char.ToUpperInvariant(type[0])}{type[1..]}", TakeCall);
        gateway.On(routes, "/track/setDeferredTrack", TakeCall);
        gateway.On(routes, "/track/buildSendKey", _ => Secrets.New());
        gateway.On(routes, "/track/rebuildSendKey", _ => Secrets.New());
        gateway.On(routes, "/track/initDeferredTrack", _ => new JsonObject { ["data"] = Secrets.New() });
        gateway.On(routes, "/track/getAnalyticsFlow", DescribeFlow);
        gateway.On(routes, "/track/getSandboxAndAnalyticsFlow", DescribeFlow);
    }

    /// <summary>An installation reports its id for advertisers.</summary>
    async Task<JsonNode?> TakeInstallation(HttpCall call)
    {
        string number = call["adid"];
        if (number == "") return false;
        // No handler of the gateway runs here, so the call is built by hand and its body is put
        // into Kept before it is stored. The object is created before Task.Run, because its
        // constructor reads the person.
        var kept = new HalvexCall("adjust_install", new() { ["adid"] = number }, call.Person, isApp: false);
        kept.Kept.Add(kept.Body);
        await Task.Run(() => gateway.Keep(kept));
        return true;
    }

    /// <summary>
    /// A wrong player and a wrong token get the same answer, and the error is in "status_code"
    /// within the JSON, not in the HTTP status. The comparison runs on the loop because it reads
    /// the player.
    /// </summary>
    async Task SendPin(HttpContext http)
    {
        string token = http.Request.Headers.Authorization.ToString();
        string player = $"{http.Request.RouteValues["player"]}";
        var answer = await loop.Ask(() => gateway.Find(player) is { } person && Secrets.AreEqual(token, $"token {person.Token}")
            ? new JsonObject { ["status_code"] = 0, ["data"] = new JsonObject { ["app_id"] = 1, ["pin"] = "4711", ["player_id"] = person.Account.Id } }
            : new JsonObject { ["status_code"] = 1, ["error_data"] = new JsonObject { ["message"] = "invalid token" } });
        await Web.Write(http, answer);
    }

    /// <summary>Gives the named players their variants, and answers which ones all have.</summary>
    async Task<JsonNode?> EditWhitelist(HalvexCall call) => await loop.Ask(() =>
    {
        // Unknown ids are skipped, and an entry without "variant" sets an empty one. A GET has an
        // empty body, so it changes nothing and only reads the list. HalvexCall copies the variant
        // when it is created, so a change takes effect with the next call.
        foreach (var (id, entry) in call.Body)
            if (gateway.Find(id) is { } person) person.Variant = $"{entry?["variant"]}";
        var variants = new JsonObject();
        foreach (var person in people.All) variants[$"{person.Account.Id}"] = new JsonObject { ["variant"] = person.Variant };
        return new JsonObject { ["data"] = new JsonObject { ["whitelist"] = variants } };
    });

    static JsonObject DescribeFlow(HalvexCall call) =>
        new() { ["data"] = new JsonObject { ["analyticsFlow"] = "local", ["isSandbox"] = false } };

    /// <summary>
    /// A call needs a time that is a whole number: 1700 passes, but "1700" as a string and 17.5
    /// don't.
    /// </summary>
    static bool IsCall(JsonNode? item) =>
        item is JsonObject call && call["clientDeviceTs"] is JsonValue time && time.TryGetValue<long>(out _);

    static bool IsKnown(JsonNode? type) => type is JsonValue value && value.TryGetValue(out string? text) && trackTypes.Contains(text);

    /// <summary>
    /// The bool converts to a JSON value, so the client gets true or false in the place of each
    /// item.
    /// </summary>
    static JsonNode TakeFlag(JsonNode? item, bool isTaken) => isTaken;

    /// <summary>
    /// A JSON node can have only one parent, and this one still belongs to the request, so it has
    /// to be cloned for the answer.
    /// </summary>
    static JsonObject TakeEvent(JsonNode? item, bool isTaken) =>
        new() { ["experiment"] = item?["experiment"]?.DeepClone(), ["success"] = true };

    /// <summary>
    /// The body isn't checked beyond being an object, so the call is accepted whatever it contains.
    /// </summary>
    static JsonNode TakeCall(HalvexCall call)
    {
        call.Kept.Add(call.Body);
        return true;
    }

    static JsonNode TakeLog(HalvexCall call)
    {
        call.Kept.Add(call.Body);
        return new JsonObject();
    }

    /// <summary>
    /// The answer ignores whether an item was taken: one that is no object isn't stored, but gets
    /// status 0 as well.
    /// </summary>
    static JsonObject TakeLogs(HalvexCall call) =>
        new() { ["data"] = Each(call, "data", item => item is JsonObject, (_, _) => new JsonObject { ["status_code"] = 0 }) };

    /// <summary>Stores the valid items and returns a result for each.</summary>
    static JsonArray Each(HalvexCall call, string key, Predicate<JsonNode?> isFine, Func<JsonNode?, bool, JsonNode> answer)
    {
        var answers = new JsonArray();
        foreach (var item in call.Body[key] as JsonArray ?? [])
        {
            bool isTaken = isFine(item);
            answers.Add(answer(item, isTaken));
            if (isTaken) call.Kept.Add(item!.AsObject());
        }
        return answers;
    }

    /// <summary>
    /// Uses the variant copied into the call, not the person's own, because this runs outside the
    /// loop.
    /// </summary>
    static JsonObject Assign(HalvexCall call) => new()
    {
        ["data"] = new JsonArray([.. (call.Body["assignments"] as JsonArray ?? []).Select(item => Assign($"{item?["experiment"]}", call.Variant))])
    };

    /// <summary>
    /// An unknown experiment gets an error in its own entry, so the others in the same request are
    /// still answered.
    /// </summary>
    static JsonObject Assign(string experiment, string variant) => experiment == Experiment
        ? new JsonObject { ["experiment"] = experiment, ["variant"] = variant, ["variables"] = new JsonObject() }
        : new JsonObject
        {
            ["experiment"] = experiment,
            ["error"] = new JsonObject { ["code"] = "EXPERIMENT_DOES_NOT_EXIST", ["message"] = "There is no such experiment." }
        };
}
