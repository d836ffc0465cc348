/*
 * Handles three kinds of HTTP calls. Pin and Assign look up the player on the loop with Find and
 * write their response after it. Track needs no player and doesn't use the loop. Assign and Track
 * read JSON with Body and answer through WriteWrapped, while Pin writes its answer unwrapped.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

/// <summary>The maker's services, as far as the game needs them: the privacy pin, experiments, tracking.</summary>
sealed class HalvexApi(Loop loop, People people)
{
    public async Task Pin(HttpContext http)
    {
        string token = http.Request.Headers.Authorization.ToString();
        // An unknown player and a wrong token get the same answer. The header must be the word
        // "token", a space and the person's token.
        var answer = await loop.Ask(() => Find($"{http.Request.RouteValues["player"]}") is { } person && Secrets.AreEqual(token, $"token {person.Token}")
            ? new JsonObject { ["status_code"] = 0, ["data"] = new JsonObject { ["app_id"] = 1, ["pin"] = "4711", ["player_id"] = person.Account.Id } }
            : new JsonObject { ["status_code"] = 1, ["error_data"] = new JsonObject { ["message"] = "invalid token" } });
        await Web.Write(http, answer);
    }

    public async Task Assign(HttpContext http)
    {
        var body = await Body(http);
        // Without a readable body, a valid id or a known player, the answer has the usual variant.
        string? variant = await loop.Ask(() => Find($"{body?["hvid"]}")?.Variant ?? Person.UsualVariant);
        await WriteWrapped(http, new JsonObject
        {
            ["data"] = new JsonArray(new JsonObject { ["experiment"] = "ccpa_all_games", ["variant"] = variant, ["variables"] = new JsonObject() })
        });
    }

    /// <summary>Takes what is tracked and keeps none of it.</summary>
    public static async Task Track(HttpContext http)
    {
        var body = await Body(http);
        var calls = (body?["data"] ?? body?["logs"]) as JsonArray;
        // Three tracked entries get [true,true,true], and a body without a list gets a plain true.
        await WriteWrapped(http, calls is null ? true : new JsonArray([.. calls.Select(_ => (JsonNode)true)]));
    }

    /// <summary>
    /// Accepts digits only: "", "-5" and " 5" give null, as does a number too large for a long.
    /// </summary>
    Person? Find(string id) => long.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out long number) ? people.Find(number) : null;

    /// <summary>
    /// Null also for valid JSON that is not an object, such as a list.
    /// </summary>
    static async Task<JsonObject?> Body(HttpContext http)
    {
        try { return await JsonNode.ParseAsync(http.Request.Body, cancellationToken: http.RequestAborted) as JsonObject; }
        catch (JsonException) { return null; }
    }

    /// <summary>With this flag the game wants status and headers inside the answer.</summary>
    static Task WriteWrapped(HttpContext http, JsonNode answer) => Web.Write(http, http.Request.Query["$http-200"] == "true"
        ? new JsonObject { ["statusCode"] = 200, ["headers"] = new JsonObject(), ["data"] = answer }
        : answer);
}
