/*
 * Runs two separate measurements on KeltraLogger, each in its own temporary folder. Burst times
 * calls within this process. Kill starts the same program again as a child, which logs at a steady
 * pace and reports each line's number on its output until it is killed; the numbers reported are
 * then compared with the lines found on disk.
 */
using System.Diagnostics;
using System.Text.Json;
using Quellin.Framework;

namespace Quellin.Trials;

/// <summary>Measures how long callers need for logging many lines, and how many are lost when the process is killed.</summary>
static class Logs
{
    const string Line = "Receive: ThrowCardResponse{\"position\":2,\"cardID\":17,\"command\":14,\"error_code\":0} number ";

    public static int Run(string[] args)
    {
        // This is the child's entry, reached through the arguments that Kill passes; it never
        // returns by itself.
        if (args is ["until-killed", var folder]) return LogUntilKilled(folder);
        int size = args.Number("size", 100_000);
        var (perLine, slowest, written) = Burst(size);
        var (logged, kept) = Kill();
        Console.WriteLine(JsonSerializer.Serialize(new
        {
            size,
            microsecondsPerLine = Math.Round(perLine, 2),
            slowestMs = Math.Round(slowest / 1000, 1),
            writtenMs = Math.Round(written),
            loggedBeforeKill = logged,
            keptAfterKill = kept,
        }));
        // With 3050 lines logged and 2990 kept, 60 are lost, which still passes; 100 would fail.
        return perLine < 5 && logged - kept < 100 ? 0 : 1;
    }

    static (double PerLine, double Slowest, double Written) Burst(int size)
    {
        using var folder = new Folder();
        var logger = new KeltraLogger();
        logger.Initialize(folder.Config);
        for (int i = 0; i < 1000; i++) logger.I(Line + i); // warms up
        double slowest = 0;
        var all = Stopwatch.StartNew();
        for (int i = 0; i < size; i++)
        {
            long start = Stopwatch.GetTimestamp();
            logger.I(Line + i);
            slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(start).TotalMicroseconds);
        }
        // Taken before Dispose, so that it covers the callers' time alone, including building the
        // text. The total returned below also contains the disposal.
        double perLine = all.Elapsed.TotalMicroseconds / size;
        logger.Dispose();
        return (perLine, slowest, all.Elapsed.TotalMilliseconds);
    }

    static (int Logged, int Kept) Kill()
    {
        using var folder = new Folder();
#pragma warning disable RS0030 // this program starts itself
        // The first argument selects this trial in the main program, which removes it, so the
        // child's Run sees two.
        var start = new ProcessStartInfo(Environment.ProcessPath!, ["logs", "until-killed", folder.Path]) { RedirectStandardOutput = true };
        using var child = Process.Start(start)!;
#pragma warning restore RS0030
        int logged = 0;
        while (logged < 3000) logged = int.Parse(child.StandardOutput.ReadLine()!);
        // Numbers printed before the kill may still be in the pipe, so the output is read to its
        // end to learn the last one.
        child.Kill();
        while (child.StandardOutput.ReadLine() is { } last) _ = int.TryParse(last, out logged);
        child.WaitForExit();
        // Lines of all files are added up, because the log may have been split by rotation. This
        // relies on one line of text for each logged entry.
        string[] lines = [.. Directory.GetFiles(folder.Path).Order().SelectMany(File.ReadAllLines)];
        return (logged, lines.Length);
    }

    // Two thousand lines per second are more than a game ever logs.
    static int LogUntilKilled(string folder)
    {
        using var logger = new KeltraLogger();
        logger.Initialize(Folder.ConfigOf(folder));
        var time = Stopwatch.StartNew();
        for (int i = 1; ; i++)
        {
            while (time.Elapsed.TotalMilliseconds < i / 2) Thread.Yield();
            // Log first, then report. In the opposite order, a kill in between would count a line
            // that the logger never received.
            logger.I(Line + i);
            Console.WriteLine(i);
        }
    }

    /// <summary>
    /// Owns a temporary folder and deletes it with its contents, so loggers and children that use
    /// it must have ended before. The child calls ConfigOf directly, because the folder belongs to
    /// its parent.
    /// </summary>
    sealed class Folder : IDisposable
    {
        public string Path { get; } = Directory.CreateTempSubdirectory().FullName;
        public LoggerConfig Config => ConfigOf(Path);

        public static LoggerConfig ConfigOf(string path) => new()
        {
            Path = path,
            RotationThreshold = 7,
            MaxArchiveFiles = 1000,
            MaxTotalLogSize = long.MaxValue,
            IsProductionMode = true,
        };

        public void Dispose() => Directory.Delete(Path, recursive: true);
    }
}
