using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Server;

namespace Quellin.Player;

/// <summary>What a device needs to open the game's socket.</summary>
sealed record Ticket(long User, string Host, int Port, string Secret);

/// <summary>The server to play on: one in this program, or another one that runs in development mode.</summary>
sealed class House(string address, string key) : IAsyncDisposable
{
    const int Level = 10;

    static readonly HttpClient Http = new(new SocketsHttpHandler { UseProxy = false }); // servers in development mode are near

    string? folder;

    /// <summary>Nothing: it is another program.</summary>
    public LocalServer? Server { get; private init; }

    /// <summary>What each account gets.</summary>
    public int Chips { get; set; } = 100_000_000;

    /// <summary>What the server in this program has logged.</summary>
    public IReadOnlyCollection<string> Complaints { get; private init; } = [];

    /// <summary>By which calls are signed.</summary>
    TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>A server that belongs to somebody else.</summary>
    public static House Of(LocalServer server, TimeProvider clock) => new(server.HttpBase, server.SigningKey) { Server = server, Clock = clock };

    public static async Task<House> Open(Options options)
    {
        if (options.Server is { } address) return new(address, Environment.GetEnvironmentVariable("GAME_KEY") ?? "");
        string folder = Directory.CreateTempSubdirectory("quellin-player-").FullName;
        var complaints = new ConcurrentQueue<string>();
        var server = await LocalServer.Start(new()
        {
            DataFolder = folder,
            Seed = options.Seed,
            Speed = options.Speed,
            IsDevelopment = true,
            Log = complaints.Enqueue,
        });
        return new(server.HttpBase, server.SigningKey) { Server = server, folder = folder, Complaints = complaints };
    }

    /// <summary>Finds or makes the device's account, with chips and a level that open every room.</summary>
    public async Task<Ticket> Enroll(string device)
    {
        var login = JsonNode.Parse(await Http.GetStringAsync(Sign(device, Clock.GetUtcNow())))!["login"]!;
        var servers = login["servers"]!;
        long user = long.Parse((string)login["user"]!["uid"]!);
        var ticket = new Ticket(user, (string)servers["hosts"]![0]!, (int)servers["ports"]![0]!, (string)servers["secret"]!);
        if (Server is null) await Cheat(ticket);
        Server?.Do($"chips {user} {Chips}");
        Server?.Do($"level {user} {Level}");
        return ticket;
    }

    /// <summary>The address of a login call.</summary>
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
        foreach (string complaint in Complaints) Console.Error.WriteLine(complaint);
    }

    // Another program takes test commands from its own terminal. The cheat panel's buttons do the same from here.
    async Task Cheat(Ticket ticket)
    {
        const int moreChips = 1, nextLevel = 2;
        using var line = await Line.Open(ticket);
        var user = (await line.Next<LoginResponse>()).user!;
        for (int level = user.level; level < Level; level++) await line.Send(new CheatRequest(nextLevel));
        for (long chips = user.chips; chips < Chips; chips = (await line.Next<RefreshUserInfoResponse>()).chips)
            await line.Send(new CheatRequest(moreChips));
    }
}
