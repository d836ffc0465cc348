using System.Text.Json;
using Quellin.Controls;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// Plays game after game with the real client, from the lobby. Whenever the table waits for the player, what he sees is compared with what the
/// server knows.
/// </summary>
sealed class ClientGames
{
    const double Glance = 0.25, Patience = 5; // seconds

    readonly World world;
    readonly Machine machine;
    readonly TablePlayer player;
    readonly long user;
    readonly HashSet<(int, int)> rounds = [];
    readonly List<string> mismatches = [];
    (int, int, int, int, int) moment;
    double since;

    ClientGames(World world, Machine machine, int seed)
    {
        (this.world, this.machine) = (world, machine);
        player = new(machine, new(seed));
        user = machine.Get<UserModel>().user.longUID;
    }

    public static async Task<bool> Run(Options options)
    {
        await using var world = await World.Open(server => server with { Seed = options.Seed, Speed = 1 });
        var machine = world.Join();
        await machine.Click("Play as guest");
        await machine.Until(() => machine.Scene == QuellinScenes.LobbyScene && machine.Get<UserModel>().IsUserLoggedIn);
        var games = new ClientGames(world, machine, options.Seed);
        world.Server.Do($"chips {games.user} 100000000");
        world.Server.Do($"level {games.user} 10");
        await games.Enter(options.Mode);
        for (int i = 0; i < options.Games; i++) await games.Play();
        Console.WriteLine(JsonSerializer.Serialize(new
        {
            mode = options.Mode, seed = options.Seed, games = options.Games, rounds = games.rounds.Count,
            errors = machine.Complaints.Count, mismatches = games.mismatches.Count
        }));
        foreach (string complaint in machine.Complaints.Take(20)) Console.WriteLine(complaint);
        return machine.Complaints.Count + games.mismatches.Count == 0;
    }

    async Task Enter(string mode)
    {
        if (mode == "main") await machine.Click("Classic");
        else await machine.Click(mode == "solo" ? "Solo" : "Tamble");
        await world.Run(1);
        await machine.Click("Play now");
        await machine.Until(() => machine.Scene == QuellinScenes.GameScene);
    }

    /// <summary>Until the result is there.</summary>
    async Task Play()
    {
        while (machine.Find<GameResultPopup>() == null)
        {
            await world.Run(Glance);
            if (Agrees()) player.Act();
        }
        await machine.Until(() => machine.Press("Continue") || machine.Find<GameResultPopup>() == null); // it goes by itself, too
        await machine.Until(() => machine.Find<GameResultPopup>() == null);
    }

    /// <summary>What the player sees is right, or he has waited long enough for it.</summary>
    bool Agrees()
    {
        if (Truth.Of(world.Server, user) is not { IsAsked: true } truth) return true;
        rounds.Add(truth.Round);
        double now = machine.Stage.Time;
        if (moment != truth.Moment) (moment, since) = (truth.Moment, now);
        var differences = truth.Compare(Sight.Of(machine)).ToList();
        if (differences.Count == 0) return true;
        if (now - since < Patience) return false;
        if (since > 0) Report(differences);
        since = double.NegativeInfinity; // once
        return true;
    }

    void Report(List<string> differences)
    {
        mismatches.AddRange(differences);
        Console.WriteLine($"{machine.Stage.Time:0.00} {moment}: {string.Join("; ", differences)}");
    }
}
