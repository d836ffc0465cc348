using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// Plays the real game at tables. Whenever the server waits for the player, the screen is compared with the server. After a trouble this
/// happens at the next decision of any player.
/// </summary>
sealed class TableSession(World world, Client client, long user, Random dice)
{
    const double StepTime = 0.25, CatchUpTime = 8, AnswerTime = 14, LongestPause = 600; // seconds
    const double WatcherCatchUpTime = 16; // seconds: the server doesn't wait for watchers, so they may have to see whole tricks after an absence
    const int WatchedComparisons = 15; // after which a watcher takes a seat
    const int GamesPerRefill = 150; // the player plays for the highest stakes, and badly
    const int StepsBeforeSeat = 40; // on average, so that he takes a seat at any moment of a game

    readonly TablePlayer player = new(client, dice);
    (int, int) round;
    (int, int, int, int, int, bool) moment;
    double since, active = world.Now;
    double? resultDue;
    Server.Table? playing;
    bool isDisturbed, isCompared;
    bool isUpToDate; // players who arrive in the last moments of a game don't get its result
    int watched;
    string cause = "";

    public long User => user;

    /// <summary>The player that he watches while he has no seat.</summary>
    public long Followed { get; init; }

    /// <summary>His chips after a refill.</summary>
    public required int Chips { get; init; }

    public required Camera Camera { get; init; }

    /// <summary>Whether he leaves the table after the game with this number.</summary>
    public required Predicate<int> LeavesAfter { get; init; }

    /// <summary>The number of games that have ended while he was at the table.</summary>
    public int Games { get; private set; }

    public int Rounds { get; private set; }
    public int Comparisons { get; private set; }
    public List<string> Mismatches { get; } = [];
    public bool IsAtTable => client.Find<TableScreen>() != null;
    public bool AwaitsResult => resultDue != null;

    /// <summary>There was a trouble, and the screen hasn't been compared since.</summary>
    public bool IsRecovering { get; private set; }

    /// <summary>There are no comparisons until <see cref="Recover"/>.</summary>
    public void Disturb(string trouble)
    {
        isDisturbed = true;
        isUpToDate = false;
        cause = $" after {trouble}";
        resultDue = null;
    }

    public void Recover()
    {
        isDisturbed = false;
        IsRecovering = true;
        moment = default;
        world.Server.Do($"think {(Followed == 0 ? CatchUpTime : WatcherCatchUpTime) + 1}");
    }

    /// <summary>Waits a moment, compares the table with the server, and makes the player's next decision.</summary>
    /// <returns>False while he waits for the screen to catch up.</returns>
    /// <exception cref="TimeoutException">The game has stopped.</exception>
    public async Task<bool> Step()
    {
        await world.Run(StepTime);
        var truth = ExpectedState.Of(world.Server, user, Followed);
        CountGames(truth);
        if (!IsAtTable || client.Stage.Paused)
        {
            moment = default;
            return true;
        }
        if (Camera.TakeNew() || !IsCaughtUp(truth)) return false;
        await Act(truth);
        return true;
    }

    async Task Act(ExpectedState? truth)
    {
        if (client.Find<GameResultPopup>() != null)
        {
            resultDue = null;
            client.TryPress(LeavesAfter(Games) ? "Leave" : "Continue");
        }
        else if (watched >= WatchedComparisons && dice.Next(StepsBeforeSeat) == 0 && player.TakeSeat()) isUpToDate = false;
        else player.Act();
        if (player.TakePlayed() is not { } card || truth is not { IsAskedForCard: true }) return;
        var before = card.Spot;
        await world.Run(World.Frame);
        if (card.Spot == before && !isDisturbed) Report($"{card.Name} doesn't move after the click");
    }

    void CountGames(ExpectedState? truth)
    {
        if (world.Now > active + LongestPause) throw new TimeoutException($"The game has stopped{cause}: {string.Join(" | ", client.Texts)}");
        if (world.Now > resultDue)
        {
            resultDue = null;
            Report("the game has no result");
        }
        if (playing is { IsInGame: false })
        {
            if (isUpToDate) resultDue = world.Now + 2 * CatchUpTime;
            Games++;
            playing = null;
            watched = 0;
            isUpToDate = false;
            if (Games % GamesPerRefill == 0) world.Server.Do($"chips {user} {Chips}");
        }
        if (world.Server.TableOf(user) is { IsInGame: true } table) playing = table;
        if (truth != null && truth.Round != round)
        {
            round = truth.Round;
            Rounds++;
            active = world.Now;
        }
    }

    // Also true if there is nothing to compare, or if the screen has had enough time.
    bool IsCaughtUp(ExpectedState? truth)
    {
        if (truth == null || isDisturbed || !truth.IsAsked && !IsRecovering) return true;
        bool isCovered = client.Find<Popup>(popup => popup is not RoundResultController) != null;
        if (moment != truth.Moment || isCovered)
        {
            moment = truth.Moment;
            since = active = world.Now;
            isCompared = false;
        }
        if (isCovered) return true;
        if (!isCompared)
        {
            isCompared = Compare(truth);
            return isCompared;
        }
        if (!truth.IsAsked || truth.Watches || world.Now < since + AnswerTime) return true;
        Report("the table doesn't accept the decision");
        since = world.Now;
        return true;
    }

    bool Compare(ExpectedState truth)
    {
        string differences = string.Join("; ", truth.Compare(ScreenState.Of(client)));
        if (differences != "" && world.Now < since + (truth.Watches ? WatcherCatchUpTime : CatchUpTime)) return false;
        if (differences != "") Report(differences);
        if (IsRecovering) world.Server.Do("think 0");
        if (truth.Watches) watched++;
        IsRecovering = false;
        isUpToDate = true;
        Comparisons++;
        return true;
    }

    void Report(string mismatch)
    {
        Mismatches.Add($"{moment}{cause}: {mismatch}");
        Console.WriteLine(Mismatches[^1]);
        Camera.SaveFinding($"mismatch-{Mismatches.Count}");
    }
}
