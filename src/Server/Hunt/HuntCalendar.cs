using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The current or last treasure hunt. Its time continues while the server is off.</summary>
sealed class HuntEvent
{
    public int Id { get; set; }
    public DateTimeOffset End { get; set; }
}

sealed partial class SavedState
{
    public HuntEvent Hunt { get; set; } = new();
}

/// <summary>Begins and ends the events of the treasure hunt, and ends the runs and invitations that an event leaves behind.</summary>
sealed class HuntCalendar(Loop loop, People people, SavedState state)
{
    /// <summary>How long a run waits after the end of its event when the connection of its player is lost.</summary>
    const int WaitSeconds = 600;

    static readonly TimeSpan length = TimeSpan.FromHours(72), pause = TimeSpan.FromHours(24);

    bool wasOpen;

    public int EventId => state.Hunt.Id;
    public HuntRules Rules => HuntRules.Of(EventId);
    public bool IsOpen => loop.Now < state.Hunt.End;
    public int SecondsLeft => loop.SecondsUntil(state.Hunt.End);

    public static bool IsInside(Person person) => person.Room == Room.TreasureHunt;

    public void Start()
    {
        if (IsPauseOver) Begin(); // a run that was interrupted doesn't wait any longer
        wasOpen = IsOpen;
        CheckEverySecond();
    }

    public void Begin()
    {
        state.Hunt = new() { Id = EventId + 1, End = loop.Now + length };
        wasOpen = true;
        EndOld();
        TellAll();
    }

    public void EndIn(int seconds)
    {
        state.Hunt.End = loop.Now.AddSeconds(seconds);
        wasOpen = seconds > 0;
        TellAll();
    }

    /// <summary>
    /// Whether a player who has lost his connection during this run goes on with it at once, because the event is over or ends soon.
    /// </summary>
    public bool AwaitsPlayer(HuntRun run) => run is { IsUnderWay: true } && SecondsLeft < WaitSeconds - run.SecondsAlone;

    bool IsPauseOver => loop.Now >= state.Hunt.End + pause;

    bool CanBegin => IsPauseOver && !people.All.Any(person => IsInside(person) || person.Account.Hunt.Run is { IsUnderWay: true });

    void CheckEverySecond()
    {
        loop.Later(1, CheckEverySecond);
        bool wasClockSetBack = state.Hunt.End > loop.Now + length;
        if (wasClockSetBack) EndIn((int)length.TotalSeconds);
        if (wasOpen && !IsOpen) EndIn(0);
        CountSecondsAlone();
        if (CanBegin) Begin();
        if (!IsOpen) EndOld();
    }

    void CountSecondsAlone()
    {
        foreach (var person in people.All)
        {
            if (person.Account.Hunt.Run is not { } run) continue;
            run.SecondsAlone = IsInside(person) ? 0 : run.SecondsAlone + 1;
            if (run.SecondsAlone > WaitSeconds) run.IsUnderWay = false;
        }
    }

    void TellAll()
    {
        foreach (var person in people.All)
            person.Send(new TreasureHuntEventUpdateResponse { RemainingSeconds = SecondsLeft, IsLastCall = !IsOpen, EventId = EventId });
    }

    /// <summary>After the end of the event a run continues only until its player leaves.</summary>
    void EndOld()
    {
        foreach (var person in people.All)
        {
            GameMessages.Withdraw(person, TreasureHunt.Message);
            var record = person.Account.Hunt;
            if (record.Run is not { } run || run.EventId == EventId && (IsOpen || run.IsUnderWay)) continue;
            record.LostStep = run.Step;
            record.Run = null;
            TellLostStep(person);
        }
    }

    public static void TellLostStep(Person person)
    {
        var record = person.Account.Hunt;
        if (record.LostStep == 0 || !person.IsConnected) return;
        person.Send(new NotifyUserLostTreasureHuntProgressResponse { LastStep = record.LostStep });
        record.LostStep = 0;
    }
}
