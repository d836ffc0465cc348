namespace Quellin.Player;

/// <summary>Disturbs the player's games: each kind of trouble once in each state of a table. What he sees is compared as ever.</summary>
sealed class Faults(World world, Machine machine, string uid, Random dice)
{
    const double Quiet = 8; // seconds between two faults

    (string Name, Func<Task> Happen)[] Kinds =>
    [
        ("cut for a blink", () => Do("cut 0")),
        ("cut for 3 s", () => Do("cut 3", 3)),
        ("cut for 40 s", () => Do("cut 40", 40)),
        ("late messages", () => Do("delay 900", 6, "delay 0")),
        ("heaps of messages", () => Do("batch 2500", 8, "batch 0")),
        ("away for 5 s", () => Sleep(5)),
        ("away for 25 s", () => Sleep(25)),
        ("away for 310 s", () => Sleep(310)),
        ("closed and started again", () => Do(machine.Restart)),
        ("another card", () => Do($"card {uid}")),
    ];

    readonly HashSet<(string, string)> done = [];
    double next;

    public IEnumerable<string> Report => done.GroupBy(fault => fault.Item1).Select(state => $"{state.Key}: {string.Join(", ", state.Select(fault => fault.Item2))}");

    /// <summary>A complaint of a line that was cut.</summary>
    public static bool AreTold(string complaint) => complaint.Contains("OnConnectionError") || complaint.Contains("| Receive: ");

    /// <summary>Runs at each glance.</summary>
    /// <param name="state">Of the server's table.</param>
    public async Task Disturb(string state)
    {
        if (state == "" || machine.Time < next || dice.Next(4) > 0) return;
        var (name, happen) = Kinds.OrderBy(_ => dice.Next()).FirstOrDefault(kind => !done.Contains((state, kind.Name)));
        if (name == null) return;
        done.Add((state, name));
        Console.WriteLine($"{machine.Time:0.00} {state}: {name}");
        await happen();
        next = machine.Time + Quiet;
    }

    async Task Do(string command, double seconds = 0, string end = "")
    {
        world.Server.Do(command);
        await world.Run(seconds);
        if (end != "") world.Server.Do(end);
    }

    static Task Do(Action action)
    {
        action();
        return Task.CompletedTask;
    }

    async Task Sleep(double seconds)
    {
        machine.Stage.Pause();
        await world.Run(seconds);
        machine.Stage.Resume();
    }
}
