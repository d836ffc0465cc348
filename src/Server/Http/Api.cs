using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Answers the game's HTTP calls: finds the player, and the feature that handles the call.</summary>
sealed class Api(Loop loop, People people, Routes routes, LoginAnswer login, Action<string> log)
{
    const int LongestNameInLog = 40;

    public async Task Answer(HttpContext http, IFormCollection form)
    {
        try
        {
            var answering = await loop.Ask(() => Answer(http.Request, form));
            if (answering is not null && await answering is { } answer) await Web.Write(http, answer);
            else http.Response.StatusCode = StatusCodes.Status404NotFound;
        }
        catch (Exception error) when (!http.RequestAborted.IsCancellationRequested)
        {
            log(error.ToString());
            http.Response.StatusCode = StatusCodes.Status500InternalServerError;
        }
    }

    /// <returns>Null if there is no such player, or nothing answers the call.</returns>
    async Task<JsonObject?> Answer(HttpRequest request, IFormCollection form)
    {
        var names = CallNames.Of(request.Query).ToList();
        var identity = Identify(request);
        if (identity.Proof == "") return null;
        var person = people.Find(identity);
        if (names.Exists(name => name.Name == "login"))
        {
            person ??= people.Make(identity, loop.Now);
            if (identity.Platform is not LoginPlatform.GUEST) people.ResetGuest(person); // not before: the answer to the move may get lost
            return login.For(new(person, request, form), identity);
        }
        if (person is null) return null;
        if (names is [("accept_tos" or "accept_pp", _)]) return [];

        // All handlers start on the loop, before the first await. What follows an await runs on other threads.
        var answers = new List<(string Name, Task<JsonNode?> Answer)>();
        foreach (var (name, argument) in names)
        {
            if (routes.Answer(name, new(person, request, form, argument)) is not { } answer)
            {
                string shown = VisibleText.Of(name);
                log($"Nothing answers the HTTP call \"{shown[..Math.Min(shown.Length, LongestNameInLog)]}\".");
                return null;
            }
            answers.Add((name, answer));
        }
        var all = new JsonObject();
        foreach (var (name, answer) in answers) all[name] = await answer;
        return all.Count > 0 ? all : null;
    }

    /// <summary>By the token of Facebook or Apple if the call has one, else by the device id.</summary>
    static Identity Identify(HttpRequest request) =>
        request.Query["facebook_access_token"].ToString() is { Length: > 0 } facebook ? new(LoginPlatform.FACEBOOK, facebook)
        : request.Headers["APPLE-IDENTIFY-TOKEN"].ToString() is { Length: > 0 } apple ? new(LoginPlatform.APPLE, apple)
        : new(LoginPlatform.GUEST, request.Query["device_id"].ToString());
}
