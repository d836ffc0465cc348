[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)] // all tests share one main loop and one log

namespace Quellin.Halvex.Core.Tests;

/// <summary>A main loop on the test's thread, whose time advances only by <see cref="Pass"/>, and everything that was logged.</summary>
sealed class Frames : TimeProvider, IAppender, IDisposable
{
    static readonly DateTimeOffset start = new(2024, 5, 1, 12, 0, 0, TimeSpan.Zero);

    readonly MainLoop loopBefore = MainLoop.Current;
    readonly Config configBefore = Config.Current;
    TimeSpan time;

    public Frames(LogLevel level = LogLevel.Info)
    {
        MainLoop.Current = new(this);
        Config.RegisterAppender("test", this);
        Config.Current = new([new Config.LogConfig(true, level, ".*", ["test"], null, safeMode: false)]);
        Pass(0);
    }

    public List<string> Log { get; } = [];
    public List<Exception?> Exceptions { get; } = [];

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => time.Ticks;
    public override DateTimeOffset GetUtcNow() => start + time;

    public void Pass(double seconds)
    {
        time += TimeSpan.FromSeconds(seconds);
        MainLoop.Current.Step();
    }

    public void WriteMessage(LogLevel level, string name, string message, Exception? e)
    {
        Log.Add($"{level} {message}");
        Exceptions.Add(e);
    }

    public void Dispose() => (MainLoop.Current, Config.Current) = (loopBefore, configBefore);
}
