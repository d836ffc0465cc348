using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server.Tests;

/// <summary>A client that signs its HTTP calls and uses the socket.</summary>
sealed class Client(LocalServer server, string device, TimeProvider? clock = null) : IDisposable
{
    static readonly HttpClient http = new();
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    readonly TcpClient socket = new() { NoDelay = true };
    readonly Framer framer = Framer.OfResponses();
    readonly byte[] received = new byte[4096];

    public long Id { get; private set; }
    public string Secret { get; private set; } = "";

    /// <summary>Signs in, and reads all messages that the server sends then.</summary>
    public static async Task<Client> Enter(LocalServer server, string device = "phone", TimeProvider? clock = null)
    {
        var client = new Client(server, device, clock);
        await client.SignIn();
        await client.Connect();
        await client.Send(client.Login());
        await client.Next<CheckMessageBoxResponse>(); // the last message after a login
        await server.CountTraffic(); // returns when the server has finished the login
        return client;
    }

    /// <summary>Opens a new connection for the same player, and sends the login.</summary>
    public async Task<Client> ComeBack()
    {
        var client = new Client(server, device, clock) { Id = Id, Secret = Secret };
        await client.Connect();
        await client.Send(client.Login());
        return client;
    }

    public async Task SignIn()
    {
        var login = (await Call("action=login"))["login"]!;
        (Id, Secret) = (long.Parse((string)login["user"]!["uid"]!), (string)login["servers"]!["secret"]!);
    }

    public LoginRequest Login() => new("Guest", Secret, 1, ServerDeviceType.Android, Id);

    public Task Connect() => socket.ConnectAsync("127.0.0.1", server.GamePort);

    public async Task<JsonNode> Call(string query) => JsonNode.Parse(await http.GetStringAsync(Sign(query)))!;

    /// <summary>The address of a call with a valid signature.</summary>
    public string Sign(string query, string path = "mobile_api", DateTimeOffset? at = null)
    {
        var time = (at ?? (clock ?? TimeProvider.System).GetUtcNow()).ToUnixTimeMilliseconds();
#pragma warning disable CA5351 // The game signs with MD5.
        var key = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{server.SigningKey}0{time}")));
#pragma warning restore CA5351
        return $"{server.HttpBase}{path}?uid=0&time={time}&key={key}&device_type=android&device_id={device}&access_token=&{query}";
    }

    public Task Send(Request request) => Send(request.ConvertToByteArray());

    public async Task Send(params byte[] bytes) => await socket.GetStream().WriteAsync(bytes);

    /// <summary>Skips messages until one of this type arrives.</summary>
    public async Task<T> Next<T>() where T : Response
    {
        while (true)
            if (Wire.ReadResponse(await NextBytes() ?? throw new EndOfStreamException(), TimeProvider.System) is T message) return message;
    }

    /// <returns>The next message without its delimiter, or null if the server has closed the connection.</returns>
    public async Task<byte[]?> NextBytes()
    {
        ReadOnlyMemory<byte> message;
        while (!framer.TryRead(out message))
        {
            using var limit = new CancellationTokenSource(patience);
            var count = await socket.GetStream().ReadAsync(received, limit.Token);
            if (count == 0) return null;
            framer.Add(received.AsSpan(0, count));
        }
        return message.ToArray();
    }

    /// <returns>True if the server has closed the connection, false if it still responds.</returns>
    public async Task<bool> HasEnded()
    {
        try
        {
            await Send(new PingRequest());
            while (await NextBytes() is { } message)
                if (message is [0x92, 1, 0]) return false;
            return true;
        }
        catch (IOException) { return true; }
    }

    public void Dispose() => socket.Dispose();
}
