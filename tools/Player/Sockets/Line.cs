using System.Net.Sockets;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>A connection to the game's socket.</summary>
sealed class Line(TcpClient socket) : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(90);

    readonly Framer framer = Framer.OfResponses();
    readonly byte[] received = new byte[4096];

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

    public async Task Send(ReadOnlyMemory<byte> bytes) => await socket.GetStream().WriteAsync(bytes);

    /// <summary>The next message as it came. Nothing: the server has ended the connection.</summary>
    public async ValueTask<ReadOnlyMemory<byte>?> Read()
    {
        ReadOnlyMemory<byte> message;
        while (!framer.TryRead(out message))
        {
            using var limit = new CancellationTokenSource(Patience);
            int count = await socket.GetStream().ReadAsync(received, limit.Token);
            if (count == 0) return null;
            framer.Add(received.AsSpan(0, count));
        }
        return message;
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
