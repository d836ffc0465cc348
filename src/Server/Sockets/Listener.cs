/*
 * Accepts sockets on the local machine in a background task and posts each one to the loop, where
 * it becomes a Connection. The set of open connections has no lock, so it must be used on the loop
 * only. A connection leaves the set through Forget as soon as it begins to close. Start must come
 * before Port is read.
 */
using System.Net;
using System.Net.Sockets;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Accepts the game's socket connections.</summary>
sealed class Listener(Loop loop, NetworkSimulation network, Action<Connection, Request> received, Action<Connection> closed) : IAsyncDisposable
{
    /// <summary>
    /// Also the pause after a failed accept.
    /// </summary>
    static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(0.5);

    readonly HashSet<Connection> open = [];
    readonly CancellationTokenSource stop = new();
    TcpListener? listener;
    /// <summary>
    /// Already complete, so that DisposeAsync can await it even if Start was never called.
    /// </summary>
    Task accepting = Task.CompletedTask;

    /// <summary>Bytes received and handled, and bytes sent, over all open connections. Read it on the loop only.</summary>
    public (long Received, long Sent) Traffic => (open.Sum(connection => connection.Received), open.Sum(connection => connection.Sent));

    /// <summary>
    /// The port really in use, also when Start was given 0 and the system chose one.
    /// </summary>
    public int Port => ((IPEndPoint)listener!.LocalEndpoint).Port;

    public void Start(int port)
    {
        listener = new(IPAddress.Loopback, port);
        try { listener.Start(); }
        catch (SocketException error) { throw new IOException($"Port {port} can't be used: {error.Message}", error); }
        accepting = Task.Run(Accept);
    }

    /// <summary>Closes all connections. New ones are accepted.</summary>
    public Connection[] CloseAll()
    {
        // A copy, because Close calls Forget at once, which changes the set during the loop.
        Connection[] all = [.. open];
        foreach (var connection in all) connection.Close();
        return all;
    }

    public async ValueTask DisposeAsync()
    {
        // Accepting ends first, then the connections are closed on the loop. They get half a
        // second to send what is left before their streams are disposed.
        await stop.CancelAsync();
        await accepting;
        listener?.Dispose();
        var last = await loop.Ask(CloseAll) ?? [];
        await Task.WhenAny(Task.WhenAll(last.Select(connection => connection.Ended)), Task.Delay(CloseTimeout));
        foreach (var connection in last) connection.Dispose();
        stop.Dispose();
    }

    /// <summary>Breaks all connections, as a network error does.</summary>
    public void ResetAll()
    {
        foreach (var connection in open.ToArray()) connection.Reset();
    }

    async Task Accept()
    {
        while (!stop.IsCancellationRequested)
        {
            try
            {
                var socket = await listener!.AcceptSocketAsync(stop.Token);
                socket.NoDelay = true;
                loop.Post(() => Welcome(socket));
            }
            catch (OperationCanceledException) { }
            catch (SocketException) { await Task.Delay(CloseTimeout); } // The client has left already, or there are too many sockets.
        }
    }

    void Welcome(Socket socket)
    {
        // During an outage the socket is broken at once and never becomes a Connection, so the
        // callbacks don't hear of it.
        if (network.Outage.IsCancellationRequested) socket.Close(0);
        else open.Add(new(socket, loop, network, received, Forget));
    }

    void Forget(Connection connection)
    {
        open.Remove(connection);
        closed(connection);
    }
}
