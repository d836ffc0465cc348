namespace Quellin.Engine;

/// <summary>Shares the parts of a work among all cores. It leaves less garbage than .NET's own loops, so that it may be done in each frame.</summary>
sealed class Crew : IThreadPoolWorkItem
{
    readonly Action<int> work;
    readonly int parts;
    readonly CountdownEvent unfinished;
    int next;

    Crew(int parts, Action<int> work) => (this.parts, this.work, unfinished) = (parts, work, new(parts));

    public static void Share(int parts, Action<int> work)
    {
        var crew = new Crew(parts, work);
        for (int helper = 1; helper < Math.Min(parts, Environment.ProcessorCount); helper++)
            ThreadPool.UnsafeQueueUserWorkItem(crew, preferLocal: false);
        crew.Execute();
        crew.unfinished.Wait(); // for parts that others have begun. Who comes too late finds nothing to do
    }

    public void Execute()
    {
        for (int part; (part = Interlocked.Increment(ref next) - 1) < parts; unfinished.Signal()) work(part);
    }
}
