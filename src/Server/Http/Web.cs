/*
 * Runs a Kestrel server that listens on the loopback address only. Start builds the site and puts
 * one check before all routes: it refuses requests from other sites and passes the rest through
 * HttpFaults. Map then adds the routes, including the pages of the features. A player's call goes
 * through AnswerPlayer, which checks the signature, raises the body limit, reads the form and
 * hands it to Api. Address can be read only after Start, while DisposeAsync also works without it.
 */
using System.Net;
using System.Reflection;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Quellin.Server;

/// <summary>The HTTP server. Calls are answered on the loop.</summary>
sealed class Web(Routes routes, Api api, Signature signature, HttpFaults faults, string folder) : IAsyncDisposable
{
    /// <summary>
    /// 8 MiB and 64 KiB. The smaller limit holds for each request until AllowLargeBody raises it.
    /// </summary>
    const int LargestBody = 8 << 20, LargestAnonymousBody = 64 << 10;
    /// <summary>
    /// Calls without a user are signed with this in place of a user id.
    /// </summary>
    const string NoUser = "0";

    static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(0.2);
    /// <summary>
    /// The default limit for one value is 4 MiB, so without this a large field would fail although
    /// the body is allowed.
    /// </summary>
    static readonly FormOptions Forms = new() { ValueLengthLimit = LargestBody };

    WebApplication? site;

    /// <summary>The address at which it listens, with a slash at the end.</summary>
    public string Address => $"{site!.Urls.Single()}/";

    public async Task Start(int port)
    {
        // The empty builder reads no settings from outside and logs no addresses, which hold device ids and tokens.
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            // With port 0 the system picks a free port, and Address then has the real one.
            kestrel.Listen(IPAddress.Loopback, port);
            kestrel.Limits.MaxRequestBodySize = LargestAnonymousBody;
        });
        builder.Services.AddRoutingCore().AddSingleton<IHostLifetime, ExternalLifetime>();
        site = builder.Build();
        // Refused requests don't reach HttpFaults, so they can't use up a fault that waits for a
        // call of the game.
        site.Use(next => http => IsFromThisMachine(http.Request) ? faults.Pass(http, next) : Refuse(http));
        Map(site);
        await site.StartAsync();
    }

    public async ValueTask DisposeAsync()
    {
        if (site is null) return;
        using var timeout = new CancellationTokenSource(CloseTimeout);
        // Requests that are still open after the timeout are cut off, so one that a fault holds
        // can't delay the end for long.
        await site.StopAsync(timeout.Token);
        await site.DisposeAsync();
    }

    /// <summary>Call it only after the request was authenticated.</summary>
    public static void AllowLargeBody(HttpContext http) => http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = LargestBody;

    public static Task Write(HttpContext http, JsonNode? answer)
    {
        http.Response.ContentType = "application/json; charset=utf-8";
        return http.Response.WriteAsync(answer?.ToJsonString() ?? "null");
    }

    void Map(WebApplication site)
    {
        site.Map("/mobile_api", AnswerPlayer);
        site.MapGet("/non_user_api", AnswerAnonymous);
        site.MapGet("/tos_pp", http => http.Response.WriteAsync(http.Request.Query["type"] == "pp"
            ? "Privacy policy: this server runs on your own computer and shares nothing with anyone."
            : "Terms of service: play fair and have fun."));
        site.MapGet("/privacy/{page}.html", DescribeStoredData);
        site.MapGet("/portal/", DescribeStoredData);
        site.MapGet("/prod_user_images/{face:int}.jpg", SendFace);
        // These pages start with the small body limit. A handler that takes more has to call
        // AllowLargeBody before it reads.
        foreach (var (pattern, answer) in routes.Pages) site.Map(pattern, answer);
    }

    /// <summary>Other sites can send requests to this machine from the player's browser. They carry an origin, or another host.</summary>
    static bool IsFromThisMachine(HttpRequest request)
    {
        string host = request.Host.Host;
        bool isLocalHost = host == "localhost" || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);
        // One Origin header is enough to refuse a request, even if it names this server.
        return isLocalHost && request.Headers.Origin.Count == 0;
    }

    static Task Refuse(HttpContext http)
    {
        http.Response.StatusCode = StatusCodes.Status403Forbidden;
        return Task.CompletedTask;
    }

    async Task AnswerPlayer(HttpContext http)
    {
        // All that is signed is in the address, so the check needs no body, and a refused call's
        // body is not read as a form.
        if (!signature.IsValid(http.Request.Query, http.Request.Query["uid"].ToString()))
        {
            await Refuse(http);
            return;
        }
        // Must come before the form is read, because Kestrel doesn't let the limit change once
        // reading has begun.
        AllowLargeBody(http);
        if (await ReadForm(http.Request) is { } form) await api.Answer(http, form);
        else http.Response.StatusCode = StatusCodes.Status400BadRequest;
    }

    /// <returns>Null if the form is damaged, has too many fields or an unsupported encoding.</returns>
    static async Task<IFormCollection?> ReadForm(HttpRequest request)
    {
        // A call without a form is valid and just has no fields.
        if (!request.HasFormContentType) return FormCollection.Empty;
        // "and" binds before "or", so the exclusion limits only IOException. A
        // BadHttpRequestException, as for a body over the limit, passes through and keeps its own
        // status, such as 413, instead of becoming 400.
        try { return await request.ReadFormAsync(Forms); }
        catch (Exception error) when (error is InvalidDataException or NotSupportedException or IOException and not BadHttpRequestException) { return null; }
    }

    async Task AnswerAnonymous(HttpContext http)
    {
        // The id is new for each call and not stored here. A player for it is made only when a
        // login brings it as device_id.
        if (!signature.IsValid(http.Request.Query, NoUser)) http.Response.StatusCode = StatusCodes.Status403Forbidden;
        else if (http.Request.Query["action"] == "get_device_id") await Write(http, new JsonObject { ["get_device_id"] = $"{Guid.NewGuid()}" });
        else http.Response.StatusCode = StatusCodes.Status404NotFound;
    }

    /// <summary>
    /// Answers each privacy page and the portal with the same text, whatever the page's name.
    /// </summary>
    Task DescribeStoredData(HttpContext http)
    {
        http.Response.ContentType = "text/plain; charset=utf-8"; // the folder's name may have any letters
        return http.Response.WriteAsync($"""
            The game's server runs on your own computer, and nobody else gets what it knows about you. All of it is in this folder:

            {Path.GetFullPath(folder)}

            For a copy of your data, copy the folder. To delete your data, close the game and delete the folder.
            If several people play on this computer, it has the accounts of all of them.
            """);
    }

    static async Task SendFace(HttpContext http)
    {
        // The route's int constraint ensures that this parses and that the negation can't
        // overflow. Computer players have negative ids, so face 3 belongs to id -3.
        long id = -long.Parse($"{http.Request.RouteValues["face"]}");
        // Only the id of a known computer player leads to a resource. An unknown id and a missing
        // resource both give null, and so 404.
        await using var face = Computer.All.Any(account => account.Id == id)
            ? Assembly.GetExecutingAssembly().GetManifestResourceStream($"{Computer.FaceOf(id)}.jpg")
            : null;
        if (face is null)
        {
            http.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        http.Response.ContentType = "image/jpeg";
        await face.CopyToAsync(http.Response.Body);
    }

    /// <summary>Leaves Ctrl+C to the program that runs the server.</summary>
    sealed class ExternalLifetime : IHostLifetime
    {
        /// <summary>
        /// Both tasks are complete at once, so the host starts and stops without waiting for a
        /// signal.
        /// </summary>
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
