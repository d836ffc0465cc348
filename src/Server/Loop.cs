using System.Threading.Channels;

namespace Quellin.Server;

/// <summary>
/// The one place where accounts, rooms and tables are touched. It takes work from a queue and from a list ordered by time, one piece
/// after another, so what it runs needs no locks. Other threads only hand it work.
/// </summary>
sealed class Loop : IAsyncDisposable
{
    // Timers count whole milliseconds, and may ring that much before the moment to which they were set.
    const double Early = 0.001;

    static readonly Action wakeUp = () => { };

    readonly Channel<Action> queue = Channel.CreateUnbounded<Action>(new() { SingleReader = true });
    readonly PriorityQueue<Due, (long Moment, long Order)> due = new();
    readonly double speed;
    readonly Action<Exception> failed;
    readonly ITimer alarm;
    readonly Task running;
    long order, next = long.MaxValue;
    int busy;

    /// <param name="clock">The clock by which the loop waits.</param>
    /// <param name="speed">What waits are divided by; 0 = no waits and no time limits.</param>
    /// <param name="failed">Hears of work that threw; the loop goes on.</param>
    public Loop(TimeProvider clock, double speed, Action<Exception> failed)
    {
        (Clock, this.speed, this.failed) = (clock, speed, failed);
        alarm = clock.CreateTimer(_ => Post(wakeUp), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        running = Task.Run(Run);
    }

    public TimeProvider Clock { get; }
    public DateTimeOffset Now => Clock.GetUtcNow();

    /// <summary>Whole seconds, never less than 0.</summary>
    public int SecondsUntil(DateTimeOffset moment) => Math.Max(0, (int)Math.Ceiling((moment - Now).TotalSeconds));

    /// <summary>How many pieces of work have begun so far. Belongs to the loop.</summary>
    public long WorkCount { get; private set; }

    /// <summary>When set, every time limit of a game is this many seconds.</summary>
    public int? ShortLimit { get; set; }

    /// <summary>Computer players think for this many seconds at least.</summary>
    public int Thinking { get; set; }

    /// <summary>Nothing is queued and nothing is due at this moment. May be read from any thread.</summary>
    public bool Idle => Volatile.Read(ref busy) == 0 && Volatile.Read(ref next) > In(Early);

    /// <summary>Runs the work soon, on the loop. May be called from any thread.</summary>
    public void Post(Action work) => TryPost(work);

    /// <summary>Runs the work on the loop. Done when it has run, or when the loop has ended.</summary>
    public Task Do(Action work)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        if (!TryPost(() => { try { work(); } finally { done.SetResult(); } })) done.SetResult();
        return done.Task;
    }

    /// <summary>Brings an answer from the loop to another thread: none if the work failed or the loop has ended.</summary>
    public async Task<T?> Ask<T>(Func<T?> work) where T : class
    {
        T? answer = null;
        await Do(() => answer = work());
        return answer;
    }

    public bool HasLimits => speed > 0;

    /// <summary>A pause of the game: shorter at a higher speed, none at speed 0. Disposing what it gives calls it off.</summary>
    public IDisposable After(double seconds, Action work) => Later(speed > 0 ? seconds / speed : 0, work);

    /// <summary>The seconds that a player is told for a decision that usually has so many.</summary>
    public int Allowed(int seconds) => ShortLimit ?? seconds;

    /// <summary>The end of a player's time for a decision: real seconds at any speed, never at speed 0.</summary>
    public IDisposable Limit(double seconds, Action work) => HasLimits ? Later(seconds, work) : new Due(work);

    /// <summary>Real seconds at any speed, for what has to do with connections and days and not with a game.</summary>
    public IDisposable Later(double seconds, Action work)
    {
        var entry = new Due(work);
        due.Enqueue(entry, (In(seconds), order++));
        return entry;
    }

    public async ValueTask DisposeAsync()
    {
        queue.Writer.TryComplete();
        await running;
        await alarm.DisposeAsync();
    }

    bool TryPost(Action work)
    {
        Interlocked.Increment(ref busy);
        if (queue.Writer.TryWrite(work)) return true;
        Interlocked.Decrement(ref busy);
        return false;
    }

    async Task Run()
    {
        while (await queue.Reader.WaitToReadAsync())
        {
            int taken = 0;
            do
                for (; queue.Reader.TryRead(out var work); taken++) Try(work);
            while (RunNextDue());
            SetAlarm();
            Interlocked.Add(ref busy, -taken);
        }
    }

    // One at a time, so that a table which never waits cannot keep the others' requests from being read.
    bool RunNextDue()
    {
        if (!due.TryPeek(out var first, out var when) || when.Moment > In(Early)) return false;
        due.Dequeue();
        if (first.Work is { } work) Try(work);
        return true;
    }

    void SetAlarm()
    {
        while (due.TryPeek(out var first, out _) && first.Work is null) due.Dequeue();
        bool isWaiting = due.TryPeek(out _, out var when);
        Volatile.Write(ref next, isWaiting ? when.Moment : long.MaxValue);
        alarm.Change(isWaiting ? Until(when.Moment) : Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        if (isWaiting && when.Moment <= In(Early)) Post(wakeUp); // A test's clock may have jumped since the last line but one.
    }

    long In(double seconds) => Clock.GetTimestamp() + (long)(seconds * Clock.TimestampFrequency);

    TimeSpan Until(long moment)
    {
        var wait = Clock.GetElapsedTime(Clock.GetTimestamp(), moment);
        return wait > TimeSpan.Zero ? wait : TimeSpan.Zero;
    }

    void Try(Action work)
    {
        if (work != wakeUp) WorkCount++;
        try { work(); }
        catch (Exception error) { failed(error); }
    }

    sealed class Due(Action work) : IDisposable
    {
        public Action? Work { get; private set; } = work;
        public void Dispose() => Work = null;
    }
}
