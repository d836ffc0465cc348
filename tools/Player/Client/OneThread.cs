using System.Collections.Concurrent;

namespace Quellin.Player;

/// <summary>Runs asynchronous code on a single thread, because the game expects that.</summary>
sealed class OneThread : SynchronizationContext
{
    readonly BlockingCollection<Action> work = [];

    public static T Run<T>(Func<Task<T>> run)
    {
        var before = Current;
        var own = new OneThread();
        SetSynchronizationContext(own);
        try
        {
            var all = run();
            all.ContinueWith(_ => own.work.Add(() => { }), TaskScheduler.Default); // wakes the loop, so that it ends
            while (!all.IsCompleted) own.work.Take()();
            return all.GetAwaiter().GetResult();
        }
        finally { SetSynchronizationContext(before); }
    }

    public override void Post(SendOrPostCallback callback, object? state) => work.Add(() => callback(state));
}
