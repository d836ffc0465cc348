using System.Buffers;
using System.Net.Sockets;
using MessagePack;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// One client's socket. Its bytes come and go on threads of their own; all that is public belongs to the loop.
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
        (this.loop, this.received, this.closed) = (loop, received, closed);
        stream = new(socket, ownsSocket: true);
        outbox = new(stream, loop.Clock, network);
        NoteByte();
        loop.Later(LoginTime, () => { if (Person is null) Reset(); });
        loop.Later(LongestSilence, EndSilence);
        Ended = Task.Run(Run);
    }

    /// <summary>Who has signed in here.</summary>
    public Person? Person { get; set; }

    /// <summary>Nothing that still comes counts.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Bytes of the client that were dealt with.</summary>
    public long Received { get; private set; }

    public long Sent => outbox.Sent;

    /// <summary>Done when the socket is gone.</summary>
    public Task Ended { get; }

    public void Send(Response message)
    {
        draft.ResetWrittenCount();
        Wire.Write(draft, message);
        Send(draft.WrittenSpan.ToArray());
    }

    /// <summary>A refusal holds the reason and nothing more.</summary>
    public void Refuse(int request, Refusal why) => Send([0x92, (byte)request, (byte)why, .. Wire.Delimiter]);

    /// <summary>For tests: any message at all, written as a JSON array.</summary>
    public void SendJson(string message) => Send([.. MessagePackSerializer.ConvertFromJson(message), .. Wire.Delimiter]);

    /// <summary>Ends because the player has signed in somewhere else.</summary>
    public void GiveWay()
    {
        Send(new ConnectionFromAnotherClientResponse());
        Close();
    }

    /// <summary>Ends in order: what was sent before still arrives.</summary>
    public void Close()
    {
        if (!TryEnd()) return;
        outbox.Complete();
        loop.Later(CloseTimeout, stream.Dispose);
    }

    /// <summary>Ends at once, and the client sees a broken connection.</summary>
    public void Reset()
    {
        if (!TryEnd()) return;
        outbox.Complete();
        stream.Socket.Close(0);
    }

    public void Dispose() => stream.Dispose();

    void Send(byte[] message)
    {
        NoteByte();
        outbox.Add(message);
        if (outbox.Waiting > MostWaiting) loop.Post(Reset); // Later: who sends may be in the middle of telling a whole table.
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
        var writing = Survive(outbox.Run());
        await Survive(Read());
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

    // A client that is gone or talks nonsense costs its own connection only.
    static async Task Survive(Task work)
    {
        try { await work; }
        catch (Exception fault) when (fault is IOException or SocketException or ObjectDisposedException or BrokenStreamException or BrokenMessageException) { }
    }
}
