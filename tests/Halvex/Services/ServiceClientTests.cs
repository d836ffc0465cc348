/*
 * Runs a ServiceClient against a small HTTP server inside the test process. The server adds the
 * method, path and chosen headers of each request to heard and then replies through answer, which
 * a test can replace beforehand. Replies are completed on the engine thread, so Finish runs frames
 * until a task is done. Other tests give ServiceUtils prepared replies and check how headers and
 * bodies become errors. Inside the namespace, Task means the Halvex type, which is why the system
 * type is written out in full.
 */
using System.Net;
using Quellin.Halvex.Core.Tests;
using WebServer = Quellin.Framework.Tests.Web;

namespace Quellin.Halvex.Services.Tests;

using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

public sealed class ServiceClientTests : IDisposable
{
    readonly Frames frames = new();
    readonly List<string> heard = [];
    readonly WebServer server;
    readonly ServiceClient client;
    /// <summary>
    /// Read anew for each request, so a test may replace it after the constructor has started the
    /// server.
    /// </summary>
    Func<HttpListenerContext, System.Threading.Tasks.Task> answer = call => WebServer.Say(call, "{}"u8.ToArray());

    public ServiceClientTests()
    {
        server = new(call =>
        {
            string[] names = ["app-id", "auth-type", "app-secret", "Authorization", "x"];
            // Headers are listed in the order of names and missing ones are skipped. "GET /i 2 app
            // secret" therefore means app-id 2, auth-type app and app-secret secret, without
            // Authorization or x.
            string headers = string.Join(' ', names.Select(name => call.Request.Headers[name]).OfType<string>());
            // Added before the reply is sent, so the entry is present once the client has its
            // answer.
            heard.Add($"{call.Request.HttpMethod} {call.Request.Url!.PathAndQuery} {headers}");
            return answer(call);
        });
        var dispatcher = new EngineThreadDispatcher();
        // The server must be running first, because its address goes into the settings.
        client = new(new EngineWebClient(new(), dispatcher), new() { HalvexAppId = "2", HalvexServiceUrl = server.Address, ThreadDispatcher = dispatcher });
    }

    public void Dispose()
    {
        server.Dispose();
        frames.Dispose();
    }

    [Fact]
    public void Each_request_contains_the_session_of_its_sender()
    {
        int ready = 0;
        client.Ready += (_, _) => ready++;
        // Without a session the request carries just the app id. Paths work with or without a
        // leading slash, as "a" below shows.
        Finish(client.RequestString("/track/x", WebMethod.Get));
        client.SetSession(ServiceSession.Create(new(1001, "token", "1001")));
        Assert.True(ready == 1 && client.WaitForReady()!.Result);
        // These headers hold for one request: the next one is back to app-id 2 and has no x.
        client.SetAdditionnalHeaders(new() { ["app-id"] = "7", ["x"] = "y" });
        Finish(client.RequestJson("a", WebMethod.Post, []));
        // The other session is used for this request alone and replaces the token of the client's
        // session.
        Finish(client.RequestString("/", WebMethod.Post, overrideSession: ServiceSession.Create(new(1002, "other", "1002"))));
        // A simple request carries its own headers and neither the app id nor the session.
        Finish(client.SimpleRequestJson("s", WebMethod.Post, null, new() { ["x"] = "z" }));
        // Internal authentication takes the place of the user session, so HasUserAuth is false at
        // the end although a session was set.
        client.SetInternalAuth("secret");
        Finish(client.RequestString("i", WebMethod.Get));
        client.SetInternalAuth();
        Finish(client.RequestString("i", WebMethod.Get));
        Assert.Equal(["GET /track/x 2", "POST /a 7 token token y", "POST / 2 token other", "POST /s z", "GET /i 2 app secret", "GET /i 2 app"], heard);
        Assert.False(client.HasUserAuth);
        client.Dispose();
        Assert.Equal("Service Client is disposed or uri is null", Finish(client.RequestString("x", WebMethod.Get)).ErrorInfo!.Message);
    }

    [Fact]
    public void Values_that_cannot_be_serialised_are_an_error_and_leave_no_headers_for_the_next_request()
    {
        // The sequence throws when it is enumerated, which happens during serialisation and not
        // here.
        IEnumerable<int> broken = Enumerable.Range(0, 1).Select<int, int>(_ => throw new InvalidOperationException());
        client.SetAdditionnalHeaders(new() { ["x"] = "y" });
        Assert.Equal(TransportError.CouldNotSerializeRequest, client.RequestJson("a", WebMethod.Post, new() { ["data"] = broken }).Result.ErrorInfo!.Error.ErrorType);
        // The failed request has used up the header x, otherwise it would turn up here. The single
        // entry in heard also shows that the failed request was never sent.
        Finish(client.RequestString("b", WebMethod.Get));
        Assert.Equal(["GET /b 2"], heard);
    }

    [Fact]
    public void A_request_without_an_answer_can_be_retried_after_its_timeout()
    {
        answer = _ => System.Threading.Tasks.Task.Delay(Timeout.Infinite);
        var call = client.RequestString("slow", WebMethod.Get);
        // Simulated time goes past the request's timeout at once, while the server stays silent
        // for good.
        frames.Pass(10.1);
        Assert.Equal((TransportError.Timeout, true), (call.Result.ErrorInfo!.Error.ErrorType, call.Result.IsRetryable));
    }

    [Fact]
    public void A_send_key_has_the_receiver_as_a_number_and_a_call_without_its_facts_is_not_sent()
    {
        string body = "";
        answer = call =>
        {
            body = new StreamReader(call.Request.InputStream).ReadToEnd();
            return WebServer.Say(call, "key"u8.ToArray());
        };
        var track = new TrackServiceJson(client);
        // Three refusals follow: no session, no receivers, and a login without its details. None
        // of them may reach the server.
        Assert.Equal("serviceClient.Session.Hvid cannot be parsed", Finish(track.LogCount("x")).ErrorInfo!.Message);
        Assert.Equal("Precondition failed", Finish(track.LogMessage([], "c")).ErrorInfo!.Message);
        client.SetSession(ServiceSession.Create(new(1001, "token", "1001")));
        Assert.Equal("Precondition failed", Finish(track.LogAuth("flow")).ErrorInfo!.Message);
        Assert.Empty(heard);
        Assert.Equal("key", Finish(track.BuildSendKey("c", toHvid: new(42))).SendKey);
        // The comma right after 42 proves that the id is written as a number; a quoted id would
        // not match.
        Assert.Contains("\"toHvid\":42,", body);
        Finish(track.RebuildSendKey("old", overrideToHvid: new(42)));
        Assert.Contains("\"overrideToHvid\":42,", body);
    }

    [Theory]
    [InlineData("", "", true, "success")]
    [InlineData("auth", "bad token", true, "Busy bad token")]
    [InlineData("auth", "bad token", false, "Busy bad token")]
    [InlineData("other", "m", false, "Unknown Error unrecognized: other|m")]
    [InlineData("", "", false, "Internal Error occured, but no error headers were provided.")]
    public void Errors_in_headers_are_translated(string category, string message, bool isSuccessful, string expected)
    {
        var response = new BasicWebResponse(200, "{}", null, new() { ["ERROR-CATEGORY"] = category, ["ERROR-MESSAGE"] = message });
        var request = new EngineWebClient(new(), null).CreateRequest(WebMethod.Get, server.Address, null)!;
        var reply = Task.FromResult(isSuccessful
            ? new ServiceClientResult<string>("value", request, response)
            : new ServiceClientResult<string>(TransportError.InternalError, request, response, "Web request error."));
        // Keys consist of category, bar and message. "auth|bad token" has no entry, so the entry
        // with the category alone decides and yields Busy.
        Dictionary<string, Error> errors = new() { ["auth|"] = Error.Busy };

        Assert.Equal(expected, Describe(ServiceUtils.CheckIfResponseSuccessful(reply, errors, Error.Unknown, Error.Internal).Result));
        // CheckIfResponseSuccessful heeds the error headers even if the request succeeded, whereas
        // ExtractResponse then returns the value. In the second row the first gives "Busy bad
        // token" and the second gives success.
        var extracted = ServiceUtils.ExtractResponse(reply, errors, Error.Unknown, Error.Internal, value => value).Result;
        Assert.Equal(isSuccessful ? "success" : expected, Describe(extracted));
    }

    /// <summary>
    /// Code 17 finds Busy, whose value is -17. Code -404 has no member and becomes Unknown with the
    /// code in its text. The last number is too large for 64 bits and must end as an error, not as
    /// an exception.
    /// </summary>
    [Theory]
    [InlineData("""{"status":0}""", "success")]
    [InlineData("""{"status_code":17,"error":{"code":17,"message":"m"}}""", "Busy m")]
    [InlineData("""{"status_code":1,"error_data":{"code":-404,"message":"m"}}""", "Unknown [Unknown Error Code: -404] m")]
    [InlineData("""{"status":1}""", "Internal Unable to parse error info")]
    [InlineData("{}", "Internal Unable to parse status/status_code from response data.")]
    [InlineData("[]", "Internal ")]
    [InlineData("99999999999999999999", "Internal ")]
    public void Errors_in_the_answer_are_translated(string reply, string expected)
    {
        answer = call => WebServer.Say(call, System.Text.Encoding.UTF8.GetBytes(reply));
        var check = ServiceUtils.CheckIfResponseSuccessful(client.RequestJson("x", WebMethod.Get), Error.Unknown, Error.Internal);
        Assert.StartsWith(expected, Describe(Finish(check)));
    }

    [Fact]
    public void Unknown_fields_of_an_envelope_are_ignored()
    {
        // The unknown array stands before status_code and data, so the parser has to skip it whole
        // to find them.
        answer = call => WebServer.Say(call, """{"success":true,"http_code":200,"more":[1],"status_code":3,"data":"d"}"""u8.ToArray());
        var response = Finish(ServiceUtils.ParseHsr(client.RequestString("x", WebMethod.Get), reader => $"{reader.ReadString()}", reader => reader.ReadInt()))!;
        Assert.Equal((200, 3, "d"), (response.HttpCode, response.StatusCode, response.Result!.Match(data => data, error => $"{error}")));
    }

    static string Describe(Result<Error> result) => result.IsSuccessful ? "success" : $"{result.ErrorValue} {result.ErrorInfo!.Message}";

    /// <summary>
    /// Frames of zero length let waiting work finish without moving simulated time, so no timeout
    /// can expire. Reading Result straight away would block the thread that has to run those
    /// frames.
    /// </summary>
    T Finish<T>(Task<T> task)
    {
        Assert.True(SpinWait.SpinUntil(() =>
        {
            frames.Pass(0);
            return task.IsCompleted;
        }, TimeSpan.FromSeconds(60)));
        return task.Result;
    }

    enum Error { Unknown = -1, Internal = -2, Busy = -17 }
}
