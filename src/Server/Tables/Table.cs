using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>A table: four seats, watchers, and one game after the other.</summary>
public sealed partial class Table
{
    public const int Seats = 4;

    /// <summary>The seat number of watchers.</summary>
    internal const int Watching = -1;

    const int Countdown = 5, ShortCountdown = 3, ResultTime = 9, WinnersExperience = 40, OthersExperience = 15;
    const double EnteringSeconds = 1.5, BetweenComputers = 0.5, WaitForPlayersSeconds = 3, WaitForFriendsSeconds = 30;
    const double WithdrawalSeconds = 1;

    /// <summary>How often a seat stays free for somebody in the lobby, who may be about to come.</summary>
    const int RoundsForOthers = 40;

    enum Phase { Empty, Filling, Starting, Playing, Resting }

    readonly Tables tables;
    readonly Loop loop;
    readonly Occupant?[] seats = new Occupant?[Seats];
    readonly List<Watcher> watchers = [];
    Phase phase;
    int roundsForOthers;
    Match? match;
    Action? afterResult;

    internal Table(Tables tables, Loop loop, long id, Room room, Terms terms, Random random)
    {
        this.tables = tables;
        this.loop = loop;
        Id = id;
        Room = room;
        Terms = terms;
        Random = random;
    }

    internal long Id { get; }
    internal Room Room { get; }
    internal Terms Terms { get; }

    /// <summary>Null for tables that players choose themselves. A host's table is for one game only, and nobody else can join it.</summary>
    internal ITableHost? Host { get; init; }

    /// <summary>Each table has its own random numbers, so that other tables can't influence its games.</summary>
    internal Random Random { get; private set; }

    /// <summary>The callback that the table waits for. Setting another one cancels it.</summary>
    internal IDisposable? Clock { private get; set { field?.Dispose(); field = value; } }

    internal bool IsPractice => Room == Room.Practice;
    internal bool HasLimits => loop.HasLimits && !IsPractice;

    /// <summary>Everybody at the table, seated or watching.</summary>
    internal IReadOnlyList<Occupant> Occupants => [.. seats.OfType<Occupant>(), .. watchers];

    internal Occupant? At(int seat) => seats[seat];

    /// <summary>Waits while the clients show a result. At a practice table the player decides when to continue.</summary>
    internal void Rest(double seconds, Action then)
    {
        if (!IsPractice) Clock = loop.After(seconds, then);
        else if (Occupants.Any(occupant => occupant.IsBehind)) then();
        else afterResult = then;
    }

    internal void EndGame(Game game)
    {
        match = null;
        phase = Phase.Resting;
        var outcomes = seats.Where(player => player!.Person is not null)
            .Select(player => new GameOutcome(player!.Person!, this, game, player.Seat, Won: 0, HasQuit: false)).ToList();
        foreach (var outcome in outcomes) Host?.Book(outcome);
        var message = new GameResultResponse { results = Settle(game), latestRoundResult = game.History[^1] };
        foreach (var occupant in Occupants)
        {
            occupant.IsBehind = false; // the next game begins for everybody
            occupant.Send(message);
        }
        foreach (var outcome in outcomes) Host?.Tell(outcome);
        foreach (var player in seats) Report(player!, game, message.results[player!.Seat].winAmount);
        foreach (var occupant in seats.OfType<Occupant>().Where(occupant => occupant is { Person: not null, IsHere: false }))
            if (!IsPractice) Leave(occupant, LeaveType.INTENTIONAL);
        if (phase is Phase.Resting && Host is null) Rest(ResultTime, GatherAgain);
    }

    void Report(Occupant player, Game game, long won, bool hasQuit = false)
    {
        if (player.Person is { } person && !IsPractice) tables.Report(new(person, this, game, player.Seat, won, hasQuit));
    }

    GameResult[] Settle(Game game)
    {
        return Array.ConvertAll(seats, occupant =>
        {
            var account = occupant!.Account;
            int place = game.PlaceOf(occupant.Seat);
            long won = game.ShareOf(occupant.Seat, Terms.Pot);
            if (!IsPractice)
            {
                account.Settle(won);
                account.Gain(place == 1 ? WinnersExperience : OthersExperience);
            }
            return new GameResult
            {
                position = occupant.Seat,
                chipsUpdated = account.Balance,
                winAmount = won,
                level = account.Level,
                experiencePercentage = account.ExperiencePercentage,
                totalPoints = game.TotalOf(occupant.Seat),
                rank = place,
                IsWinner = place == 1,
            };
        });
    }

    void GatherAgain()
    {
        foreach (var occupant in seats.OfType<Occupant>())
            if (occupant.Account.Balance < Terms.Bet) Leave(occupant, LeaveType.INSUFFICIENT_COINS);
            else if (occupant is { Person: not null, IsPassive: true }) Leave(occupant, LeaveType.INACTIVE);
        if (phase is not Phase.Resting) return;
        phase = Phase.Empty;
        if (seats.Contains(null)) AwaitPlayers();
        else CountDown();
    }

    void Continue()
    {
        var then = afterResult;
        afterResult = null;
        then?.Invoke();
    }

    /// <summary>Continues after somebody has come or left between two games.</summary>
    void AwaitPlayers()
    {
        if (phase is Phase.Resting) return;
        if (!seats.Contains(null))
        {
            phase = Phase.Starting;
            Clock = loop.After(EnteringSeconds, CountDown); // The scene of the last player is still loading.
        }
        else if (phase is not Phase.Filling)
        {
            phase = Phase.Filling;
            roundsForOthers = RoundsForOthers;
            Clock = loop.After(Terms.IsPrivate ? WaitForFriendsSeconds : WaitForPlayersSeconds, Fill);
        }
    }

    void Fill()
    {
        Clock = loop.After(BetweenComputers, Fill);
        bool mayOthersCome = roundsForOthers > 0 && tables.MayOthersCome(this);
        roundsForOthers--;
        if (awaitedGuests > 0 || mayOthersCome) return;
        SeatComputer();
        if (!seats.Contains(null)) CountDown();
    }

    void CountDown()
    {
        phase = Phase.Starting;
        int seconds = Computers == Seats - 1 ? ShortCountdown : Countdown;
        foreach (var occupant in Occupants) occupant.Send(new GameStartCountdownResponse { time = seconds });
        Clock = loop.After(seconds, Begin);
    }

    void Begin()
    {
        phase = Phase.Playing;
        foreach (var occupant in seats)
        {
            TakeBet(occupant!);
            if (occupant!.Person is null) tables.Remember(occupant.Account);
        }
        match = new(this, loop, new(Terms.Mode, Terms.Lower, Terms.Upper, new(Random.Next())));
        match.GoOn();
    }

    // A player who leaves in the first second has seen no card yet. He may have pressed the button before he knew that he plays.
    void TakeBet(Occupant player)
    {
        player.Account.Stake = Terms.Bet;
        player.MayWithdraw = true;
        loop.After(WithdrawalSeconds, () => player.MayWithdraw = false);
    }

    /// <summary>What the player has to pay when the next game begins; 0 for watchers, and while a game is running.</summary>
    internal long NextBetOf(Person person) => IsInGame || Find(person).IsWatching ? 0 : Terms.Bet;

    internal int[] CardsLeft(Person person) => match?.CardsLeft(Find(person)) ?? [];

    /// <summary>For tests: another allowed card than the player's next one is played.</summary>
    internal void ReplaceNextCard(Person person) => match?.ReplaceNextCard(Find(person).Seat);

    /// <summary>For tests: the game ends after the next trick.</summary>
    internal void Finish(Person person, bool won)
    {
        if (IsPlaying(person)) match!.Finish(Find(person).Seat + (won ? 0 : 1));
    }
}
