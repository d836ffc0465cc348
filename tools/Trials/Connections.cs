using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Framework.Tasks;
using Task = System.Threading.Tasks.Task;

namespace Quellin.Trials;

/// <summary>Tests thousands of connections that end in all possible ways. Each must be reported correctly and release its resources.</summary>
sealed class Connections : IDisposable
{
    readonly Stage stage = new();
    readonly KeltraLogger logger = new();
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly SocketStateChangeSignal changed = new();
    readonly SocketDisconnectedSignal disconnected = new();
    readonly NetworkService network;
    readonly List<SocketState> states = [], drops = [];
    volatile int way;

    SocketState Last => states.LastOrDefault();

    Connections()
    {
        listener.Start();
        changed.Add(states.Add);
        disconnected.Add(change => drops.Add(change.State));
        network = new(new TCPSocket(stage.Clock, logger), new RoutineRunner(stage, logger), new TaskService(stage, logger),
            new(stage.Clock), stage.Clock, logger, changed, disconnected, new(), new());
    }

    public static int Run(string[] args)
    {
        int size = args.Number("size", 10_000), seed = args.Number("seed", 1);
        using var trial = new Connections();
        return trial.Run(size, new Random(seed)).GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        network.Disconnect();
        listener.Dispose();
        logger.Dispose();
        stage.Dispose();
    }

    async Task<int> Run(int size, Random dice)
    {
        _ = Serve();
        var time = Stopwatch.StartNew();
        (int Handles, int Threads, long Bytes) before = default;
        int wrong = 0;
        for (int i = 0; i < size; i++)
        {
            if (i == size / 10) before = Holdings();
            if (await IsRight(dice.Next(5))) continue;
            wrong++;
            Console.Error.WriteLine($"Connection {i} (way {way}) ended as {string.Join(", ", states)}.");
        }
        network.Disconnect();
        await Task.Delay(1000);
        var after = Holdings();
        int listeners = changed.ListenerCount + disconnected.ListenerCount;
        Console.WriteLine(JsonSerializer.Serialize(new
        {
            size,
            wrong,
            handles = after.Handles - before.Handles,
            threads = after.Threads - before.Threads,
            kilobytes = (after.Bytes - before.Bytes) / 1024,
            listeners,
            seconds = Math.Round(time.Elapsed.TotalSeconds),
        }));
        return wrong == 0 && after.Handles - before.Handles < 20 && after.Threads - before.Threads < 20 && listeners == 2 ? 0 : 1;
    }

    async Task<bool> IsRight(int next)
    {
        way = next;
        states.Clear();
        drops.Clear();
        network.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port, new Ping(), 4000);
        if (way == 0) network.Disconnect(); // while it is connecting
        var end = way switch { 0 => SocketState.Idle, 1 => SocketState.Connected, _ => SocketState.DisconnectedOnError };
        var waiting = Stopwatch.StartNew();
        while (Last != end && Last != SocketState.ConnectionFailed && waiting.Elapsed.TotalSeconds < 10)
        {
            stage.Step(0.01f);
            await Task.Yield();
        }
        stage.Step(0.01f);
        return (states, drops) switch
        {
            ([], []) => way == 0,
            ([SocketState.Connecting, SocketState.Connected], []) => way == 1, // the next connection ends it
            ([SocketState.Connecting, SocketState.Connected, SocketState.DisconnectedOnError], [SocketState.DisconnectedOnError]) => way > 1,
            ([SocketState.Connecting, SocketState.ConnectionFailed], []) => way == 3, // reset before the system had told of the connection
            _ => false,
        };
    }

    async Task Serve()
    {
        while (true) _ = Treat(await listener.AcceptSocketAsync());
    }

    async Task Treat(Socket end)
    {
        using (end)
        {
            try
            {
                if (way < 2) await end.ReceiveAsync(new byte[1]); // until the client disconnects
                if (way == 2) await end.SendAsync(new byte[] { 0x93, 0x0E }); // half a message
                if (way == 3) end.LingerState = new(true, 0);
            }
            catch (SocketException) { }
        }
    }

    static (int Handles, int Threads, long Bytes) Holdings()
    {
        using var process = Process.GetCurrentProcess();
        return (process.HandleCount, process.Threads.Count, GC.GetTotalMemory(forceFullCollection: true));
    }
}
