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

/// <summary>Begins and ends the events of the treasure hunt, and ends the runs that an event leaves behind.</summary>
sealed class HuntCalendar(Loop loop, People people, SavedState state)
{
    static readonly TimeSpan length = TimeSpan.FromHours(72), pause = TimeSpan.FromHours(24);

    bool wasOpen;

    public int EventId => state.Hunt.Id;
    public HuntRules Rules => HuntRules.Of(EventId);
    public bool IsOpen => loop.Now < state.Hunt.End;
    public int SecondsLeft => loop.SecondsUntil(state.Hunt.End);

    public static bool IsInside(Person person) => person.Room == Room.TreasureHunt;

    public void Start()
    {
        if (EventId == 0 || CanBegin) Begin();
        wasOpen = IsOpen;
        loop.Later(1, CheckEverySecond);
    }

    public void Begin()
    {
        state.Hunt = new() { Id = EventId + 1, End = loop.Now + length };
        wasOpen = true;
        EndLostRuns();
        TellAll();
    }

    public void EndIn(int seconds)
    {
        state.Hunt.End = loop.Now.AddSeconds(seconds);
        wasOpen = seconds > 0;
        TellAll();
    }

    bool CanBegin => loop.Now >= state.Hunt.End + pause && !people.All.Any(IsInside);

    void CheckEverySecond()
    {
        loop.Later(1, CheckEverySecond);
        if (wasOpen && !IsOpen) EndIn(0);
        if (CanBegin) Begin();
        if (!IsOpen) EndLostRuns();
    }

    void TellAll()
    {
        foreach (var person in people.All)
            person.Send(new TreasureHuntEventUpdateResponse { RemainingSeconds = SecondsLeft, IsLastCall = !IsOpen, EventId = EventId });
    }

    /// <summary>After the end of the event a run continues only until its player leaves.</summary>
    void EndLostRuns()
    {
        foreach (var person in people.All)
        {
            var record = person.Account.Hunt;
            if (record.Run is not { } run || run.EventId == EventId && (IsOpen || IsInside(person))) continue;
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
