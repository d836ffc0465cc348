namespace Quellin.Engine;

/// <summary>Runs the parts of a task on all cores. It allocates less than .NET's parallel loops, so it can be used in every frame.</summary>
sealed class Crew(int parts, Action<int> work) : IThreadPoolWorkItem
{
    int begun, finished;

    public static void Share(int parts, Action<int> work)
    {
        var crew = new Crew(parts, work);
        for (int helper = 1; helper < Math.Min(parts, Environment.ProcessorCount); helper++)
            ThreadPool.UnsafeQueueUserWorkItem(crew, preferLocal: false);
        crew.Execute();
        crew.Wait();
    }

    /// <summary>Takes parts until none is left.</summary>
    public void Execute()
    {
        for (int part; (part = Interlocked.Increment(ref begun) - 1) < parts; Interlocked.Increment(ref finished)) work(part);
    }

    // Other threads may still be working on their parts. They finish sooner than a sleeping thread would wake up.
    void Wait()
    {
        for (var spin = new SpinWait(); Volatile.Read(ref finished) < parts;) spin.SpinOnce(sleep1Threshold: -1);
    }
}
