using System.Net.Sockets;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>A connection to the game's socket.</summary>
sealed class Line(TcpClient socket) : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(90);

    readonly Framer framer = Framer.OfResponses();
    readonly byte[] received = new byte[4096];
    readonly Queue<byte[]> messages = [];
    long written, read;

    /// <summary><see cref="Read"/> has something to begin with.</summary>
    public bool HasNews => messages.Count > 0 || socket.Available > 0;

    /// <summary>Bytes that have left, and those that have come, whether they were read or not.</summary>
    public (long Sent, long Received) Traffic => (written, read + socket.Available);

    /// <summary>Connects and signs in. The answer comes with <see cref="Next"/>.</summary>
    public static async Task<Line> Open(Ticket ticket)
    {
        var line = await Connect(ticket);
        await line.Send(new LoginRequest("Player", ticket.Secret, 1, ServerDeviceType.Android, ticket.User));
        return line;
    }

    public static async Task<Line> Connect(Ticket ticket)
    {
        var socket = new TcpClient { NoDelay = true };
        await socket.ConnectAsync(ticket.Host, ticket.Port);
        return new(socket);
    }

    public Task Send(Request request) => Send(request.ConvertToByteArray());

    public async Task Send(ReadOnlyMemory<byte> bytes)
    {
        await socket.GetStream().WriteAsync(bytes);
        written += bytes.Length;
    }

    /// <summary>The next message as it came. Nothing: the server has ended the connection.</summary>
    public async ValueTask<ReadOnlyMemory<byte>?> Read()
    {
        while (messages.Count == 0)
        {
            using var limit = new CancellationTokenSource(Patience);
            int count = await socket.GetStream().ReadAsync(received, limit.Token);
            if (count == 0) return null;
            read += count;
            framer.Add(received.AsSpan(0, count));
            while (framer.TryRead(out var message)) messages.Enqueue(message.ToArray());
        }
        return messages.Dequeue();
    }

    /// <summary>The next message of this kind. Others before it are passed over.</summary>
    public async Task<T> Next<T>() where T : Response
    {
        while (true)
            if (Wire.ReadResponse(await Read() ?? throw new Complaint("The server has hung up."), TimeProvider.System) is T message) return message;
    }

    /// <summary>Whether the server ends the connection soon, in order or not.</summary>
    public async Task<bool> HasEnded()
    {
        try
        {
            using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(15));
            while (await socket.GetStream().ReadAsync(received, limit.Token) > 0) { }
            return true;
        }
        catch (IOException) { return true; }
        catch (OperationCanceledException) { return false; }
    }

    public void Dispose() => socket.Dispose();
}
