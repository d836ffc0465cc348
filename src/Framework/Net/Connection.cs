using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

namespace Quellin.Framework;

/// <summary>
/// A connection, from the attempt to its end. Each attempt has its own object, so late events of an old connection can't be mistaken
/// for events of the next one.
/// </summary>
sealed class Connection(ISocketDelegate listener, IPing ping, TimeProvider clock, IKeltraLogger logger)
{
    const int BufferSize = 10240;
    const double LateAfterSleep = 1000; // milliseconds by which a check is late after a sleep

    readonly Lock gate = new();
    readonly CancellationTokenSource end = new();
    readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>();
    volatile SocketState state;
    long lastReceived, sent, received;

    /// <summary>When a state is visible here, the listener has already been notified of it.</summary>
    public SocketState State
    {
        get { lock (gate) return state; }
    }

    /// <summary>The exception that ended the connection, if there was one.</summary>
    public Exception? Fault { get; private set; }

    public (long Sent, long Received) Traffic => (Volatile.Read(ref sent), Volatile.Read(ref received));

    public void Open(string host, int port, TimeSpan timeout)
    {
        Change(SocketState.Connecting);
        var limit = new CancellationTokenSource(timeout, clock); // now, because a busy machine starts the task late
        _ = Task.Run(() => Live(host, port, timeout, limit));
    }

    public void Send(byte[] data)
    {
        if (state.IsConnected() && outgoing.Writer.TryWrite(data)) Interlocked.Add(ref sent, data.Length);
    }

    /// <summary>Only the first call has an effect.</summary>
    public void End(SocketState reason, Exception? fault = null)
    {
        lock (gate)
        {
            if (end.IsCancellationRequested) return;
            Fault = fault;
            if (fault != null) logger.E(Line("OnConnectionError:"), fault);
            logger.I(Line($"Connection will be closed before switching to state {reason}"));
            Change(reason);
            end.Cancel();
        }
    }

    void Change(SocketState next)
    {
        lock (gate)
        {
            if (state == next || end.IsCancellationRequested) return;
            state = next;
            listener.SocketStateChanged(next);
        }
    }

    async Task Live(string host, int port, TimeSpan timeout, CancellationTokenSource limit)
    {
        try
        {
            using var socket = await Connect(host, port, timeout, limit);
            using var stream = new NetworkStream(socket);
            lastReceived = clock.GetTimestamp();
            Change(SocketState.Connected);
            await Task.WhenAll(UntilEnd(Read(stream)), UntilEnd(Write(stream)), UntilEnd(Watch()));
        }
        catch (OperationCanceledException) { End(SocketState.ConnectionTimeout); }
        catch (Exception fault) { End(SocketState.ConnectionFailed, fault); }
        logger.I(Line("Connection closed"));
    }

    async Task<Socket> Connect(string host, int port, TimeSpan timeout, CancellationTokenSource limit)
    {
        using (limit)
        {
            try { return await Connect(AddressFamily.InterNetwork, host, port, limit.Token); }
            catch (SocketException fault)
            {
                logger.W(Line($"SocketException: {(int)fault.SocketErrorCode} - {fault.SocketErrorCode} - {fault.Message}"));
                if (!PointsToIPv6(fault.SocketErrorCode)) throw;
            }
            limit.CancelAfter(timeout); // the second attempt has the whole time again
            return await Connect(AddressFamily.InterNetworkV6, host, port, limit.Token);
        }
    }

    static bool PointsToIPv6(SocketError error) => error is SocketError.AccessDenied or SocketError.AddressFamilyNotSupported or SocketError.NetworkUnreachable;

    async Task<Socket> Connect(AddressFamily family, string host, int port, CancellationToken limit)
    {
        using var either = CancellationTokenSource.CreateLinkedTokenSource(limit, end.Token);
        var all = await Dns.GetHostAddressesAsync(host, either.Token);
        IPAddress[] addresses = [.. all.Where(address => address.AddressFamily == family)];
        if (addresses.Length == 0) throw new SocketException((int)SocketError.AddressFamilyNotSupported);
        var socket = new Socket(family, SocketType.Stream, ProtocolType.Tcp)
        {
            ReceiveBufferSize = BufferSize,
            SendBufferSize = BufferSize,
            LingerState = new(true, 0),
            NoDelay = true,
        };
        try { await socket.ConnectAsync(addresses, port, either.Token); }
        catch
        {
            socket.Dispose();
            throw;
        }
        return socket;
    }

    async Task UntilEnd(Task work)
    {
        try
        {
            await work;
            End(SocketState.DisconnectedOnError);
        }
        catch (Exception fault) { End(SocketState.DisconnectedOnError, fault); }
    }

    async Task Read(NetworkStream stream)
    {
        byte[] buffer = new byte[BufferSize];
        while (await stream.ReadAsync(buffer, end.Token) is > 0 and var count)
        {
            Volatile.Write(ref lastReceived, clock.GetTimestamp());
            listener.Read(buffer.AsSpan(0, count));
            Interlocked.Add(ref received, count);
        }
    }

    async Task Write(NetworkStream stream)
    {
        await foreach (byte[] data in outgoing.Reader.ReadAllAsync(end.Token)) await stream.WriteAsync(data, end.Token);
    }

    // The longer the server is silent, the more often this checks. A check that comes far too late means that the computer was asleep. Then the
    // silence says nothing about the connection, unless it lasts.
    async Task Watch()
    {
        long due = Volatile.Read(ref lastReceived);
        while (true)
        {
            double silence = Since(Volatile.Read(ref lastReceived)) / ping.PingTimeout;
            double pause = listener.KeepAliveStartTime() is { } paused ? Since(paused) : 0;
            double away = Math.Max(Since(due), pause);
            if (away > ping.KeepAliveTimeout) End(SocketState.DisconnectedOnKeepAliveTimeout);
            else if (silence > 1) End(SocketState.DisconnectedOnPingTimeout);
            else if (silence > 0.75 && Since(due) < LateAfterSleep) Change(SocketState.SlowConnection);
            else if (silence <= 0.5) Change(SocketState.Connected);
            if (silence > 0.5) Send(ping.PingMessage);
            var delay = TimeSpan.FromMilliseconds(ping.PingTimeout * (silence > 0.5 ? 0.25 : 0.1));
            due = clock.GetTimestamp() + (long)(delay.TotalSeconds * clock.TimestampFrequency);
            await Task.Delay(delay, clock, end.Token);
        }
    }

    /// <summary>A line for the log that says which thread has written it.</summary>
    public static string Line(string text) => $"[{Thread.CurrentThread.Name} {Environment.CurrentManagedThreadId}] {text}";

    double Since(long timestamp) => clock.GetElapsedTime(timestamp).TotalMilliseconds;
}
