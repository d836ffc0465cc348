namespace Quellin.Player;

/// <summary>Plays game after game with the real client, from the lobby.</summary>
static class ClientGames
{
    const int AtOneTable = 5; // games
    const int TooMany = 20; // mismatches, or errors: the first ones tell all

    public static async Task<bool> Run(Options options)
    {
        await using var world = await World.Open(server => server with { Seed = options.Seed, Speed = 1 });
        var machine = world.Join();
        machine.Excuses = line => options.Has("faults") && Trouble.IsOfLine(line) || options.Has("bad-input") && Trouble.IsOfState(line);
        var friend = options.Has("watch") ? await Friend.SitDown(world, options) : null;
        var sitting = new Sitting(world, machine, (await world.House.Enroll(machine.Device)).User, new(options.Seed))
        {
            Camera = new(machine, options.Text("pictures")),
            LeavesAfter = game => game % Stay(options) == 0 || game == options.Games,
            Followed = friend?.User ?? 0,
        };
        Trouble[] troubles =
        [
            .. options.Has("faults") && friend == null ? Trouble.OfCuts(world.Server) : [], // a friend on a bare socket wouldn't come back
            .. options.Has("faults") ? Trouble.OfLife(world.Server, machine, sitting.User) : [],
            .. options.Has("bad-input") ? Trouble.OfBadInput(world.Server, sitting.User) : []
        ];
        var faults = troubles.Length > 0 ? new Faults(world, sitting, troubles, new(options.Seed)) : null;
        var scales = new Scales(world, machine, options.Number("memory-from", (options.Games + 9) / 10));
        await Play(options, machine, sitting, friend, faults, scales);
        var memory = await scales.Finish();
        foreach (string line in faults?.Report ?? []) Console.WriteLine(line);
        foreach (string complaint in machine.Complaints.Take(TooMany)) Console.WriteLine(complaint);
        var report = new ClientReport(options, machine, sitting, memory) { Faults = faults?.Counts };
        Console.WriteLine(report);
        return report.Errors + report.Mismatches == 0;
    }

    static int Stay(Options options) => options.Has("from-lobby") || options.Has("watch") ? 1 : AtOneTable;

    static async Task Play(Options options, Machine machine, Sitting sitting, Friend? friend, Faults? faults, Scales scales)
    {
        string[] rooms = options.Text("rooms")?.Split(',') ?? [options.Mode == "main" ? "classic" : options.Mode];
        var doors = new Doors(machine);
        while ((sitting.Games < options.Games || sitting.AwaitsResult) && sitting.Mismatches.Count < TooMany)
        {
            string room = rooms[sitting.Games / Stay(options) % rooms.Length];
            if (sitting.IsAtTable && options.Has("window")) machine.OpenWindow();
            if (sitting.IsAtTable) sitting.Camera.Room = doors.Room ?? room;
            else if (friend != null) friend.Visit(machine);
            else doors.Approach(room);
            bool waits = !await sitting.Glance();
            await scales.Follow(sitting.Games);
            faults?.Disturb();
            if (friend != null) await friend.Play(waits);
        }
    }
}
