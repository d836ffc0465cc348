using System.Collections.Concurrent;

namespace Quellin.Player;

/// <summary>Keeps a run on the thread that began it, however often it waits. So the game has one thread, as it has for players.</summary>
sealed class OneThread : SynchronizationContext
{
    readonly BlockingCollection<Action> work = [];

    public static T Run<T>(Func<Task<T>> run)
    {
        var (before, own) = (Current, new OneThread());
        SetSynchronizationContext(own);
        try
        {
            var all = run();
            all.ContinueWith(_ => own.work.Add(() => { }), TaskScheduler.Default); // wakes the loop for its last look
            while (!all.IsCompleted) own.work.Take()();
            return all.GetAwaiter().GetResult();
        }
        finally { SetSynchronizationContext(before); }
    }

    public override void Post(SendOrPostCallback callback, object? state) => work.Add(() => callback(state));
}
