using System.Buffers;
using System.Net.Sockets;
using MessagePack;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// One client's socket. It reads and writes on other threads. Use its public members on the loop only.
/// </summary>
sealed class Connection : IDisposable
{
    const int MostWaiting = 1 << 20;
    const double LoginTime = 10, LongestSilence = 60, CloseTimeout = 2;

    readonly Loop loop;
    readonly NetworkStream stream;
    readonly Outbox outbox;
    readonly Action<Connection, Request> received;
    readonly Action<Connection> closed;
    readonly ArrayBufferWriter<byte> draft = new();
    long lastByte;

    public Connection(Socket socket, Loop loop, NetworkSimulation network, Action<Connection, Request> received, Action<Connection> closed)
    {
        this.loop = loop;
        this.received = received;
        this.closed = closed;
        stream = new(socket, ownsSocket: true);
        outbox = new(stream, loop.Clock, network);
        NoteByte();
        loop.Later(LoginTime, () => { if (Person is null) Reset(); });
        loop.Later(LongestSilence, EndSilence);
        Ended = Task.Run(Run);
    }

    /// <summary>The player who has signed in on this connection.</summary>
    public Person? Person { get; set; }

    /// <summary>True from the moment of closing: later messages are ignored.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Bytes that were received and handled.</summary>
    public long Received { get; private set; }

    public long Sent => outbox.Sent;

    /// <summary>Completes when the socket is closed.</summary>
    public Task Ended { get; }

    public void Send(Response message)
    {
        draft.ResetWrittenCount();
        Wire.Write(draft, message);
        Send(draft.WrittenSpan.ToArray());
    }

    /// <summary>Sends an answer that has only an error code.</summary>
    public void Refuse(int request, Refusal why) => Send([0x92, (byte)request, (byte)why, .. Wire.Delimiter]);

    /// <summary>For tests: sends any message, written as a JSON array.</summary>
    public void SendJson(string message) => Send([.. MessagePackSerializer.ConvertFromJson(message), .. Wire.Delimiter]);

    /// <summary>Closes the connection because the player has signed in on another one.</summary>
    public void GiveWay()
    {
        Send(new ConnectionFromAnotherClientResponse());
        Close();
    }

    /// <summary>Closes the connection after everything that was sent has arrived.</summary>
    public void Close()
    {
        if (!TryEnd()) return;
        outbox.Complete();
        loop.Later(CloseTimeout, stream.Dispose);
    }

    /// <summary>Breaks the connection at once, as a network error does.</summary>
    public void Reset()
    {
        if (!TryEnd()) return;
        stream.Socket.Close(0); // first, because the outbox closes the socket normally when it ends
        outbox.Complete();
    }

    public void Dispose() => stream.Dispose();

    void Send(byte[] message)
    {
        NoteByte();
        outbox.Add(message);
        if (outbox.Waiting > MostWaiting) loop.Post(Reset); // Later, because the caller may be sending to a whole table.
    }

    bool TryEnd()
    {
        if (IsClosed) return false;
        IsClosed = true;
        closed(this);
        return true;
    }

    void NoteByte() => Volatile.Write(ref lastByte, loop.Clock.GetTimestamp());

    void EndSilence()
    {
        double left = LongestSilence - loop.Clock.GetElapsedTime(Volatile.Read(ref lastByte)).TotalSeconds;
        if (left <= 0) Reset();
        else if (!IsClosed) loop.Later(left, EndSilence);
    }

    async Task Run()
    {
        var writing = IgnoreLostConnection(outbox.Run());
        await IgnoreLostConnection(Read());
        await loop.Do(Close);
        await writing;
        await stream.DisposeAsync();
    }

    async Task Read()
    {
        var framer = Framer.OfRequests();
        byte[] bytes = new byte[4096];
        while (await stream.ReadAsync(bytes) is > 0 and var count)
        {
            NoteByte();
            framer.Add(bytes.AsSpan(0, count));
            while (framer.TryRead(out var message))
                if (Wire.ReadRequest(message) is { } request)
                    await loop.Do(() => { if (!IsClosed) received(this, request); });
            await loop.Do(() => Received += count);
        }
    }

    // A lost connection or an invalid message ends only this connection.
    static async Task IgnoreLostConnection(Task work)
    {
        try { await work; }
        catch (Exception fault) when (fault is IOException or SocketException or ObjectDisposedException or BrokenStreamException or BrokenMessageException) { }
    }
}
