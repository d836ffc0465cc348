using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// One player at tables of the real game. What he sees is compared with what the server knows whenever that waits for him, and after
/// a trouble at the very next decision, whoever has to make it.
/// </summary>
sealed class TableSession(World world, Client client, long user, Random dice)
{
    const double Pace = 0.25; // seconds between two glances
    const double Patience = 8, ForAnswer = 14, ForAnything = 600; // seconds
    const double ForWatchers = 16; // nobody waits for them, so whole tricks may have to be shown after an absence
    const int Enough = 15; // comparisons, after which a watcher wants to play
    const int Broke = 150; // games, after which he might be: he plays for the highest stakes, and badly
    const int Hesitation = 40; // glances, so that he sits down at any moment of a game

    readonly TablePlayer player = new(client, dice);
    (int, int) round;
    (int, int, int, int, int) moment;
    double since, active = world.Now;
    double? resultDue;
    Server.Table? playing;
    bool isDisturbed, isCompared;
    bool isUpToDate; // who comes or comes back in the last moments of a game isn't told its result
    int watched;
    string cause = "";

    public long User => user;

    /// <summary>Whom the player watches, for as long as he has no seat.</summary>
    public long Followed { get; init; }

    /// <summary>What he gets when he has lost his own.</summary>
    public required int Chips { get; init; }

    public required Camera Camera { get; init; }

    /// <summary>What he answers to the result of the game with that number.</summary>
    public required Predicate<int> LeavesAfter { get; init; }

    /// <summary>Those that have ended at the server while he sat there.</summary>
    public int Games { get; private set; }

    public int Rounds { get; private set; }
    public int Comparisons { get; private set; }
    public List<string> Mismatches { get; } = [];
    public bool IsAtTable => client.Find<TableScreen>() != null;
    public bool AwaitsResult => resultDue != null;

    /// <summary>There was a trouble, and the table hasn't been compared since.</summary>
    public bool IsRecovering { get; private set; }

    /// <summary>Until <see cref="Recover"/> the screen may show anything.</summary>
    public void Disturb(string trouble) => (isDisturbed, isUpToDate, cause, resultDue) = (true, false, $" after {trouble}", null);

    public void Recover()
    {
        (isDisturbed, IsRecovering, moment) = (false, true, default);
        world.Server.Do($"think {(Followed == 0 ? Patience : ForWatchers) + 1}");
    }

    /// <summary>Lets a moment pass, looks at the table and does what it asks for.</summary>
    /// <returns>False while he waits for the screen to catch up.</returns>
    /// <exception cref="TimeoutException">Nothing goes on any more.</exception>
    public async Task<bool> Glance()
    {
        await world.Run(Pace);
        var truth = ExpectedState.Of(world.Server, user, Followed);
        Count(truth);
        bool goesOn = !IsAtTable || client.Stage.Paused;
        if (goesOn) moment = default;
        else if (goesOn = !Camera.Waits() && Agrees(truth)) await Act(truth);
        return goesOn;
    }

    async Task Act(ExpectedState? truth)
    {
        if (client.Find<GameResultPopup>() != null)
        {
            resultDue = null;
            client.TryPress(LeavesAfter(Games) ? "Leave" : "Continue");
        }
        else if (watched >= Enough && dice.Next(Hesitation) == 0 && player.TakeSeat()) isUpToDate = false;
        else player.Act();
        if (player.TakePlayed() is not { } card || truth is not { IsAskedForCard: true }) return;
        var before = card.Spot;
        await world.Run(World.Frame);
        if (card.Spot == before && !isDisturbed) Report($"{card} rests after the press");
    }

    void Count(ExpectedState? truth)
    {
        if (world.Now > active + ForAnything) throw new TimeoutException($"Nothing goes on{cause}: {string.Join(" | ", client.Texts)}");
        if (world.Now > resultDue)
        {
            resultDue = null;
            Report("the game has no result");
        }
        if (playing is { IsInGame: false })
        {
            if (isUpToDate) resultDue = world.Now + 2 * Patience;
            (Games, playing, watched, isUpToDate) = (Games + 1, null, 0, false);
            if (Games % Broke == 0) world.Server.Do($"chips {user} {Chips}");
        }
        if (world.Server.TableOf(user) is { IsInGame: true } table) playing = table;
        if (truth != null && truth.Round != round) (round, Rounds, active) = (truth.Round, Rounds + 1, world.Now);
    }

    // True also when there is nothing to compare, or he has waited long enough.
    bool Agrees(ExpectedState? truth)
    {
        if (truth == null || isDisturbed || !truth.IsAsked && !IsRecovering) return true;
        bool isCovered = client.Find<Popup>(popup => popup is not RoundResultController) != null;
        if (moment != truth.Moment || isCovered) (moment, since, active, isCompared) = (truth.Moment, world.Now, world.Now, false);
        if (isCovered) return true;
        if (!isCompared) return isCompared = Compare(truth);
        if (!truth.IsAsked || truth.Watches || world.Now < since + ForAnswer) return true;
        Report("the table takes no answer");
        since = world.Now;
        return true;
    }

    bool Compare(ExpectedState truth)
    {
        string differences = string.Join("; ", truth.Compare(ScreenState.Of(client)));
        if (differences != "" && world.Now < since + (truth.Watches ? ForWatchers : Patience)) return false;
        if (differences != "") Report(differences);
        if (IsRecovering) world.Server.Do("think 0");
        if (truth.Watches) watched++;
        (IsRecovering, isUpToDate, Comparisons) = (false, true, Comparisons + 1);
        return true;
    }

    void Report(string mismatch)
    {
        Mismatches.Add($"{moment}{cause}: {mismatch}");
        Console.WriteLine(Mismatches[^1]);
        Camera.Witness($"mismatch-{Mismatches.Count}");
    }
}
