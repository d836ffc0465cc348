/*
 * Tests the HTTP services that ask for a token and an app id: what they answer, what they store
 * and whom they refuse. SignIn takes the token from a game login and puts it into the headers of
 * an HttpClient, and Post sends a JSON body with it. ReadReceived then shows what the server kept,
 * so that an answer can be checked against the record. Post parses the answer only after a success
 * status and otherwise returns null for it.
 */
using System.Net;
using System.Text;
using System.Text.Json.Nodes;

namespace Quellin.Server.Tests;

public sealed class HalvexTests
{
    [Fact]
    public async Task The_pin_requires_a_valid_token()
    {
        await using var fixture = await ServerFixture.Open();
        using var http = await SignIn(fixture, token: "token 0");
        // The refusal is read from the parsed answer, so it has to arrive with a success status
        // and carry its error in the body.
        Assert.Equal("invalid token", (string)(await Post(http, "compliance/apps/1/players/1001/pin", "{}")).Answer!["error_data"]!["message"]!);
        using var player = await SignIn(fixture);
        Assert.Equal("4711", (string)(await Post(player, "compliance/apps/1/players/1001/pin", "{}")).Answer!["data"]!["pin"]!);
    }

    /// <summary>
    /// Calls with a list get one result per entry, in order, and only accepted entries are kept. Of
    /// the five in logMulti just the first has a known event, so the count is 1. A clientDeviceTs
    /// given as text is refused. Two empty log entries are both kept, and getAnalyticsFlow only
    /// asks, so it leaves nothing.
    /// </summary>
    [Theory]
    [InlineData("track/logMulti", """{"data":[{"htrackEvent":"count","clientDeviceTs":1},{"htrackEvent":"nonsense","clientDeviceTs":1},{},1,null],"hvid":"1001"}""",
        "[true,false,false,false,false]", 1)]
    [InlineData("track/logMultiCount", """{"logs":[{"clientDeviceTs":1},{"clientDeviceTs":"1"}]}""", "[true,false]", 1)]
    [InlineData("track/logCount", "{}", "true", 1)]
    [InlineData("track/getAnalyticsFlow", "{}", """{"data":{"analyticsFlow":"local","isSandbox":false}}""", 0)]
    [InlineData("log/v1/app/2/level/info", """{"message":"m"}""", "{}", 1)]
    [InlineData("log/v1/app/2/levels", """{"data":[{},{}]}""", """{"data":[{"status_code":0},{"status_code":0}]}""", 2)]
    [InlineData("optimize/v3/events", """{"events":[{"experiment":"x"}]}""", """{"data":[{"experiment":"x","success":true}]}""", 1)]
    public async Task Accepted_service_calls_are_stored(string path, string body, string answer, int kept)
    {
        await using var fixture = await ServerFixture.Open();
        using var http = await SignIn(fixture);
        var reply = await Post(http, path, body);
        Assert.Equal((HttpStatusCode.OK, answer), (reply.Status, reply.Answer!.ToJsonString()));
        Assert.Equal(kept, fixture.Server.ReadReceived().Count);
        // Most of these bodies name no player, so the stored 1001 has to come from the token.
        Assert.All(fixture.Server.ReadReceived(), call => Assert.Equal((1001, path), (call.Hvid, call.Path)));
    }

    /// <summary>
    /// A null token means the real one from the login, while an empty text is sent as it is. The
    /// player is 1001, so a body that names 1002 gets 401 despite a valid token. A body must be a
    /// JSON object without repeated names or extreme nesting, or it gets 400.
    /// </summary>
    [Theory]
    [InlineData("", "1", "{}", 401)]
    [InlineData("token 0", "1", "{}", 401)]
    [InlineData(null, "3", "{}", 401)]
    [InlineData(null, "1", """{"hvid":"1002"}""", 401)]
    [InlineData(null, "1", "[1]", 400)]
    [InlineData(null, "1", "{", 400)]
    [InlineData(null, "1", """{"a":1,"a":2}""", 400)]
    [InlineData(null, "1", "nested", 400)]
    [InlineData(null, "1", "nine megabytes", 413)]
    public async Task Refused_service_calls_are_not_stored(string? token, string app, string body, int status)
    {
        await using var fixture = await ServerFixture.Open();
        using var http = await SignIn(fixture, token, app);
        // Two bodies are too long for an attribute and are built here from a short name; 9 << 20
        // is 9,437,184 spaces.
        string sent = body switch
        {
            "nested" => new string('[', 10_000),
            "nine megabytes" => new string(' ', 9 << 20),
            _ => body
        };
        Assert.Equal(status, (int)(await Post(http, "track/logCount", sent)).Status);
        Assert.Empty(fixture.Server.ReadReceived());
        // The unknown path gives 404 even in the cases with a bad token or app id, so the path has
        // to be judged before the caller.
        Assert.Equal(404, (int)(await Post(http, "track/logNonsense", "{}")).Status);
    }

    /// <summary>
    /// Browsers add Origin to such calls from a web page. Host holds the name that was called, so
    /// it reveals a foreign name that leads to this machine.
    /// </summary>
    [Theory]
    [InlineData("Origin", "https://example.org")]
    [InlineData("Host", "example.org")]
    public async Task Calls_from_other_websites_are_refused(string header, string value)
    {
        await using var fixture = await ServerFixture.Open();
        using var http = await SignIn(fixture);
        http.DefaultRequestHeaders.TryAddWithoutValidation(header, value);
        Assert.Equal(HttpStatusCode.Forbidden, (await Post(http, "track/logCount", "{}")).Status);
        Assert.Equal(HttpStatusCode.Forbidden, (await http.GetAsync("tos_pp")).StatusCode);
    }

    [Fact]
    public async Task The_file_of_received_calls_is_limited_and_contains_no_secrets()
    {
        await using var fixture = await ServerFixture.Open(options => options with { ReceivedSize = 5000 });
        using var http = await SignIn(fixture);
        // 500 entries make about 35,000 characters, several times the limit of 5000 bytes. The
        // text phone is the device id that SignIn uses.
        string items = string.Join(',', Enumerable.Range(0, 500).Select(i => $$"""{"counter":"{{i}}","ip":"203.0.113.7","value1":"phone","clientDeviceTs":1}"""));
        await Post(http, "track/logMultiCount", $$"""{"logs":[{{items}}]}""");

        Assert.All(Directory.GetFiles(fixture.Folder, "received*"), file => Assert.InRange(new FileInfo(file).Length, 1, 5000));
        // The last entry, number 499, must survive the limit. The field name value1 says nothing
        // of a device, so the server has to recognise the id by its value.
        var last = fixture.Server.ReadReceived()[^1].Call;
        Assert.Equal(("499", "<ip>", "<device>"), ((string)last["counter"]!, (string)last["ip"]!, (string)last["value1"]!));
    }

    [Fact]
    public async Task A_token_is_valid_after_a_server_restart()
    {
        await using var fixture = await ServerFixture.Open();
        using var http = await SignIn(fixture);
        await fixture.Restart();
        // The address is read again after the restart, but the headers are the old ones. Without a
        // new login, only the earlier token can let the call through.
        using var later = new HttpClient { BaseAddress = new(fixture.Server.HttpBase) };
        foreach (var header in http.DefaultRequestHeaders) later.DefaultRequestHeaders.Add(header.Key, header.Value);
        Assert.Equal(HttpStatusCode.OK, (await Post(later, "track/logCount", "{}")).Status);
    }

    /// <summary>
    /// Only null is replaced by the real token, so a test can send an empty one. The caller
    /// disposes the returned client.
    /// </summary>
    static async Task<HttpClient> SignIn(ServerFixture fixture, string? token = null, string app = "1")
    {
        using var client = new Client(fixture.Server, "phone");
        var user = (await client.Call("action=login"))["login"]!["user"]!;
        var http = new HttpClient { BaseAddress = new(fixture.Server.HttpBase) };
        http.DefaultRequestHeaders.TryAddWithoutValidation("authorization", token ?? $"token {user["halvex_auth_token"]}");
        http.DefaultRequestHeaders.Add("app-id", app);
        http.DefaultRequestHeaders.ExpectContinue = true; // a body that is too large is refused before it is sent
        return http;
    }

    static async Task<(HttpStatusCode Status, JsonNode? Answer)> Post(HttpClient http, string path, string body)
    {
        using var content = new StringContent(body, Encoding.UTF8, "application/json");
        using var reply = await http.PostAsync(path, content);
        return (reply.StatusCode, reply.IsSuccessStatusCode ? JsonNode.Parse(await reply.Content.ReadAsStringAsync()) : null);
    }
}
