using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// Where each feature registers what it answers and adds. All that is registered runs on the loop, except for pages and for the part of an
/// HTTP answer that comes as a task. A handler that throws is logged and harms no other feature.
/// </summary>
sealed class Routes(Action<string> log)
{
    readonly Dictionary<Type, Action<Person, Request>> requests = [];
    readonly Dictionary<string, Func<HttpCall, Task<JsonNode?>>> calls = [];
    readonly Dictionary<string, Action<TestArguments>> testCommands = [];
    readonly Dictionary<string, RequestDelegate> pages = [];
    readonly List<Action<Person, LoginResponse>> welcomes = [];
    readonly List<Action<HttpCall, JsonObject>> logins = [];
    readonly List<Action<Person>> connected = [];
    readonly List<Action<Person>> disconnected = [];

    public IReadOnlyDictionary<string, RequestDelegate> Pages => pages;

    /// <summary>Answers a request of the socket.</summary>
    public void On<TRequest>(Action<Person, TRequest> answer) where TRequest : Request =>
        requests.Add(typeof(TRequest), (person, request) => answer(person, (TRequest)request));

    /// <summary>Answers an HTTP call by the name of its "action" or "data".</summary>
    public void Http(string name, Func<HttpCall, JsonNode?> answer) => Http(name, call => Task.FromResult(answer(call)));

    /// <summary>The same for an answer that takes a while. Only what comes before the first await is on the loop.</summary>
    public void Http(string name, Func<HttpCall, Task<JsonNode?>> answer) => calls.Add(name, answer);

    /// <summary>Answers any address below <see cref="LocalServer.HttpBase"/>. Anybody may call it, and it runs on another thread.</summary>
    public void Page(string pattern, RequestDelegate answer) => pages.Add(pattern, answer);

    /// <summary>Adds to the answer of the HTTP login: its members "user", "game_settings" and so on.</summary>
    public void OnLogin(Action<HttpCall, JsonObject> add) => logins.Add(add);

    /// <summary>Adds to the answer of the socket login.</summary>
    public void OnWelcome(Action<Person, LoginResponse> add) => welcomes.Add(add);

    /// <summary>The player's socket has signed in, and the answer is sent.</summary>
    public void OnConnected(Action<Person> then) => connected.Add(then);

    /// <summary>The player's socket is gone.</summary>
    public void OnDisconnected(Action<Person> then) => disconnected.Add(then);

    /// <summary>A command for tests: its first word, and what to do with the others.</summary>
    public void TestCommand(string name, Action<TestArguments> run) => testCommands.Add(name, run);

    /// <returns>False if no feature answers such requests.</returns>
    public bool Answer(Person person, Request request)
    {
        if (!requests.TryGetValue(request.GetType(), out var answer)) return false;
        answer(person, request);
        return true;
    }

    /// <returns>Null if no feature answers calls of this name.</returns>
    public Task<JsonNode?>? Answer(string name, HttpCall call) => calls.GetValueOrDefault(name)?.Invoke(call);

    public void Complete(HttpCall call, JsonObject login) => RunEach(logins, add => add(call, login));

    public void Complete(Person person, LoginResponse welcome) => RunEach(welcomes, add => add(person, welcome));

    public void Connected(Person person) => RunEach(connected, then => then(person));

    public void Disconnected(Person person) => RunEach(disconnected, then => then(person));

    /// <returns>False if there is no such command.</returns>
    public bool RunTestCommand(string name, TestArguments arguments)
    {
        if (!testCommands.TryGetValue(name, out var run)) return false;
        run(arguments);
        return true;
    }

    void RunEach<THandler>(List<THandler> handlers, Action<THandler> run)
    {
        foreach (var handler in handlers)
        {
            try { run(handler); }
            catch (Exception error) { log(error.ToString()); }
        }
    }
}
