namespace Quellin.Engine;

/// <summary>Shares the parts of a work among all cores. It leaves less garbage than .NET's own loops, so that it may be done in each frame.</summary>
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

    /// <summary>Who comes too late finds nothing to do.</summary>
    public void Execute()
    {
        for (int part; (part = Interlocked.Increment(ref begun) - 1) < parts; Interlocked.Increment(ref finished)) work(part);
    }

    // For parts that others have begun. They end sooner than a sleeping thread would wake.
    void Wait()
    {
        for (var spin = new SpinWait(); Volatile.Read(ref finished) < parts;) spin.SpinOnce(sleep1Threshold: -1);
    }
}
