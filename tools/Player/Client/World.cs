using Quellin.Server;
using Quellin.Server.Tests;

namespace Quellin.Player;

/// <summary>
/// A server and the machines of those who play on it. All have one invented clock, which moves on only while nobody has anything to do:
/// whatever the computer's speed, the same happens at the same time.
/// </summary>
sealed class World : IAsyncDisposable
{
    public const double Frame = 0.05; // seconds

    // Looks at the server and the machines. What isn't done by then waits for the clock itself, such as an answer that is late on purpose.
    const int Patience = 25;
    const int Hasty = 10; // the first looks follow each other at once: most work is done by then

    readonly string home;
    readonly List<Machine> machines = [];
    readonly List<Guest> guests = [];
    bool waitsForTime;

    World(LocalServer server, Clock clock, string home) => (Server, Clock, this.home) = (server, clock, home);

    public LocalServer Server { get; }
    public Clock Clock { get; }

    /// <summary>Seconds.</summary>
    public double Now => Clock.GetElapsedTime(0).TotalSeconds;

    /// <summary>Where accounts get their chips.</summary>
    public House House => House.Of(Server, Clock);

    public static async Task<World> Open(Func<ServerOptions, ServerOptions>? with = null)
    {
        var clock = new Clock();
        string home = Directory.CreateTempSubdirectory("quellin-server-").FullName;
        var options = new ServerOptions { DataFolder = home, Speed = 0, Seed = 1, IsDevelopment = true, Time = clock };
        // On threads of its own, even if the players have to share one.
        return new(await Task.Run(() => LocalServer.Start(with?.Invoke(options) ?? options)), clock, home);
    }

    public Machine Join()
    {
        var machine = new Machine(this, machines.Count + 1);
        machines.Add(machine);
        return machine;
    }

    /// <summary>A player on a bare socket, signed in.</summary>
    public async Task<Guest> Join(Mode mode, int seed)
    {
        var guest = new Guest(House, mode, $"guest {guests.Count}", seed);
        await guest.Enter();
        guests.Add(guest);
        return guest;
    }

    /// <summary>Lets time pass until this is true. False when it isn't after so many seconds.</summary>
    public async Task<bool> Until(Func<bool> condition, double seconds = 120)
    {
        for (double end = Now + seconds; !condition(); await Pass())
            if (Now >= end) return false;
        return true;
    }

    public Task Run(double seconds) => Until(() => false, seconds);

    public async ValueTask DisposeAsync()
    {
        foreach (var machine in machines) machine.Dispose();
        foreach (var guest in guests) guest.Dispose();
        await Server.DisposeAsync();
        Directory.Delete(home, recursive: true);
    }

    async Task Pass()
    {
        Clock.Pass(Frame);
        foreach (var machine in machines) machine.Step((float)Frame);
        await Settle();
    }

    // Frames without time.
    async Task Settle()
    {
        for (int looks = -Hasty; await IsBusy(); looks++)
        {
            if (looks >= 0) await Task.Delay(1);
            if (looks >= 0 && (waitsForTime |= looks > Patience)) return;
            foreach (var machine in machines) machine.CatchUp();
        }
        waitsForTime = false;
    }

    // The server counts when its turn comes, so a busy computer makes each look longer and not the world impatient.
    async Task<bool> IsBusy()
    {
        var server = await Server.CountTraffic();
        (long Sent, long Received)[] lines = [.. machines.Select(machine => machine.Traffic), .. guests.Select(guest => guest.Traffic)];
        return machines.Exists(machine => machine.IsBusy) || !Server.Idle || server != (lines.Sum(line => line.Sent), lines.Sum(line => line.Received));
    }
}
