using System.Diagnostics.CodeAnalysis;
using System.Text;
using Quellin.Halvex.Core;
using Quellin.Halvex.Core.Tests;
using Quellin.Halvex.Services;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Analytics.Tests;

/// <summary>
/// A program that sends reports through this library to the real tracking service. The device, the frames and the web are simulated;
/// the received calls can be read as short lines.
/// </summary>
sealed class TrackedProgram : IAppFrames, IDisposable
{
    static readonly string[] shown =
        ["counter", "level", "language", "channel", "value", "value1", "amount1", "amount2", "amount3", "currencyFlow", "activeTime"];
    static readonly string[] parts = ["kingdom", "phylum", "class", "family", "genus"];

    readonly string folder = Directory.CreateTempSubdirectory("quellin-").FullName;
    readonly Frames frames = new(LogLevel.Warn);
    readonly NetSettings net = new();
    readonly EngineThreadDispatcher main = new();
    readonly TokenProtector protector = new();
    readonly List<string> arrived = [];
    readonly List<System.Threading.Tasks.Task> otherThreads = [];
    ServicesCommonPackage services;
    TrackPackage track;

    public TrackedProgram(AnalyticsSettings? settings = null)
    {
        MainLoop.Current.WorkStarted += otherThreads.Add;
        Start(settings);
    }

    public event Action<double>? Frame;
    public event Action? Paused;
    public event Action? Resumed;

    public AnalyticsPackage Package { get; private set; }
    public AnalyticsService Service => Package.AnalyticsService!;
    public TimeSpan PausedFor { get; private set; }
    public InMemoryPreferences Preferences { get; } = new();
    public List<string> Log => frames.Log;
    public IReadOnlyList<string> Arrived => arrived;

    /// <summary>Starts the library again with the files of the last run. Nobody is signed in then.</summary>
    [MemberNotNull(nameof(services), nameof(track), nameof(Package))]
    public void Start(AnalyticsSettings? settings = null, bool withAdapter = false)
    {
        Frame = null;
        Paused = null;
        Resumed = null;
        track?.Dispose();
        var client = new EngineWebClient(net, main) { CreateEngineWebRequestProxy = () => new Transfer(Read) };
        var package = new NetPackage(client, main, net, new ReachabilityNetStatus(() => default, net, main) { IsOnline = true });
        services = new(package, new() { HalvexAppId = "1", HalvexServiceUrl = "http://services/", ThreadDispatcher = main, TokenProtector = protector });
        track = new(services, new EngineHeartBeat(), package, folder);
        TrackFacadeBase facade = withAdapter
            ? new HvkTrackServiceAdapter(services.Client!, track.Service!)
            : new HvkTrackServiceWrapper(services.Client!, track.Service!);
        Package = new(settings ?? new("5", "42"), facade, Preferences, this);
        Service.OnAppStarted();
    }

    /// <summary>Ends the program normally.</summary>
    public void Quit()
    {
        Service.OnAppShutdown();
        track.Dispose();
    }

    public void SignIn(long user)
    {
        services.Client!.SetSession(ServiceSession.Create(new(user, $"token of {user}", "U")));
        Service.OnUserAuthenticated(Snid.HalvexStudio);
    }

    /// <summary>Lets time pass in one frame whose duration isn't measured, and while the files of an earlier run are read.</summary>
    public void Pass(double seconds)
    {
        while (!otherThreads.TrueForAll(work => work.IsCompleted)) frames.Pass(0);
        for (double left = seconds; left > 0; left--) frames.Pass(Math.Min(left, 1));
    }

    public void Draw(double milliseconds) => Frame?.Invoke((float)(milliseconds / 1000));

    /// <summary>The computer is asleep. The program notices it afterwards.</summary>
    public void Sleep(TimeSpan time)
    {
        frames.Pass(time.TotalSeconds);
        PausedFor = time;
        Paused?.Invoke();
        PausedFor = TimeSpan.Zero;
        Resumed?.Invoke();
    }

    /// <summary>
    /// The calls since the last time, in order, with their user, kind and data. The "online" ones come last, because they have a queue of
    /// their own, which sends at the same time.
    /// </summary>
    /// <param name="least">Waits for at least this many, because another thread reads the calls of earlier runs from the disk.</param>
    public string[] Take(string kind = "", int least = 0)
    {
        Pass(5);
        SpinWait.SpinUntil(() =>
        {
            Pass(1);
            return arrived.Count(line => line.Contains(kind)) >= least;
        }, TimeSpan.FromSeconds(10));
        string[] lines = [.. arrived.Where(line => line.Contains(kind)).OrderBy(line => line.EndsWith(" online"))];
        arrived.Clear();
        return lines;
    }

    public void Dispose()
    {
        Package.Dispose();
        track.Dispose();
        frames.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    string Read(string user, byte[] body)
    {
        var items = (List<object?>)Json.DeserializeObject(Encoding.UTF8.GetString(body))!["data"]!;
        arrived.AddRange(items.Select(item => Describe(user, (Dictionary<string, object?>)item!)));
        return $"[{string.Join(',', items.Select(_ => "true"))}]";
    }

    static string Describe(string user, Dictionary<string, object?> call)
    {
        string values = string.Join(' ', from name in shown where call.GetValueOrDefault(name) != null select call[name]);
        string taxonomy = string.Join('/', from part in parts select call.GetValueOrDefault(part)).TrimEnd('/');
        return $"{user.Split(' ')[^1]}: {call["htrackEvent"]} {values} {taxonomy}".TrimEnd();
    }

    sealed class Transfer(Func<string, byte[], string> answer) : IEngineWebRequestProxy
    {
        string user = "";
        byte[] body = [];

        public float UploadProgress => 1;
        public float DownloadProgress => 1;
        public long ResponseCode => 200;
        public string? Error => null;
        public bool IsDone { get; private set; }
        public byte[]? DownloadedBytes { get; private set; }

        public void InitializeEngineWebRequestProxy(string url, string method) { }
        public void SetUpload(byte[] bytes) => body = bytes;
        public Dictionary<string, string>? GetResponseHeaders() => [];
        public void Dispose() { }

        public void SetRequestHeader(string name, string value)
        {
            if (name == "Authorization") user = value;
        }

        public void Send()
        {
            DownloadedBytes = Encoding.UTF8.GetBytes(answer(user, body));
            IsDone = true;
        }
    }
}
