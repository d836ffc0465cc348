/*
 * Sets up a client and a local server in one object for the connection tests. The constructor
 * connects the real socket, network service and task service to a stage and a clock that the test
 * drives, and lets the signals fill the lists. A test usually calls Open, acts on the returned
 * server end, and waits with Until, which moves the clock and runs a frame between checks. Nothing
 * runs frames in the background, so without Until or Frame the client's signals stand still.
 */
using System.Net;
using System.Net.Sockets;
using Quellin.Engine;
using Quellin.Framework.Tasks;
using Quellin.Protocol;
using Task = System.Threading.Tasks.Task;

namespace Quellin.Framework.Tests;

/// <summary>The game's end of a connection, whose frames continue while a test waits, and a server that the test controls.</summary>
sealed class Line : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free one, which is why callers read the port from
    /// LocalEndpoint.
    /// </summary>
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    readonly Stage stage;
    readonly TaskService tasks;

    public Line()
    {
        server.Start();
        // Clock and Log can be used here because property initializers run before the body of the
        // constructor.
        stage = new() { Clock = Clock };
        tasks = new(stage, Log);
        // Tasks move on at the start of each frame, so they stop when the test runs no frames.
        stage.FrameStarted += tasks.Tick;
        SocketStateChangeSignal changed = new();
        SocketDisconnectedSignal disconnected = new();
        ResponseReceivedSignal received = new();
        changed.Add(States.Add);
        disconnected.Add(change => Drops.Add(change.State));
        received.Add(Received.Add);
        // Heard is looked up for each message, so a test can subscribe long after this line has
        // run.
        received.Add(response => Heard?.Invoke(response));
        Socket = new(Clock, Log);
        Network = new(Socket, new RoutineRunner(stage, Log), tasks, new(Clock), Clock, Log, changed, disconnected, received, new());
    }

    public Clock Clock { get; } = new();
    public LogBook Log { get; } = new();
    public TCPSocket Socket { get; }
    public NetworkService Network { get; }
    public List<SocketState> States { get; } = [];
    public List<SocketState> Drops { get; } = [];
    public List<Response> Received { get; } = [];
    public event Action<Response>? Heard;

    public void Connect(string host = "127.0.0.1", int? port = null) =>
        Network.Connect(host, port ?? ((IPEndPoint)server.LocalEndpoint).Port, new Ping(), timeout: 4000);

    /// <returns>The server's end.</returns>
    public async Task<Socket> Open()
    {
        // Counting from here lets Open be called again on the same line: each connection adds two
        // states, Connecting and Connected.
        int told = States.Count;
        Connect();
        var end = await server.AcceptSocketAsync();
        // Small pieces are sent at once instead of being gathered, so a test decides how the bytes
        // are split.
        end.NoDelay = true;
        await Until(() => States.Count == told + 2);
        await Soon.Is(() => Clock.AlarmsSet > 0); // the connection watches its silence from now on
        return end;
    }

    /// <summary>Fills the queue of the server, so that it accepts no further connection.</summary>
    public async Task<IDisposable> Block()
    {
        server.Stop();
        // The queue has length 0 and nobody accepts, so this first client takes the place. It
        // holds it until the caller disposes the returned object.
        server.Start(0);
        var first = new TcpClient();
        await first.ConnectAsync((IPEndPoint)server.LocalEndpoint);
        return first;
    }

    public void StopServer() => server.Stop();

    public void Frame() => stage.Step(0.05f);

    public void Pause() => stage.Pause();

    /// <summary>
    /// With passing at 0 the clock stands still while frames run, so waiting for real network
    /// traffic costs no game time and triggers no timeout.
    /// </summary>
    public Task Until(Func<bool> condition, double passing = 0) => Soon.Is(condition, () =>
    {
        Clock.Pass(passing);
        Frame();
    });

    public void Dispose()
    {
        // The connection is closed while the stage that carries its routines still exists.
        Network.Disconnect();
        server.Dispose();
        stage.Dispose();
    }
}
