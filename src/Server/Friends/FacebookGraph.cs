/*
 * Answers the requests that would otherwise go to Facebook: a person's data, friends, pictures and
 * the pages for sharing. The bearer token is looked up as a Facebook identity, and the answer is
 * put together inside the loop, where the accounts are read; only the finished JSON is written
 * outside it. Pictures and share pages need neither a token nor the loop.
 */
using System.Reflection;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Simulates Facebook's API with the accounts that have signed in with the simulated Facebook.</summary>
sealed class FacebookGraph(Loop loop, People people)
{
    const int MostFriends = 100, Faces = 10;

    public void Register(Routes routes)
    {
        routes.Page("/graph/{id}/picture", SendPicture);
        routes.Page("/graph/{**path}", Answer);
        routes.Page("/sharer/sharer.php", http => ShowShare(http, "u"));
        routes.Page("/share", http => ShowShare(http, "text", "url"));
        routes.Http("invites_sent", _ => true);
    }

    async Task Answer(HttpContext http)
    {
        string token = Uri.UnescapeDataString($"{http.Request.Headers.Authorization}".Replace("Bearer ", ""));
        string path = $"{http.Request.RouteValues["path"]}";
        // Null means that no account has the token, which becomes status 400 with an error object.
        var answer = await loop.Ask(() =>
            people.Find(new Identity(LoginPlatform.FACEBOOK, token)) is { } person ? Answer(person, path, http.Request) : null);
        if (answer is null) http.Response.StatusCode = StatusCodes.Status400BadRequest;
        await Web.Write(http, answer ?? new JsonObject { ["error"] = new JsonObject { ["message"] = "Nobody has this token." } });
    }

    JsonObject Answer(Person person, string path, HttpRequest request)
    {
        // A post gets a new random id as if something had been published, but nothing is stored.
        if (HttpMethods.IsPost(request.Method)) return new() { ["id"] = $"{Guid.NewGuid():N}" };
        // Accounts whose platform id is 0 are left out, as they couldn't be told apart by it.
        var all = people.All.Where(other => other.Account.PlatformUid != 0 && other.UsesFacebook()).ToList();
        if (request.Query["ids"].ToString() is { Length: > 0 } ids)
        {
            // The answer is an object with the ids as names. For "5,9,5", if only 5 is known, it
            // has the single member "5"; unknown ids are left out without an error.
            var wanted = ids.Split(',').ToHashSet();
            return new(all.Where(other => wanted.Contains(IdOf(other))).Select(other =>
                KeyValuePair.Create(IdOf(other), (JsonNode?)Describe(other))));
        }
        if (request.Query["fields"].ToString().StartsWith("friends", StringComparison.Ordinal))
        {
            var friends = all.Where(person.IsFriendOf).Take(MostFriends);
            return new() { ["friends"] = new JsonObject { ["data"] = new JsonArray([.. friends.Select(Describe)]) } };
        }
        // A path that is nobody's id, such as "me", means the owner of the token.
        return Describe(all.Find(other => IdOf(other) == path) ?? person);
    }

    static string IdOf(Person person) => $"{person.Account.PlatformUid}";

    static JsonObject Describe(Person person) => new()
    {
        ["id"] = IdOf(person),
        ["first_name"] = person.Account.FirstName,
        ["last_name"] = person.Account.LastName ?? "",
    };

    static async Task SendPicture(HttpContext http)
    {
        // A text that isn't a number leaves the id at 0 and so gets the first face.
        _ = long.TryParse($"{http.Request.RouteValues["id"]}", out long id);
        http.Response.ContentType = "image/jpeg";
        // The last digit chooses the face: 123 gets 3.jpg. Taking the remainder before the
        // absolute value matters, because Math.Abs throws for the smallest long. The assembly must
        // contain 0.jpg to 9.jpg as resources with just these names.
        await using var face = Assembly.GetExecutingAssembly().GetManifestResourceStream($"{Math.Abs(id % Faces)}.jpg")!;
        await face.CopyToAsync(http.Response.Body);
    }

    // Plain text, so that browsers don't execute anything in it.
    static Task ShowShare(HttpContext http, params string[] parts)
    {
        http.Response.ContentType = "text/plain; charset=utf-8";
        http.Response.Headers.XContentTypeOptions = "nosniff";
        // A parameter that is missing from the query leaves an empty line.
        string shared = string.Join('\n', parts.Select(part => http.Request.Query[part].ToString()));
        return http.Response.WriteAsync($"This would be shared:\n\n{shared}");
    }
}
