using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Server;

namespace Quellin.Player;

/// <summary>What the HTTP login returns for the socket.</summary>
sealed record Ticket(long User, string Host, int Port, string Secret);

/// <summary>The server to play on: one in this process, or another one that runs in development mode.</summary>
sealed class TargetServer(string address, string key) : IAsyncDisposable
{
    const int Level = 10;

    static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false }); // the server runs on this machine

    string? folder;

    /// <summary>Null if the server is another process.</summary>
    public LocalServer? Server { get; private init; }

    /// <summary>The chips of each new account.</summary>
    public int Chips { get; set; } = 100_000_000;

    /// <summary>Errors that the server in this process has logged.</summary>
    public IReadOnlyCollection<string> Errors { get; private init; } = [];

    /// <summary>Provides the time for the signature of calls.</summary>
    TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Uses a server that the caller started and will stop.</summary>
    public static TargetServer Of(LocalServer server, TimeProvider clock) => new(server.HttpBase, server.SigningKey) { Server = server, Clock = clock };

    public static async Task<TargetServer> Open(Options options)
    {
        if (options.Server is { } address) return new(address, Environment.GetEnvironmentVariable("GAME_KEY") ?? "");
        string folder = Directory.CreateTempSubdirectory("quellin-player-").FullName;
        var errors = new ConcurrentQueue<string>();
        var server = await LocalServer.Start(new()
        {
            DataFolder = folder,
            Seed = options.Seed,
            Speed = options.Speed,
            IsDevelopment = true,
            Log = errors.Enqueue,
        });
        return new(server.HttpBase, server.SigningKey) { Server = server, folder = folder, Errors = errors };
    }

    /// <summary>Signs the device in. Its account gets enough chips and a high enough level for every room.</summary>
    public async Task<Ticket> SignIn(string device)
    {
        var login = JsonNode.Parse(await Http.GetStringAsync(Sign(device, Clock.GetUtcNow())))!["login"]!;
        var servers = login["servers"]!;
        long user = long.Parse((string)login["user"]!["uid"]!);
        var ticket = new Ticket(user, (string)servers["hosts"]![0]!, (int)servers["ports"]![0]!, (string)servers["secret"]!);
        if (Server is null) await RaiseByCheats(ticket);
        Server?.Do($"chips {user} {Chips}");
        Server?.Do($"level {user} {Level}");
        return ticket;
    }

    /// <summary>The signed address of a login call.</summary>
    public string Sign(string device, DateTimeOffset at)
    {
        long time = at.ToUnixTimeMilliseconds();
        string signature = Utils.GenerateSecretKey(key, "0", $"{time}");
        return $"{address}mobile_api?uid=0&time={time}&key={signature}&device_type=android&device_id={Uri.EscapeDataString(device)}&access_token=&action=login";
    }

    public async ValueTask DisposeAsync()
    {
        if (Server is not null) await Server.DisposeAsync();
        if (folder is not null) Directory.Delete(folder, recursive: true);
        foreach (string error in Errors) Console.Error.WriteLine(error);
    }

    // Another process reads test commands only from its terminal, but it also accepts the requests of the cheat panel.
    async Task RaiseByCheats(Ticket ticket)
    {
        const int moreChips = 1, nextLevel = 2;
        using var connection = await GameConnection.Open(ticket);
        var user = (await connection.Next<LoginResponse>()).user!;
        for (int level = user.level; level < Level; level++) await connection.Send(new CheatRequest(nextLevel));
        for (long chips = user.chips; chips < Chips; chips = (await connection.Next<RefreshUserInfoResponse>()).chips)
            await connection.Send(new CheatRequest(moreChips));
    }
}
