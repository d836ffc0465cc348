/*
 * Keeps at most one waiting fault for a name and uses it up on the first request that has this
 * name. Methods such as Slow and Fail store a fault, which replaces an earlier one of the same
 * name. Pass stands in front of the normal answer: it takes a fault on the loop, then runs either
 * that or the answer.
 */
using Microsoft.AspNetCore.Http;

namespace Quellin.Server;

/// <summary>Simulates faults for tests: the next HTTP call of a name is slow, fails or gets a wrong answer.</summary>
sealed class HttpFaults(Loop loop, NetworkSimulation network)
{
    readonly Dictionary<string, Func<HttpContext, RequestDelegate, Task>> next = [];

    public void Slow(string name, int milliseconds) => next[name] = async (http, answer) =>
    {
        await network.Hold(TimeSpan.FromMilliseconds(milliseconds), loop.Clock, http.RequestAborted);
        await answer(http);
    };

    public void Fail(string name, int status) => next[name] = (http, _) =>
    {
        http.Response.StatusCode = status;
        return Task.CompletedTask;
    };

    public void Garble(string name) => Say(name, "<html>This is no JSON.");

    public void Say(string name, string text) => next[name] = (http, _) => http.Response.WriteAsync(text);

    public void Swallow(string name) => next[name] = (http, _) => network.Hold(Timeout.InfiniteTimeSpan, loop.Clock, http.RequestAborted);

    /// <summary>Handles the next call, but drops the response.</summary>
    public void Lose(string name) => next[name] = async (http, answer) =>
    {
        // The call still has its effects on the server, but its output goes nowhere, and the abort
        // then breaks the connection.
        http.Response.Body = Stream.Null;
        await answer(http);
        http.Abort();
    };

    public async Task Pass(HttpContext http, RequestDelegate answer)
    {
        // An outage aborts the requests under way. Disposing the registration ends this link when
        // the request is done.
        using var outage = network.Outage.Token.Register(http.Abort);
        // The query is lazy and stops at the first match, so faults for the request's other names
        // keep waiting.
        var fault = await loop.Ask(() => Names(http.Request).Select(Take).FirstOrDefault(fault => fault is not null));
        await (fault?.Invoke(http, answer) ?? answer(http));
    }

    Func<HttpContext, RequestDelegate, Task>? Take(string name) => next.Remove(name, out var fault) ? fault : null;

    /// <summary>
    /// Names from the query come first, then the parts of the path, so "tos_pp" matches a page that
    /// has no action.
    /// </summary>
    static IEnumerable<string> Names(HttpRequest request) =>
        CallNames.Of(request.Query).Select(call => call.Name)
            .Concat(request.Path.ToString().Split('/', StringSplitOptions.RemoveEmptyEntries));
}
