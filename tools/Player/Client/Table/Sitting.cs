using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// One player at tables of the real game. Whenever the server waits for him, what he sees is compared with what the server knows.
/// </summary>
sealed class Sitting(World world, Machine machine, Camera camera, Random dice)
{
    const double Glance = 0.25, Patience = 6; // seconds

    readonly TablePlayer player = new(machine, dice);
    readonly long user = machine.Get<UserModel>().user.longUID;
    (int, int) round;
    (int, int, int, int, int) moment;
    double since;

    public int Rounds { get; private set; }
    public List<string> Mismatches { get; } = [];

    bool IsOver => machine.Find<GameResultPopup>() != null || machine.Find<TableScreen>() == null;

    /// <summary>Until the result is there, or the player isn't at a table any more.</summary>
    /// <param name="meanwhile">Runs at each glance.</param>
    public async Task Play(string room, Action<Truth?>? meanwhile = null)
    {
        while (!IsOver)
        {
            await world.Run(Glance);
            var truth = Truth.Of(world.Server, user);
            Count(truth);
            if (!camera.Look(room) && Agrees(truth)) player.Act();
            meanwhile?.Invoke(truth);
        }
        while (camera.Look(room)) await world.Run(Glance);
    }

    void Count(Truth? truth)
    {
        if (truth == null || truth.Round == round) return;
        round = truth.Round;
        Rounds++;
    }

    /// <summary>What the player sees is right, or he has waited long enough for it.</summary>
    bool Agrees(Truth? truth)
    {
        if (truth is not { IsAsked: true }) return true;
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
        Mismatches.AddRange(differences);
        Console.WriteLine($"{machine.Stage.Time:0.00} {moment}: {string.Join("; ", differences)}");
        camera.Take($"mismatch-{Mismatches.Count}");
    }
}
