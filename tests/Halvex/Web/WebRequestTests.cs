/*
 * Tests web requests against a real HTTP server on the local machine: results, retries, timeouts,
 * envelopes and what is sent. A test usually starts the server with Serve, builds a request for
 * its address with Ask and runs it with Send, which passes frames until the result is there. The
 * server notes incoming calls in calls, and the client's events go to heard. Real traffic takes
 * real time, but timeouts follow the time of frames, which moves only when a test passes seconds.
 * Settings must be changed before the request is sent.
 */
using System.Net;
using System.Text;
using Quellin.Halvex.Core.Tests;
using WebServer = Quellin.Framework.Tests.Web;

namespace Quellin.Halvex.Web.Tests;

using Quellin.Halvex.Core;

public sealed class WebRequestTests : IDisposable
{
    const string Self = "127.0.0.1";

    readonly Frames frames = new();
    readonly NetSettings settings = new();
    readonly List<string> heard = [];
    /// <summary>
    /// Serve adds an entry before it runs the answer, so an answer that looks at the count finds
    /// its own call included.
    /// </summary>
    readonly List<(string Verb, string Url, string? Override, string Body)> calls = [];
    WebServer? server;

    public void Dispose()
    {
        server?.Dispose();
        frames.Dispose();
    }

    [Theory]
    [InlineData(200, WebError.None, false)]
    [InlineData(404, WebError.Status, false)]
    [InlineData(503, WebError.Status, true)]
    public void The_HTTP_status_decides_about_success_and_retry(int status, WebError error, bool isRetryable)
    {
        var result = Send(Ask(Serve(call => WebServer.Say(call, "hello"u8.ToArray(), status))));
        Assert.Equal((error, isRetryable, status), (ErrorOf(result), result.IsRetryable, result.Response!.Status));
        Assert.Equal(error == WebError.None ? "hello" : null, result.Response.Text);
        // IsRetryable is only reported for a status: even the 503 is sent once.
        Assert.Single(calls);
    }

    /// <summary>
    /// The status is taken from the STATUS header, as a full line or a bare number, or else from
    /// the start of the error text. With neither it is 0, which counts as success.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 404 Not Found", null, 404, false)]
    [InlineData("503", null, 503, true)]
    [InlineData(null, "502: Bad Gateway", 502, true)]
    [InlineData(null, null, 0, false)]
    public void A_substituted_response_has_its_status_in_a_header_or_in_its_error(string? line, string? error, int status, bool isRetryable)
    {
        // The server gives no answer of its own, so the result can come only from FakeResponse.
        var request = Ask(Serve(_ => System.Threading.Tasks.Task.CompletedTask));
        var sending = request.Send();
        ((EngineWebRequest)request).WebRequest!.FakeResponse(error, line == null ? null : new() { ["STATUS"] = line }, "body");
        Assert.Equal((status, isRetryable), (sending.Result.Response!.Status, sending.Result.IsRetryable));
        Assert.Equal(status == 0, sending.Result.IsSuccessful);
    }

    [Fact]
    public void A_broken_connection_is_retried_up_to_its_limit()
    {
        string address = Serve(BreakOff);
        // The body makes this a POST, so the retries are checked for a method that carries data.
        var request = (WWWRequest)Ask(address, "once"u8.ToArray());
        request.OnConnectionLost += (_, _) => heard.Add("lost");
        var result = Send(request);
        // Four calls are the first attempt and three retries. Each loss is reported by
        // OnConnectionLost, but OnError comes once, after the last.
        Assert.Equal((WebError.NetworkingError, true, 4), (ErrorOf(result), result.IsRetryable, calls.Count));
        Assert.Equal("Gave up retrying after low-level network error: The network connection was lost.", result.ErrorInfo!.Message);
        Assert.Equal(["started", "lost", "lost", "lost", "lost", "error"], heard);
    }

    [Fact]
    public void Local_calls_do_not_use_the_proxy()
    {
        var proxy = HttpClient.DefaultProxy;
        // The default proxy is shared by the whole process, so it must be put back even if the
        // assertion fails. Nothing is expected to listen at the address given here, so an answer
        // shows that the proxy was passed by.
        HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:1/");
        try { Assert.Equal("hello", Send(Ask(Serve(call => WebServer.Say(call, "hello"u8.ToArray())))).Response!.Text); }
        finally { HttpClient.DefaultProxy = proxy; }
    }

    [Fact]
    public void A_request_succeeds_if_a_retry_does()
    {
        // The count includes the current call: calls 1 and 2 are broken off and call 3 is
        // answered.
        string address = Serve(call => calls.Count > 2 ? WebServer.Say(call, "at last"u8.ToArray()) : BreakOff(call));
        Assert.Equal("at last", Send(Ask(address, []))!.Response!.Text);
        // The two lost connections leave no trace in the events of the client.
        Assert.Equal(["started", "success"], heard);
    }

    /// <summary>
    /// The name ending in .invalid is reserved and does not resolve. Port 1 is expected to refuse
    /// the connection, and the ftp scheme is not one that the request accepts.
    /// </summary>
    [Theory]
    [InlineData("http://no-such-host.invalid/", WebError.NoDns)]
    [InlineData("http://127.0.0.1:1/", WebError.NoInternet)]
    [InlineData("ftp://127.0.0.1/", WebError.BadRequest)]
    public void Each_connection_failure_has_its_own_error(string url, WebError error)
    {
        Assert.Equal(error, ErrorOf(Send(Ask(url))));
        Assert.Equal(["started", "error"], heard);
    }

    /// <summary>
    /// Changing the scheme makes the client start a TLS handshake with a port that speaks plain
    /// HTTP, so it must fail before any answer is read.
    /// </summary>
    [Fact]
    public void A_server_without_a_certificate_is_not_trusted() =>
        Assert.Equal(WebError.SslError, ErrorOf(Send(Ask(Serve(call => WebServer.Say(call, [])).Replace("http:", "https:")))));

    [Fact]
    public void A_request_without_an_answer_times_out()
    {
        var request = Ask(Serve(_ => System.Threading.Tasks.Task.CompletedTask));
        var sending = request.Send();
        // The time may move only after the call has reached the server; otherwise the test would
        // not show a wait for an answer.
        Wait(() => calls.Count > 0);
        frames.Pass(14.9);
        Assert.False(sending.IsCompleted);
        // 14.9 and 0.2 seconds make 15.1, just past the default limit of 15.
        frames.Pass(0.2);
        Assert.Equal((WebError.Timeout, "Request timed out after 00:00:15"), (ErrorOf(sending.Result), sending.Result.ErrorInfo!.Message));
        // Another minute of frames must not report the same request a second time.
        frames.Pass(60);
        Assert.Equal(["started", "error"], heard);
    }

    [Fact]
    public void Only_a_download_without_progress_times_out()
    {
        // Holds the server back after each byte until the test releases it, so that the test
        // decides when progress is made.
        var more = new SemaphoreSlim(0);
        var request = Ask(Serve(async call =>
        {
            // Four bytes are promised, so the progress after the first three is 0.25, 0.5 and
            // 0.75.
            call.Response.ContentLength64 = 4;
            while (true)
            {
                await call.Response.OutputStream.WriteAsync("x"u8.ToArray());
                await call.Response.OutputStream.FlushAsync();
                await more.WaitAsync();
            }
        }));
        (request.Timeout, request.ProgressTimeout) = (0, 5);
        var sending = request.Send();
        for (int part = 1; part <= 3; part++)
        {
            Wait(() => request.Progress == part / 4f);
            // Three waits of 4.9 seconds make 14.7, far more than the limit of 5, but each new
            // byte starts the count again.
            frames.Pass(4.9);
            Assert.False(sending.IsCompleted);
            // The third byte is the last to be sent: without a release the download stalls at
            // 0.75.
            if (part < 3) more.Release();
        }
        // This makes 9.9 seconds since the last progress, so the limit is passed.
        frames.Pass(5);
        Assert.Equal(WebError.ProgressTimeout, ErrorOf(sending.Result));
        Assert.Equal(["started", "error"], heard);
    }

    [Fact]
    public void A_disposed_request_calls_no_handlers()
    {
        var request = Ask(Serve(_ => System.Threading.Tasks.Task.CompletedTask));
        var sending = request.Send();
        Wait(() => calls.Count > 0);
        request.Dispose();
        // Disposal completes the pending task with Canceled, so that nobody waits for it forever,
        // but raises neither OnSuccess nor OnError.
        Assert.Equal(WebError.Canceled, ErrorOf(sending.Result));
        Assert.Equal(["started"], heard);
        // A disposed request cannot be sent again. It fails at once, so no frames are needed
        // before Result.
        Assert.Equal(WebError.UnknownError, ErrorOf(request.Send().Result));
    }

    [Fact]
    public void A_held_request_completes_when_it_is_released()
    {
        var request = Ask(Serve(call => WebServer.Say(call, [])));
        request.HoldCompletion = true;
        var sending = request.Send();
        // Full progress means that the answer has arrived, so only the hold keeps the request from
        // completing.
        Wait(() => request.Progress == 1);
        frames.Pass(9);
        Assert.False(sending.IsCompleted);
        request.HoldCompletion = false;
        // The release is followed by frames, since completion may need one to run.
        Wait(() => sending.IsCompleted);
        Assert.True(sending.Result.IsSuccessful);
    }

    /// <summary>
    /// The status inside the envelope decides. Text such as "201" is accepted as a number, while a
    /// missing, zero, negative or unreadable status becomes 500 and keeps the data. If the envelope
    /// is no valid JSON object, the text is null. Data that is a string loses its quotes, and other
    /// data stays JSON, so a null in it becomes the text "null".
    /// </summary>
    [Theory]
    [InlineData("""{"statusCode":200,"headers":{"Age":5},"data":{"a":[1,null]}}""", WebError.None, 200, """{"a":[1,null]}""")]
    [InlineData("""{"statusCode":"201","data":"text"}""", WebError.None, 201, "text")]
    [InlineData("""{"statusCode":404,"headers":null,"data":null}""", WebError.Status, 404, "null")]
    [InlineData("""{"error":"no such service"}""", WebError.Status, 500, "null")]
    [InlineData("""{"statusCode":0,"data":"x"}""", WebError.Status, 500, "x")]
    [InlineData("""{"statusCode":-3,"data":"x"}""", WebError.Status, 500, "x")]
    [InlineData("""{"statusCode":"fine","data":"x"}""", WebError.Status, 500, "x")]
    [InlineData("""{"statusCode":2x0}""", WebError.Status, 500, null)]
    [InlineData("[200]", WebError.Status, 500, null)]
    [InlineData("<html>Please log in to this hotel</html>", WebError.Status, 500, null)]
    [InlineData("", WebError.Status, 500, null)]
    public void An_envelope_without_a_valid_status_is_an_error(string envelope, WebError error, int status, string? text)
    {
        // The envelope is read only if the request goes to the API host, so the local server has
        // to be named as that host.
        settings.ApiHost = Self;
        var result = Send(Ask(Serve(call => WebServer.Say(call, Encoding.UTF8.GetBytes(envelope)))));
        Assert.Equal((error, status, text), (ErrorOf(result), result.Response!.Status, result.Response.Text));
        // The header is found in spite of the different case, and its number 5 is given as text.
        Assert.Equal(envelope.Contains("Age") ? "5" : null, result.Response.GetHeader("age"));
        Assert.Single(heard, "started");
        // Besides "started" there is exactly one more event, for success or for error.
        Assert.Equal(2, heard.Count);
    }

    [Theory]
    [InlineData("track", Self, "/track?$http-200=true")]
    [InlineData("track?a=1", Self, "/track?a=1&$http-200=true")]
    [InlineData("track?$http-200=false", Self, "/track?$http-200=false")]
    [InlineData("track?from=api.example", "api.example", "/track?from=api.example")]
    public void Envelopes_are_requested_from_the_API_host_only(string path, string apiHost, string asked)
    {
        settings.ApiHost = apiHost;
        Send(Ask(Serve(call => WebServer.Say(call, [])) + path));
        Assert.Equal(asked, calls.Single().Url);
    }

    /// <summary>
    /// With WWW a DELETE goes out as a POST that names the real method in X-HTTP-Method-Override
    /// and has {} as its body. EngineWebRequest sends DELETE and PUT as they are, without that
    /// header.
    /// </summary>
    [Theory]
    [InlineData(NetSettings.Implementation.WWW, WebMethod.Get, null, "GET", null, "")]
    [InlineData(NetSettings.Implementation.WWW, WebMethod.Post, "body", "POST", "POST", "body")]
    [InlineData(NetSettings.Implementation.WWW, WebMethod.Delete, null, "POST", "DELETE", "{}")]
    [InlineData(NetSettings.Implementation.EngineWebRequest, WebMethod.Delete, null, "DELETE", null, "")]
    [InlineData(NetSettings.Implementation.EngineWebRequest, WebMethod.Put, "body", "PUT", null, "body")]
    public void HTTP_methods_are_sent_directly_or_as_an_override_header(
        NetSettings.Implementation implementation, WebMethod method, string? body, string verb, string? overridden, string sent)
    {
        settings.RequestImplementation = implementation;
        var request = Ask(Serve(call => WebServer.Say(call, [])));
        (request.Method, request.Text) = (method, body);
        Send(request);
        Assert.Equal((verb, "/", overridden, sent), calls.Single());
    }

    [Fact]
    public void A_form_is_posted_and_its_secrets_are_not_logged()
    {
        // Kept apart because calls does not record the content type.
        string? type = null;
        using var client = new EngineWebClient(settings, null);
        var request = client.CreateRequest(Serve(call =>
        {
            type = call.Request.ContentType;
            return WebServer.Say(call, []);
        }), new Dictionary<string, string> { ["who"] = "a & b", ["ü"] = "1" })!;
        request.Headers["authorization"] = "my token";
        // The token must be left out even though the header name is in lower case.
        Assert.DoesNotContain("my token", request.ToString());
        Send(request);
        // A space becomes +, the & inside a value becomes %26 so that it does not end the value,
        // and ü becomes its two UTF-8 bytes, C3 BC.
        Assert.Equal(("who=a+%26+b&%C3%BC=1", "application/x-www-form-urlencoded"), (calls.Single().Body, type));
    }

    [Fact]
    public void A_header_cannot_bring_others_with_it()
    {
        var request = Ask(Serve(call => WebServer.Say(call, [])));
        // Written out as it is, the line break would start a second header and change the method.
        request.Headers["Authorization"] = "token\r\nX-HTTP-Method-Override: DELETE";
        Assert.Equal(WebError.UnknownError, ErrorOf(Send(request)));
        // The request fails before anything reaches the server.
        Assert.Empty(calls);
    }

    [Fact]
    public void A_request_with_an_invalid_address_fails_at_once()
    {
        var request = Ask(Serve(call => WebServer.Say(call, [])));
        Send(request);
        // A request can be sent only once, even after a success.
        Assert.Equal(WebError.UnknownError, ErrorOf(request.Send().Result));
        Assert.StartsWith("The URL given was not valid: http://.  Exception: ", Ask("http://").Send().Result.ErrorInfo!.Message);
        Assert.Contains("No URL specified", Ask("").Send().Result.ErrorInfo!.Message);
        // Both events belong to the first request. The refused ones fail before they count as
        // started.
        Assert.Equal(["started", "success"], heard);
        using var client = new EngineWebClient(settings, null);
        // A null address gives no request at all, unlike an empty one, which gives a request that
        // fails when sent.
        Assert.Null(client.CreateRequest(WebMethod.Get, null!, null));
    }

    /// <summary>
    /// Promises nine bytes, sends four and aborts, so the client sees a lost connection in the
    /// middle of a body and not a short but complete answer.
    /// </summary>
    static async System.Threading.Tasks.Task BreakOff(HttpListenerContext call)
    {
        call.Response.ContentLength64 = 9;
        await call.Response.OutputStream.WriteAsync("half"u8.ToArray());
        call.Response.Abort();
    }

    static WebError ErrorOf(WebResult result) => result.ErrorInfo?.Error.ErrorType ?? WebError.None;

    /// <summary>
    /// A null body gives a GET and any other, even an empty one, a POST. Each request has a client
    /// of its own, whose handlers write to heard, so requests of one test share that list.
    /// </summary>
    WebRequestBase Ask(string url, byte[]? body = null)
    {
        var client = new EngineWebClient(settings, new EngineThreadDispatcher());
        client.OnRequestStarted += (_, _) => heard.Add("started");
        client.OnSuccess += (_, _) => heard.Add("success");
        client.OnError += (_, _) => heard.Add("error");
        return client.CreateRequest(body == null ? WebMethod.Get : WebMethod.Post, url, body)!;
    }

    /// <summary>
    /// Reads the whole body before the answer runs, so the entry in calls is complete by then. Call
    /// it once per test, because server keeps only the latest one for Dispose.
    /// </summary>
    string Serve(Func<HttpListenerContext, System.Threading.Tasks.Task> answer) => (server = new(call =>
    {
        using var body = new StreamReader(call.Request.InputStream);
        calls.Add((call.Request.HttpMethod, call.Request.RawUrl!, call.Request.Headers["X-HTTP-Method-Override"], body.ReadToEnd()));
        return answer(call);
    })).Address;

    /// <summary>
    /// Waits by running frames, without which the request would not complete. Tests that need to
    /// look at a pending request call its own Send instead.
    /// </summary>
    WebResult Send(WebRequestBase request)
    {
        var sending = request.Send();
        Wait(() => sending.IsCompleted);
        return sending.Result;
    }

    // Runs frames without advancing the time.
    void Wait(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        frames.Pass(0);
        return condition();
    }, TimeSpan.FromSeconds(60)));
}
