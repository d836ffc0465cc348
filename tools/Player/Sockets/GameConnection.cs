using System.Net.Sockets;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>A connection to the server's socket.</summary>
sealed class GameConnection(TcpClient socket) : IDisposable
{
    static readonly TimeSpan ReadTimeout = TimeSpan.FromSeconds(90);

    readonly Framer framer = Framer.OfResponses();
    readonly byte[] received = new byte[4096];
    readonly Queue<byte[]> messages = [];
    long written, read;

    /// <summary>Whether <see cref="Read"/> would return without waiting, or soon.</summary>
    public bool HasData => messages.Count > 0 || socket.Available > 0;

    /// <summary>The bytes sent and received, including those that haven't been read yet.</summary>
    public (long Sent, long Received) Traffic => (written, read + socket.Available);

    /// <summary>Connects and sends the login. <see cref="Next"/> returns the response.</summary>
    public static async Task<GameConnection> Open(Ticket ticket)
    {
        var connection = await Connect(ticket);
        await connection.Send(new LoginRequest("Player", ticket.Secret, 1, ServerDeviceType.Android, ticket.User));
        return connection;
    }

    public static async Task<GameConnection> Connect(Ticket ticket)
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

    /// <returns>The next message, or null if the server has closed the connection.</returns>
    public async ValueTask<ReadOnlyMemory<byte>?> Read()
    {
        while (messages.Count == 0)
        {
            using var limit = new CancellationTokenSource(ReadTimeout);
            int count = await socket.GetStream().ReadAsync(received, limit.Token);
            if (count == 0) return null;
            read += count;
            framer.Add(received.AsSpan(0, count));
            while (framer.TryRead(out var message)) messages.Enqueue(message.ToArray());
        }
        return messages.Dequeue();
    }

    /// <summary>Skips messages until one of this type arrives.</summary>
    public async Task<T> Next<T>() where T : Response
    {
        while (await Read() is { } bytes)
            if (Wire.ReadResponse(bytes, TimeProvider.System) is T message) return message;
        throw new RuleException("The server has closed the connection.");
    }

    /// <summary>Whether the server closes the connection within some seconds.</summary>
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
