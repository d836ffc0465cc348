using System.Threading.Channels;

namespace Quellin.Server;

/// <summary>
/// The only thread that reads and changes accounts, rooms and tables. It runs queued and timed callbacks one after another, so they need
/// no locks. Other threads only queue callbacks.
/// </summary>
sealed class Loop : IAsyncDisposable
{
    // Timers count whole milliseconds, so they may fire up to one millisecond early.
    const double Early = 0.001;

    static readonly Action wakeUp = () => { };

    readonly Channel<Action> queue = Channel.CreateUnbounded<Action>(new() { SingleReader = true });
    readonly PriorityQueue<Due, (long Moment, long Order)> due = new();
    readonly double speed;
    readonly Action<Exception> failed;
    readonly ITimer alarm;
    readonly Task running;
    readonly long start;
    long order, next = long.MaxValue;
    int busy;

    /// <param name="clock">Used for the current time and for all waits.</param>
    /// <param name="speed">Waits are divided by it; 0 means no waits and no time limits.</param>
    /// <param name="failed">Called with the exception of a failed callback. The loop continues.</param>
    public Loop(TimeProvider clock, double speed, Action<Exception> failed)
    {
        Clock = clock;
        start = clock.GetTimestamp();
        this.speed = speed;
        this.failed = failed;
        alarm = clock.CreateTimer(_ => Post(wakeUp), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        running = Task.Run(Run);
    }

    public TimeProvider Clock { get; }
    public DateTimeOffset Now => Clock.GetUtcNow();

    /// <summary>The time since the server's start. Unlike <see cref="Now"/>, it doesn't jump when somebody sets the computer's clock.</summary>
    public TimeSpan Uptime => Clock.GetElapsedTime(start);

    /// <summary>Whole seconds, never less than 0.</summary>
    public int SecondsUntil(DateTimeOffset moment) => Math.Max(0, (int)Math.Ceiling((moment - Now).TotalSeconds));

    /// <summary>When set, every time limit of a game is this many seconds.</summary>
    public int? ShortLimit { get; set; }

    /// <summary>Computer players think for this many seconds at least.</summary>
    public int Thinking { get; set; }

    /// <summary>Nothing is queued and nothing is due at this moment. May be read from any thread.</summary>
    public bool Idle => Volatile.Read(ref busy) == 0 && Volatile.Read(ref next) > Clock.GetTimestamp();

    /// <summary>Queues the callback. May be called from any thread.</summary>
    public void Post(Action work) => TryPost(work);

    /// <summary>Queues the callback. Completes when it has run, or when the loop has ended.</summary>
    public Task Do(Action work)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        if (!TryPost(() => { try { work(); } finally { done.SetResult(); } })) done.SetResult();
        return done.Task;
    }

    /// <summary>Runs the callback on the loop and returns its result; null if it failed or the loop has ended.</summary>
    public async Task<T?> Ask<T>(Func<T?> work) where T : class
    {
        T? answer = null;
        await Do(() => answer = work());
        return answer;
    }

    public bool HasLimits => speed > 0;

    /// <summary>Runs the callback after a pause of the game, which depends on the speed. Dispose the result to cancel it.</summary>
    public IDisposable After(double seconds, Action work) => Later(speed > 0 ? seconds / speed : 0, work);

    /// <summary>The time limit for a decision that usually has so many seconds.</summary>
    public int Allowed(int seconds) => ShortLimit ?? seconds;

    /// <summary>Runs the callback when a player's time is over: after real seconds at any speed, never at speed 0.</summary>
    public IDisposable Limit(double seconds, Action work) => HasLimits ? Later(seconds, work) : new Due(work);

    /// <summary>Runs the callback after real seconds at any speed, for connections and everything else outside a game.</summary>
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

    // One at a time, because a table that never waits would block the requests in the queue.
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
        var wait = isWaiting ? Until(when.Moment) : Timeout.InfiniteTimeSpan;
        alarm.Change(wait, Timeout.InfiniteTimeSpan);
        if (!isWaiting) return;

        // A test may have moved the clock meanwhile, so that the timer is late.
        bool isLate = (wait - Until(when.Moment)).TotalSeconds > Early;
        if (isLate || when.Moment <= In(Early)) Post(wakeUp);
    }

    long In(double seconds) => Clock.GetTimestamp() + (long)(seconds * Clock.TimestampFrequency);

    TimeSpan Until(long moment)
    {
        var wait = Clock.GetElapsedTime(Clock.GetTimestamp(), moment);
        return wait > TimeSpan.Zero ? wait : TimeSpan.Zero;
    }

    void Try(Action work)
    {
        try { work(); }
        catch (Exception error) { failed(error); }
    }

    sealed class Due(Action work) : IDisposable
    {
        public Action? Work { get; private set; } = work;
        public void Dispose() => Work = null;
    }
}
