using Quellin.Game;

namespace Quellin.Player;

/// <summary>Plays game after game with the real client, from the lobby.</summary>
static class ClientGames
{
    const int AtOneTable = 5; // games

    public static async Task<bool> Run(Options options)
    {
        await using var world = await World.Open(server => server with { Seed = options.Seed, Speed = 1 });
        var (machine, sitting) = await Come(world, options);
        var faults = options.Has("faults") ? new Faults(world, machine, $"{sitting.User}", new(options.Seed)) : null;
        var memory = options.Has("watch")
            ? await Watch(world, options, machine, sitting)
            : await Play(options, machine, sitting, faults == null ? null : () => faults.Disturb(Truth.StateOf(world.Server, sitting.User)));
        foreach (string line in faults?.Report ?? []) Console.WriteLine(line);
        if (faults != null) machine.Complaints.RemoveAll(Faults.AreTold);
        foreach (string complaint in machine.Complaints.Take(20)) Console.WriteLine(complaint);
        var report = new ClientReport(options.Text("rooms") ?? options.Mode, options.Seed, options.Games, sitting.Rounds, sitting.Comparisons,
            machine.Complaints.Count, sitting.Mismatches.Count,
            ClientReport.Times.Of(machine.Frames), machine.Frames.BytesPerFrame, new(memory[0].Managed, memory[^1].Managed), new(memory[0].All, memory[^1].All),
            machine.BareFrames is { } bare ? ClientReport.Times.Of(bare) : null);
        Console.WriteLine(report);
        return report.IsGood;
    }

    /// <summary>A new player in the lobby, with chips and a level that open every room.</summary>
    /// <param name="followed">Whom he is going to watch.</param>
    static async Task<(Machine, Sitting)> Come(World world, Options options, long followed = 0)
    {
        var machine = world.Join();
        await machine.Click("Play as guest");
        await machine.Until(() => IsIn(machine));
        string uid = machine.Get<UserModel>().user.uid!;
        world.Server.Do($"chips {uid} 100000000");
        world.Server.Do($"level {uid} 10");
        machine.Restart(); // the lobby learns of it when the player comes
        await machine.Until(() => IsIn(machine));
        return (machine, new(world, machine, new(machine, options.Text("pictures")), new(options.Seed)) { Followed = followed });
    }

    static bool IsIn(Machine machine) => machine.Scene == QuellinScenes.LobbyScene && machine.Get<UserModel>().IsUserLoggedIn;

    static string[] RoomsOf(Options options) => options.Text("rooms")?.Split(',') ?? [options.Mode == "main" ? "classic" : options.Mode];

    static async Task<List<(double Managed, double All)>> Watch(World world, Options options, Machine machine, Sitting sitting)
    {
        var (screen, watcher) = await Come(world, options, sitting.User);
        for (int game = 0; game < options.Games; game++)
        {
            string room = RoomsOf(options)[0];
            await new Doors(machine).Enter(room);
            await new Friends(world, sitting, watcher, screen).Play(room);
        }
        sitting.Mismatches.AddRange(watcher.Mismatches);
        machine.Complaints.AddRange(screen.Complaints);
        return [Weigh()];
    }

    static async Task<List<(double Managed, double All)>> Play(Options options, Machine machine, Sitting sitting, Func<Task>? meanwhile)
    {
        string[] rooms = RoomsOf(options);
        var doors = new Doors(machine);
        var memory = new List<(double, double)>();
        int first = options.Number("memory-from", 1);
        for (int game = 1; game <= options.Games; game++)
        {
            bool changes = options.Has("from-lobby") || game % AtOneTable == 1;
            if (changes || !doors.IsAtTable) await doors.Enter(rooms[(game - 1) % rooms.Length]);
            else await machine.Until(() => machine.Press("Continue") || machine.Find<GameResultPopup>() == null); // it goes by itself, too
            await machine.Until(() => machine.Find<GameResultPopup>() == null);
            if (options.Has("window")) machine.OpenWindow();
            await sitting.Play(rooms[(game - 1) % rooms.Length], meanwhile);
            if (game == first || game == options.Games) memory.Add(Weigh());
        }
        return memory;
    }

    static (double, double) Weigh() =>
        (Math.Round(GC.GetTotalMemory(forceFullCollection: true) / 1e6, 1), Math.Round(Environment.WorkingSet / 1e6, 1));
}
