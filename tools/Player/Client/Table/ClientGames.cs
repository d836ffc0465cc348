/*
 * Plays the requested number of games in a simulated world and compares the client with the server
 * on the way. Run sets up the client, the session and, depending on the options, a friend to watch
 * and a set of troubles; Play then repeats one step of the player until the games are done.
 * Afterwards the findings and the report are printed, and the run succeeds only without errors and
 * mismatches.
 */
namespace Quellin.Player;

/// <summary>Plays several games with the real client.</summary>
static class ClientGames
{
    const int AtOneTable = 5; // games
    const int TooMany = 20; // mismatches or errors, after which the run ends

    public static async Task<bool> Run(Options options)
    {
        await using var world = await World.Open(server => server with { Seed = options.Seed, Speed = 1 });
        var client = world.Join();
        var frames = new MeasuredFrames(client);
        client.Frames = frames;
        // Each option excuses only its own kind of error: "faults" those of the connection,
        // "bad-input" those of the state.
        client.AllowErrors(line => options.Has("faults") && Trouble.IsOfConnection(line) || options.Has("bad-input") && Trouble.IsOfState(line));
        var target = TargetServer.Of(world.Server, world.Clock);
        var friend = options.Has("watch") ? await Friend.SitDown(world, target, options) : null;
        var session = new TableSession(world, client, (await target.SignIn(client.Device)).User, new(options.Seed))
        {
            Chips = target.Chips,
            Camera = new(client, options.Text("pictures")),
            LeavesAfter = game => game % Stay(options) == 0 || game == options.Games,
            Followed = friend?.User ?? 0,
        };
        Trouble[] troubles =
        [
            .. options.Has("faults") && friend == null ? Trouble.OfCuts(world.Server) : [], // the friend's socket doesn't reconnect
            .. options.Has("faults") ? Trouble.OfLife(world.Server, client, session.User) : [],
            .. options.Has("bad-input") ? Trouble.OfBadInput(world.Server, session.User) : []
        ];
        // Has its own dice, so that its draws don't change those of the session.
        var faults = troubles.Length > 0 ? new Faults(world, session, troubles, new(options.Seed)) : null;
        // By default a tenth of the games, rounded up: 25 games give 3, and 5 give 1.
        var probe = new MemoryProbe(world, client, frames, options.Number("memory-from", (options.Games + 9) / 10));
        await Play(options, client, frames, session, friend, faults, probe);
        var memory = await probe.Finish();
        foreach (string line in faults?.Report ?? []) Console.WriteLine(line);
        foreach (string error in client.Errors.Take(TooMany)) Console.WriteLine(error);
        var report = new ClientReport(options, client, frames, session, memory) { Faults = faults?.Counts };
        Console.WriteLine(report);
        client.AllowErrors(); // they have been printed
        return report.Errors + report.Mismatches == 0;
    }

    static int Stay(Options options) => options.Has("from-lobby") || options.Has("watch") ? 1 : AtOneTable;

    static async Task Play(Options options, Client client, MeasuredFrames frames, TableSession session, Friend? friend, Faults? faults, MemoryProbe probe)
    {
        string[] rooms = options.Text("rooms")?.Split(',') ?? [options.Mode == "main" ? "classic" : options.Mode];
        var navigator = new LobbyNavigator(client);
        // A result that is still awaited keeps the loop going after the last game.
        while ((session.Games < options.Games || session.AwaitsResult) && session.Mismatches.Count < TooMany)
        {
            // Changes rooms in the same rhythm in which LeavesAfter makes him leave. With
            // "classic,vip" and a stay of 5, games 0 to 4 are classic, 5 to 9 vip, and 10 is
            // classic again.
            string room = rooms[session.Games / Stay(options) % rooms.Length];
            if (session.IsAtTable && options.Has("window")) frames.OpenWindow();
            if (session.IsAtTable) session.Camera.Room = navigator.Room ?? room;
            else if (friend != null) friend.Visit(client);
            else navigator.Approach(room);
            bool waits = !await session.Step();
            await probe.Follow(session.Games);
            faults?.Disturb();
            if (friend != null) await friend.Play(waits);
        }
    }
}
