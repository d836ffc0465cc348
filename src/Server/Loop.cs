using System.Threading.Channels;

namespace Quellin.Server;

/// <summary>
/// The one place where accounts, rooms and tables are touched. It takes work from a queue and from a list ordered by time, one piece
/// after another, so what it runs needs no locks. Other threads only <see cref="Post"/>.
/// </summary>
sealed class Loop : IAsyncDisposable
{
    // Timers count whole milliseconds, and may ring that much before the moment that they were set to.
    static readonly TimeSpan Early = TimeSpan.FromMilliseconds(1);

    readonly Channel<Action> queue = Channel.CreateUnbounded<Action>(new() { SingleReader = true });
    readonly PriorityQueue<Due, (long Moment, long Order)> due = new();
    readonly TimeProvider time;
    readonly double speed;
    readonly Action<Exception> failed;
    readonly ITimer alarm;
    readonly Task running;
    long order, next = long.MaxValue;
    int busy;

    /// <param name="time">The clock by which the loop waits.</param>
    /// <param name="speed">What waits are divided by; 0 = no waits and no time limits.</param>
    /// <param name="failed">Hears of work that threw; the loop goes on.</param>
    public Loop(TimeProvider time, double speed, Action<Exception> failed)
    {
        (this.time, this.speed, this.failed) = (time, speed, failed);
        alarm = time.CreateTimer(_ => Post(() => { }), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        running = Task.Run(Run);
    }

    public DateTimeOffset Now => time.GetUtcNow();

    /// <summary>When set, every time limit of a game is this many seconds.</summary>
    public int? ShortLimit { get; set; }

    /// <summary>Nothing is queued and nothing is due at this moment. May be read from any thread.</summary>
    public bool Idle => Volatile.Read(ref busy) == 0 && Volatile.Read(ref next) > Soon;

    long Soon => time.GetTimestamp() + Ticks(Early.TotalSeconds);

    /// <summary>Runs the work soon, on the loop. May be called from any thread.</summary>
    public void Post(Action work)
    {
        Interlocked.Increment(ref busy);
        if (!queue.Writer.TryWrite(work)) Interlocked.Decrement(ref busy);
    }

    /// <summary>A pause of the game: shorter at a higher speed, none at speed 0. Disposing what it gives calls it off.</summary>
    public IDisposable After(double seconds, Action work) => In(speed > 0 ? seconds / speed : 0, work);

    /// <summary>The seconds that a player is told for a decision that usually has so many.</summary>
    public int Allowed(int seconds) => ShortLimit ?? seconds;

    /// <summary>The end of a player's time for a decision: real seconds at any speed, never at speed 0.</summary>
    public IDisposable Limit(double seconds, Action work) => speed > 0 ? In(seconds, work) : new Due(work);

    /// <summary>Real seconds at any speed, for what has to do with connections and not with the game.</summary>
    public IDisposable In(double seconds, Action work)
    {
        var entry = new Due(work);
        due.Enqueue(entry, (time.GetTimestamp() + Ticks(seconds), order++));
        return entry;
    }

    public async ValueTask DisposeAsync()
    {
        queue.Writer.TryComplete();
        await running;
        await alarm.DisposeAsync();
    }

    async Task Run()
    {
        while (await queue.Reader.WaitToReadAsync())
        {
            var taken = 0;
            do
                while (queue.Reader.TryRead(out var work)) { Try(work); taken++; }
            while (RunNextDue());
            Sleep();
            Interlocked.Add(ref busy, -taken);
        }
    }

    // One at a time, so that a table which never waits cannot keep the others' requests from being read.
    bool RunNextDue()
    {
        if (!due.TryPeek(out var first, out var when) || when.Moment > Soon) return false;
        due.Dequeue();
        if (first.Work is { } work) Try(work);
        return true;
    }

    void Sleep()
    {
        while (due.TryPeek(out var first, out _) && first.Work is null) due.Dequeue();
        var isWaiting = due.TryPeek(out _, out var when);
        Volatile.Write(ref next, isWaiting ? when.Moment : long.MaxValue);
        alarm.Change(isWaiting ? Until(when.Moment) : Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }

    TimeSpan Until(long moment)
    {
        var wait = time.GetElapsedTime(time.GetTimestamp(), moment);
        return wait > TimeSpan.Zero ? wait : TimeSpan.Zero;
    }

    long Ticks(double seconds) => (long)(seconds * time.TimestampFrequency);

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
