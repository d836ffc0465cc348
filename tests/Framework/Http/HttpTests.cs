/*
 * Tests WWWHttpClient against a local Web server, and ThrottlingHttpClient against a SlowClient
 * that responds on command. For the first, Send collects the text or error of a request in ends,
 * and Until advances the clock and the stage until the result is there. For the second no network
 * is needed: stage.Run gives the throttle its frames and Answer completes the request that was
 * sent last.
 */
using System.IO.Compression;
using System.Net;
using System.Text.Json;
using System.Web;
using Quellin.Engine;

namespace Quellin.Framework.Tests;

public sealed class HttpTests : IDisposable
{
    /// <summary>
    /// Holds separators of queries and forms, a ready-made escape and letters beyond ASCII.
    /// Encoding that is left out or done twice would change it: a bare %20, for example, would
    /// arrive as a space.
    /// </summary>
    const string Nasty = "a&b=c#d+e f?g%20h/ü漢";

    readonly Clock clock = new();
    readonly LogBook log = new();
    readonly Stage stage;
    readonly PendingWork pendingWork = new();
    readonly WWWHttpClient http;
    readonly List<string> ends = [];

    public HttpTests()
    {
        stage = new() { Clock = clock };
        http = new(stage, pendingWork, log);
    }

    public void Dispose()
    {
        http.Dispose();
        stage.Dispose();
    }

    [Theory]
    [InlineData(RequestMethod.GET)]
    [InlineData(RequestMethod.POST)]
    public async Task Parameters_headers_and_form_fields_arrive_unchanged(RequestMethod method)
    {
        string? query = null, form = null, header = null;
        using var web = new Web(async call =>
        {
            (query, header) = (call.Request.Url!.Query, call.Request.Headers["APPLE-IDENTIFY-TOKEN"]);
            form = await new StreamReader(call.Request.InputStream).ReadToEndAsync();
            await Web.Say(call, "welcome"u8.ToArray());
        });
        Send(new HttpRequest(web.Address + "mobile_api/", method)
            .AddParameter("action", "accept_tos_pp,login").AddParameter("data", "friends:10").AddParameter(Nasty, Nasty)
            .AddFormField("id", Nasty).AddHeader("APPLE-IDENTIFY-TOKEN", "abc"));
        await Until(() => ends.Count > 0);
        Assert.Equal(["welcome"], ends);
        // This is the raw query, so comma and colon must arrive unescaped; the nasty parameter is
        // compared after decoding.
        Assert.StartsWith("?action=accept_tos_pp,login&data=friends:10&", query);
        Assert.Equal(Nasty, HttpUtility.ParseQueryString(query!)[Nasty]);
        Assert.Equal("abc", header);
        // A GET has no body, so its form field is dropped and the lookup gives null.
        Assert.Equal(method == RequestMethod.POST ? Nasty : null, HttpUtility.ParseQueryString(form!)["id"]);
    }

    [Fact]
    public async Task A_compressed_reply_that_is_too_large_is_an_error()
    {
        using var web = new Web(async call =>
        {
            using var packed = new MemoryStream();
            // 300 MB of zeros shrink to a small reply, so the limit has to count unpacked bytes.
            // The zip stream must be closed before ToArray, as it writes its last block only then.
            using (var zip = new GZipStream(packed, CompressionMode.Compress)) zip.Write(new byte[300 << 20]);
            call.Response.AddHeader("Content-Encoding", "gzip");
            await Web.Say(call, packed.ToArray());
        });
        Send(new HttpRequest(web.Address, RequestMethod.GET));
        await Until(() => ends.Count > 0);
        Assert.Contains("too long", ends.Single());
    }

    [Fact]
    public async Task A_request_sends_an_empty_form_files_or_plain_bytes()
    {
        var bodies = new List<(string? Type, string Body)>();
        using var web = new Web(async call =>
        {
            bodies.Add((call.Request.ContentType, await new StreamReader(call.Request.InputStream).ReadToEndAsync()));
            await Web.Say(call, []);
        });
        HttpRequest Post() => new(web.Address, RequestMethod.POST);
        foreach (var request in new[]
        {
            Post(),
            Post().AddPostData("{}"u8.ToArray()).AddHeader("Content-Type", "application/json"),
            Post().AddFormField("text", "hi").AddBinaryData("shot", "PNG"u8.ToArray(), "a.png", "image/png"),
        })
        {
            int before = ends.Count;
            Send(request);
            // Waiting for one request before sending the next keeps bodies in the order of the
            // requests.
            await Until(() => ends.Count > before);
        }
        // A POST without data still carries a form, a lone "=". Plain bytes go out unchanged, with
        // the content type taken from the header.
        Assert.Equal([("application/x-www-form-urlencoded", "="), ("application/json", "{}")], bodies[..2]);
        Assert.StartsWith("multipart/form-data", bodies[2].Type);
        // (?s) lets the dot match line breaks, so the pattern spans the parts and also checks
        // their order: first the field, then the file.
        Assert.Matches("(?s)name=text.*hi.*image/png.*name=shot; filename=a.png.*PNG", bodies[2].Body);
    }

    [Fact]
    public async Task Each_failed_request_reports_one_error()
    {
        using var web = new Web(async call =>
        {
            if (call.Request.Url!.AbsolutePath == "/missing") await Web.Say(call, [], 404);
            if (call.Request.Url!.AbsolutePath == "/bad") await Web.Say(call, [], 400);
            // For /silent nothing has been sent by now, so only the client's timeout can end that
            // request.
            if (call.Request.Url!.AbsolutePath != "/torn") return;
            // Promises ten bytes but sends four, so the reply breaks off in the middle.
            call.Response.ContentLength64 = 10;
            await call.Response.OutputStream.WriteAsync("half"u8.ToArray());
            call.Response.Abort();
        });
        foreach (var (place, error) in new[] { ("missing", "404 Not Found"), ("bad", "400 Bad Request"), ("torn", ""), ("silent", "Request timeout.") })
        {
            ends.Clear();
            Send(new(web.Address + place, RequestMethod.GET));
            // Only the silent case moves the clock, one second a round, until the timeout fires.
            // In the other cases a moving clock could end the request before the real reply
            // arrives.
            await Until(() => ends.Count > 0, passing: place == "silent" ? 1 : 0);
            Assert.StartsWith("error " + error, Assert.Single(ends));
        }
        // An address without a host must also end in the error callback. The error of the silent
        // case is still in ends, so the counts go on from one.
        Send(new("http://", RequestMethod.GET));
        await Until(() => ends.Count > 1);
        // The line break would turn the value into a second header, so the request must fail with
        // an error that names the header.
        Send(new HttpRequest(web.Address + "missing", RequestMethod.GET).AddHeader("One", "1\r\nTwo: 2"));
        await Until(() => ends.Count > 2);
        Assert.StartsWith("error The header One", ends[2]);
        Assert.True(new HttpError("", "", 400).IsBadRequest);
    }

    [Fact]
    public async Task A_server_on_the_same_machine_needs_no_proxy()
    {
        // The default proxy applies to the whole process, so it has to be restored even if the
        // test fails.
        var before = HttpClient.DefaultProxy;
        // A request sent through this proxy would not reach the test's server, so receiving "at
        // home" proves that it was bypassed.
        HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:1");
        try
        {
            using var web = new Web(call => Web.Say(call, "at home"u8.ToArray()));
            Send(new(web.Address, RequestMethod.GET));
            await Until(() => ends.Count > 0);
            Assert.Equal(["at home"], ends);
        }
        finally { HttpClient.DefaultProxy = before; }
    }

    [Fact]
    public async Task No_secret_gets_into_a_file()
    {
        string[] names =
        [
            "access_token", "facebook_access_token", "link_facebook_access_token", "halvex_auth_token", "AuthToken", "secret", "push_token", "device_id",
            "device_ifa", "pin", "playerPin", "Authorization", "APPLE-IDENTIFY-TOKEN", "APPLE-AUTHORIZATION-CODE", "key", "ip", "email", "signature",
            "purchase_token", "receipt_id",
        ];
        string folder = Directory.CreateTempSubdirectory().FullName;
        // The reply repeats the names one level down, under login, so values nested in JSON are
        // covered too.
        byte[] reply = JsonSerializer.SerializeToUtf8Bytes(new { login = names.ToDictionary(name => name, name => $"hidden {name}") });
        using var web = new Web(call => Web.Say(call, reply));
        // Both are disposed before the files are read, the client first, so the logger is still
        // there for its last lines.
        using (var logger = new KeltraLogger())
        using (var talkative = new WWWHttpClient(stage, pendingWork, logger))
        {
            logger.Initialize(new() { Path = folder });
            var request = new HttpRequest(web.Address, RequestMethod.POST).EnableLog();
            foreach (string name in names) request.AddParameter(name, $"hidden{name}").AddFormField(name, $"hidden{name}").AddHeader(name, $"hidden{name}");
            talkative.Send(request, response => ends.Add(response.Text));
            await Until(() => ends.Count > 0);
            // Puts the whole reply into a free message, so secrets must also be found outside the
            // client's own log lines.
            logger.W($"It failed: {ends[0]}");
        }
        string log = string.Concat(Directory.GetFiles(folder).Select(File.ReadAllText));
        Directory.Delete(folder, recursive: true);
        // Split gives one piece more than there are matches. The three mentions show that the
        // names do get logged; with an empty log the next check would prove nothing.
        Assert.Equal(3, log.Split("purchase_token").Length - 1);
        Assert.DoesNotContain("hidden", log);
    }

    [Fact]
    public async Task Progress_is_reported_for_upload_and_download()
    {
        using var web = new Web(async call =>
        {
            await call.Request.InputStream.CopyToAsync(Stream.Null);
            // With the length announced, the client can work out which share of the reply has
            // arrived.
            call.Response.ContentLength64 = 200_000;
            await Web.Say(call, new byte[200_000]);
        });
        var shares = new List<float>();
        http.Send(new HttpRequest(web.Address, RequestMethod.POST).AddPostData(new byte[200_000]), _ => ends.Add("done"), progressCallback: shares.Add);
        await Until(() => ends.Count > 0);
        // The first 1 marks the end of the upload; later values belong to the download, which
        // starts again from a low share.
        int sent = shares.IndexOf(1) + 1;
        Assert.Equal(4, sent);
        // A list that equals its sorted copy never falls. The two phases are compared separately
        // because the share drops between them.
        Assert.Equal(shares[..sent].Order(), shares[..sent]);
        Assert.Equal(shares[sent..].Order(), shares[sent..]);
        Assert.Equal(1, shares[^1]);
        // Without a download report, the final 1 checked above could be the one from the upload.
        Assert.True(shares.Count > sent);
    }

    [Fact]
    public void A_request_that_was_given_up_makes_room_for_the_next()
    {
        var slow = new SlowClient(stage);
        var throttle = new ThrottlingHttpClient(slow, new RoutineRunner(stage, log), log);
        throttle.SetThrottleAmount(200);
        throttle.Send(new("1", RequestMethod.GET), _ => Assert.Fail("It was given up."));
        throttle.Send(new("2", RequestMethod.GET), _ => ends.Add("2"));
        stage.Run(1);
        // Answer is replaced when the next request goes out, so the one that belongs to "1" is
        // kept here.
        var late = slow.Answer;
        throttle.ResetOnGoingRequest();
        stage.Run(0.5);
        // The late reply must neither reach the callback of "1", which would fail the test, nor
        // mark "2" as finished.
        late();
        Assert.True(throttle.IsThereAnOnGoingRequest);
        slow.Answer();
        Assert.False(throttle.IsThereAnOnGoingRequest);
        Assert.Equal(["2"], ends);
    }

    [Fact]
    public void Throttled_requests_run_one_at_a_time_even_if_callbacks_throw()
    {
        var slow = new SlowClient(stage);
        var throttle = new ThrottlingHttpClient(slow, new RoutineRunner(stage, log), log);
        for (int number = 1; number <= 3; number++) throttle.Send(new($"{number}", RequestMethod.GET), _ => throw new InvalidOperationException());
        stage.Run(3);
        // The exception passes through the throttle, yet "1" must count as finished, or "2" would
        // not be sent.
        Assert.Throws<InvalidOperationException>(slow.Answer);
        stage.Run(0.1);
        Assert.Throws<InvalidOperationException>(slow.Answer);
        stage.Run(2);
        // "2" has waited long enough and leaves right after the answer at 3 s. "3" is held back
        // until 4, although "2" was answered at about 3.1, because the sends themselves are kept
        // apart.
        Assert.Equal([("1", 0), ("2", 3), ("3", 4)], slow.Sent);
    }

    [Fact]
    public void An_urgent_request_does_not_wait_for_others()
    {
        var slow = new SlowClient(stage);
        var throttle = new ThrottlingHttpClient(slow, new RoutineRunner(stage, log), log);
        for (int number = 1; number <= 3; number++) throttle.Send(new($"{number}", RequestMethod.GET));
        throttle.Send(new HttpRequest("login", RequestMethod.GET).GoFirst());
        for (int number = 1; number <= 4; number++)
        {
            stage.Run(2);
            slow.Answer();
        }
        // The login can't overtake "1", but it passes "2" and "3", which were queued before it.
        Assert.Equal(["1", "login", "2", "3"], slow.Sent.Select(request => request.Url));
    }

    [Theory]
    [InlineData(false, "1 2 3 4"), InlineData(true, "1")]
    public void What_still_waits_at_the_end_is_sent_in_its_order_unless_the_server_is_silent(bool isSilent, string sent)
    {
        var slow = new SlowClient(stage) { IsSilent = isSilent };
        var throttle = new ThrottlingHttpClient(slow, new RoutineRunner(stage, log), log);
        for (int number = 1; number <= 4; number++) throttle.Send(new($"{number}", RequestMethod.GET));
        stage.Run(0.5);
        // Only "1" has been sent and it has no answer yet. No frame follows, so Dispose itself
        // must send the rest, or drop it if the sending of "1" doesn't end.
        throttle.Dispose();
        Assert.Equal(sent, string.Join(' ', slow.Sent.Select(request => request.Url)));
    }

    /// <summary>
    /// The prefix tells failures from replies, as both go into the same list.
    /// </summary>
    void Send(HttpRequest request) => http.Send(request, response => ends.Add(response.Text), error => ends.Add($"error {error.Text}"));

    async Task Until(Func<bool> condition, double passing = 0)
    {
        await Soon.Is(condition, () => { clock.Pass(passing); stage.Step(0.05f); });
        // A callback may run before the client has finished its work; waiting for that keeps one
        // request from reaching into the next step of the test.
        await Soon.Is(() => pendingWork.Count == 0);
    }

    /// <summary>Responds when the test tells it to, and records the time of each request.</summary>
    sealed class SlowClient(Stage stage) : IHttpClient
    {
        public List<(string Url, int Second)> Sent { get; } = [];

        public bool IsSilent { get; init; }

        /// <summary>Responds to the last request.</summary>
        public Action Answer { get; private set; } = () => { };

        public void Send(HttpRequest request, Action<HttpResponse>? responseCallback, Action<HttpError>? errorCallback, Action<float>? progressCallback)
        {
            // Cut to whole seconds, so a few frames more or less don't matter to the tests.
            Sent.Add((request.Url, (int)stage.Time));
            // This task never completes, as with a server that doesn't respond.
            if (IsSilent) request.Sending = new TaskCompletionSource().Task;
            // The callback may be required here even if a test passes none, because the throttle
            // hands over its own to learn when a request ends.
            Answer = () => responseCallback!(new("", "", [], new Dictionary<string, string>()));
        }

        public void SetTimeout(float timeout) { }
    }
}
