using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// One player at tables of the real game. Whenever the server waits for him, what he sees is compared with what the server knows.
/// </summary>
sealed class Sitting(World world, Machine machine, Camera camera, Random dice)
{
    public const double Glance = 0.25; // seconds

    const double Patience = 6;

    readonly TablePlayer player = new(machine, dice);
    (int, int) round;
    (int, int, int, int, int) moment;
    double since;

    public long User { get; } = machine.Get<UserModel>().user.longUID;

    /// <summary>Whom the player watches, for as long as he has no seat.</summary>
    public long Followed { get; init; }

    public int Rounds { get; private set; }
    public int Comparisons { get; private set; }
    public List<string> Mismatches { get; } = [];

    /// <summary>The result is there, or the player isn't at a table any more.</summary>
    public bool IsOver => machine.Find<GameResultPopup>() != null || machine.Find<TableScreen>() == null;

    /// <summary>What the player sees is right, or he has waited long enough for it.</summary>
    /// <param name="room">For the names of pictures.</param>
    public bool Agrees(string room)
    {
        var truth = Truth.Of(world.Server, User, Followed);
        Count(truth);
        return !camera.Look(room) && (truth is not { IsAsked: true } || Agrees(truth));
    }

    /// <summary>Answers if the table asks for something. A card that is played moves in the next frame.</summary>
    public async Task Act()
    {
        player.Act();
        if (player.Played is not { } card) return;
        var before = card.Spot;
        await world.Run(World.Frame);
        if (card.Spot == before) Report([$"{card} rests after the press"]);
    }

    public async Task Play(string room, Func<Task>? meanwhile = null)
    {
        while (!IsOver)
        {
            if (Agrees(room)) await Act();
            if (meanwhile != null) await meanwhile();
            await world.Run(Glance); // last, so that nobody answers the game's result
        }
        while (camera.Look(room)) await world.Run(Glance);
    }

    void Count(Truth? truth)
    {
        if (truth == null || truth.Round == round) return;
        round = truth.Round;
        Rounds++;
    }

    bool Agrees(Truth truth)
    {
        double now = machine.Time;
        bool isCovered = machine.Find<Popup>(popup => popup is not RoundResultController) != null;
        if (moment != truth.Moment || isCovered) (moment, since) = (truth.Moment, now);
        if (isCovered) return true;
        var differences = truth.Compare(Sight.Of(machine)).ToList();
        if (differences.Count > 0 && now - since < Patience) return false;
        if (differences.Count > 0 && since > 0) Report(differences);
        if (differences.Count == 0) Comparisons++;
        else since = double.NegativeInfinity; // once
        return true;
    }

    void Report(List<string> differences)
    {
        Mismatches.AddRange(differences);
        Console.WriteLine($"{machine.Time:0.00} {moment}: {string.Join("; ", differences)}");
        camera.Take($"mismatch-{Mismatches.Count}");
    }
}
