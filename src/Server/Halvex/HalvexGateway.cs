/*
 * Wraps the handlers of the Halvex services with authorisation, parsing of the body, error answers
 * and recording. Answer identifies the caller from the headers, reads the body, and then checks in
 * Admit whether the caller may act for the player named there. Both checks run on the loop,
 * because they read the players, while the handler runs outside it with the finished HalvexCall.
 * The call is recorded only after the handler has succeeded, with the items that it put into Kept.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

/// <summary>Authorises calls to the Halvex services, and records accepted ones.</summary>
sealed class HalvexGateway(Loop loop, People people, ServerOptions options)
{
    const string WrongCaller = "INVALID_AUTHORIZATION";

    /// <summary>
    /// A repeated property fails while parsing, with the JsonException that On turns into status
    /// 400.
    /// </summary>
    static readonly JsonDocumentOptions strict = new() { AllowDuplicateProperties = false };

    readonly string? appSecret = Environment.GetEnvironmentVariable("APP_SECRET");
    readonly ReceivedCalls received = new(options);
    /// <summary>
    /// The status for forced failures, where 0 means none. While it is set, a null failingUser
    /// means that all calls fail.
    /// </summary>
    int failure;
    long? failingUser;

    /// <summary>For tests: all calls fail, or those of one player. 0 ends it.</summary>
    public void FailWith(int status, long? user)
    {
        failure = status;
        failingUser = user;
    }

    /// <summary>
    /// Takes digits only: "42" can be found, but "-42", " 42" and an empty text give null.
    /// </summary>
    public Person? Find(string id) =>
        long.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out long number) ? people.Find(number) : null;

    /// <param name="answer">Runs on another thread than the loop, because there may be thousands of items.</param>
    public void On(Routes routes, string pattern, Func<HalvexCall, JsonNode?> answer) =>
        On(routes, pattern, call => Task.FromResult(answer(call)));

    /// <inheritdoc cref="On(Routes, string, Func{HalvexCall, JsonNode?})"/>
    public void On(Routes routes, string pattern, Func<HalvexCall, Task<JsonNode?>> answer) => routes.Page(pattern, async http =>
    {
        // Handlers may read the JSON without checking its types, since a wrong type throws
        // InvalidOperationException and ends as status 400 too.
        try { await Answer(http, answer); }
        catch (Exception error) when (error is JsonException or InvalidOperationException) { await Write(http, StatusCodes.Status400BadRequest); }
    });

    /// <inheritdoc cref="ReceivedCalls.Add"/>
    public void Keep(HalvexCall call) => received.Add(call);

    async Task Answer(HttpContext http, Func<HalvexCall, Task<JsonNode?>> answer)
    {
        // Done before the body is read, so that only a known caller may send a large one.
        var caller = await loop.Ask(() => Identify(http.Request));
        if (caller is null)
        {
            await Write(http, StatusCodes.Status401Unauthorized);
            return;
        }
        Web.AllowLargeBody(http);
        var body = await ReadBody(http);
        // Set inside the callback below and read after it. A call that isn't admitted gets 401
        // even while failures are forced.
        int status = 0;
        var call = await loop.Ask(() =>
        {
            var admitted = Admit(http.Request, caller, body);
            if (failure != 0 && (failingUser is null || failingUser == admitted?.User)) status = failure;
            return admitted;
        });
        if (call is null || status != 0)
        {
            await Write(http, call is null ? StatusCodes.Status401Unauthorized : status);
            return;
        }
        var reply = await answer(call);
        received.Add(call);
        await Write(http, StatusCodes.Status200OK, reply);
    }

    static async Task<JsonObject> ReadBody(HttpContext http)
    {
        // A GET has no body to parse, so the handler gets an empty object.
        if (HttpMethods.IsGet(http.Request.Method)) return [];
        var body = await JsonNode.ParseAsync(http.Request.Body, null, strict, http.RequestAborted);
        return body as JsonObject ?? throw new JsonException("This is no object.");
    }

    /// <returns>Null if the caller isn't authorised.</returns>
    Caller? Identify(HttpRequest request)
    {
        if (request.Headers["app-id"].ToString() is not ("1" or "2")) return null;
        // Without an APP_SECRET in the environment, every call as the app is refused.
        if (request.Headers["auth-type"] == "app")
            return appSecret is { Length: > 0 } && Secrets.AreEqual(request.Headers["app-secret"].ToString(), appSecret) ? new(null) : null;
        string token = request.Headers.Authorization.ToString();
        return people.All.FirstOrDefault(person => Secrets.AreEqual(token, $"token {person.Token}")) is { } person ? new(person) : null;
    }

    /// <returns>Null if a player calls for another one.</returns>
    HalvexCall? Admit(HttpRequest request, Caller caller, JsonObject body)
    {
        string path = request.Path.ToString().TrimStart('/');
        // The app may name any player in "hvid". If nobody has that id, the call goes on without a
        // person, and its User is 0.
        if (caller.Player is not { } player) return new(path, body, Find($"{body["hvid"]}"), isApp: true);
        // Compared as text, so the number 42 and the string "42" both match player 42. A missing
        // "hvid" means the caller himself.
        bool isOwn = body["hvid"] is not { } user || $"{user}" == $"{player.Account.Id}";
        return isOwn ? new(path, body, player, isApp: false) : null;
    }

    /// <summary>If the address has the flag "$http-200", status and headers are part of the response's JSON.</summary>
    static Task Write(HttpContext http, int status, JsonNode? answer = null)
    {
        bool isRefused = status == StatusCodes.Status401Unauthorized;
        if (http.Request.Query["$http-200"] == "true")
        {
            var headers = isRefused ? new JsonObject { ["ERROR-CATEGORY"] = WrongCaller } : [];
            return Web.Write(http, new JsonObject { ["statusCode"] = status, ["headers"] = headers, ["data"] = answer });
        }
        http.Response.StatusCode = status;
        if (isRefused) http.Response.Headers["ERROR-CATEGORY"] = WrongCaller;
        return Web.Write(http, answer);
    }

    /// <param name="Player">Null if the program itself calls.</param>
    sealed record Caller(Person? Player);
}
