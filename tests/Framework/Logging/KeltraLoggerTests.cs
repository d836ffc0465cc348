/*
 * Runs the real logger on a temporary folder with a clock that the tests move, and checks the
 * content, names, rights and clean-up of its files. A test first puts old files in place if it
 * needs them, then calls Initialize, logs, and waits with Written until the text can be read back.
 * That wait is needed before looking at files, because a log call may return before its line is
 * stored. File names carry the clock's date and time, so the tests can state them exactly.
 */
namespace Quellin.Framework.Tests;

public sealed class KeltraLoggerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly Clock clock = new(); // starts at noon on January 1, 2030
    readonly KeltraLogger logger = new();

    /// <summary>
    /// Sorted, because the system lists files in no promised order and the tests compare whole
    /// lists.
    /// </summary>
    string[] Files => [.. Directory.GetFiles(folder).Select(path => Path.GetFileName(path)!).Order()];

    /// <summary>
    /// The limits are small so that few files and short lines reach them. Tests replace single
    /// values using "with".
    /// </summary>
    LoggerConfig Config => new() { Path = folder, LogPrefix = "game-", RotationThreshold = 7, MaxArchiveFiles = 4, MaxFileSize = 100, TimeProvider = clock };

    public void Dispose()
    {
        // The logger goes first, so that it no longer writes to the folder when that is deleted.
        logger.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Lines_reach_the_file_with_date_level_and_trace_but_without_secrets()
    {
        // With the usual limit of 100 the entries and the trace would not fit into one file.
        logger.Initialize(Config with { MaxFileSize = 1_000_000 });
        // The first expected line is the one from I, so this message must not reach the file.
        logger.D("for the console");
        logger.I("Send: /api?access_token=abc");
        // An exception gets its stack trace by being thrown. One that was merely created would
        // have no trace in which to look for the name of this method.
        try { throw new InvalidOperationException("no card"); }
        catch (InvalidOperationException fault) { logger.E("It failed.", fault); }
        await Written("no card");
        string[] lines = logger.ReadLogs().Split('\n');
        string date = clock.GetLocalNow().ToString("yyyyMMdd HH:mm:ss.fff");
        Assert.Equal([$"{date} | I | Send: /api?access_token=***", $"{date} | E | It failed."], lines[..2]);
        Assert.Contains(lines[3..], line => line.Contains(nameof(Lines_reach_the_file_with_date_level_and_trace_but_without_secrets)));
        Assert.Equal(["game-20300101-12.00.00.000.log"], Files);
    }

    [Fact]
    public async Task Only_its_owner_can_read_the_file()
    {
        logger.Initialize(Config);
        logger.I("line");
        await Written("line");
        // Windows has no Unix file modes, and asking for them there throws.
        if (OperatingSystem.IsWindows()) return;
        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(folder, Files.Single())));
    }

    [Fact]
    public async Task A_full_file_and_a_day_old_file_are_followed_by_a_new_one()
    {
        logger.Initialize(Config);
        // A hundred characters and the text before them exceed MaxFileSize, so "2" opens a second
        // file. The clock has not moved, and the name avoids a clash by counting one millisecond
        // up, from .000 to .001.
        logger.I(new('1', 100));
        logger.I("2");
        await Written("2\n");
        // One second short of a day, "3" still goes to the second file. Two seconds later the file
        // is over a day old, and "4" opens one named after January 2, 12:00:01.
        clock.Pass(24 * 3600 - 1);
        logger.I("3");
        await Written("3\n");
        clock.Pass(2);
        logger.I("4");
        await Written("4\n");
        Assert.Equal(["game-20300101-12.00.00.000.log", "game-20300101-12.00.00.001.log", "game-20300102-12.00.01.000.log"], Files);
    }

    [Theory]
    [InlineData("1229 1230 1231", "1229 1230 1231")]
    [InlineData("1225 1226 1231", "1226 1231")] // older than a week
    [InlineData("1227 1228 1229 1230 1231", "1229 1230 1231")] // together with the new file there are four
    [InlineData("1228 1229+ 1230 1231", "1230 1231")] // the total size is too large
    [InlineData("1230 nonsense", "1230 nonsense")]
    public async Task Old_files_go_when_there_are_too_many(string before, string after)
    {
        // A day with a plus gets 1000 characters, the others 10. Counted back from the newest,
        // 1231 and 1230 take 20, and 1229 would bring the total to 1020, over the limit of 1000,
        // so it goes along with the older 1228.
        foreach (string day in before.Split(' ')) File.WriteAllText(PathOf(day.TrimEnd('+')), new(' ', day.EndsWith('+') ? 1000 : 10));
        // This file is ten years old but has another prefix, so the logger must leave it alone.
        File.WriteAllText(Path.Combine(folder, "other-20200101-12.00.00.000.log"), "");
        logger.Initialize(Config with { MaxTotalLogSize = 1000 });
        logger.I("new");
        await Written("new");
        // The clock starts on January 1, so a file of December 25 is exactly seven days old and
        // goes, while one of December 26 stays. A name without a readable date stays as well.
        var kept = after.Split(' ').Select(day => Path.GetFileName(PathOf(day)));
        Assert.Equal([.. kept, "game-20300101-12.00.00.000.log", "other-20200101-12.00.00.000.log"], Files);
    }

    [Fact]
    public async Task Old_files_also_go_when_nothing_is_logged_any_more()
    {
        foreach (string day in (string[])["1225", "1226"]) File.WriteAllText(PathOf(day), "old");
        logger.Initialize(Config);
        // Initialize alone must start the clean-up. The list has no file of today, so a new file
        // is not created before there is a line for it.
        await Soon.Is(() => Files.SequenceEqual([Path.GetFileName(PathOf("1226"))]));
    }

    [Theory]
    [InlineData("0102 0103 0104 0105", "0103 0104 0105")]
    [InlineData("0104 0201", "0104")]
    public async Task The_new_file_stays_when_the_clock_was_set_back(string before, string after)
    {
        // These files are dated later than the clock. In the first case there are five with the
        // new one, and 0102 goes although the new file has the earliest name. In the second, 0201
        // is a month ahead and goes, while 0104 is three days ahead and stays.
        foreach (string day in before.Split(' ')) File.WriteAllText(Path.Combine(folder, $"game-2030{day}-12.00.00.000.log"), "old\n");
        logger.Initialize(Config);
        logger.I("new");
        await Written("new");
        // The new line must come last even though the name of its file sorts before the others.
        Assert.EndsWith("new\n", logger.ReadLogs());
        Assert.Equal(["game-20300101-12.00.00.000.log", .. after.Split(' ').Select(day => $"game-2030{day}-12.00.00.000.log")], Files);
    }

    [Fact]
    public async Task The_log_is_written_again_after_a_disk_error()
    {
        string later = Path.Combine(folder, "later");
        int heard = 0;
        logger.LogListener += _ => heard++;
        // The folder does not exist yet, so the first line cannot be stored. Listeners must hear
        // it all the same.
        logger.Initialize(Config with { Path = later });
        logger.I("lost");
        await Soon.Is(() => heard == 1);
        Directory.CreateDirectory(later);
        // A minute passes on the clock before the next line. The test asks for "kept" alone and
        // does not expect the lost line to turn up.
        clock.Pass(60);
        logger.I("kept");
        await Written("kept");
    }

    [Fact]
    public async Task A_failing_listener_does_not_lose_log_lines()
    {
        // The full stop makes this match number 7 and not 70 or 700. The discard is there because
        // a throw expression needs a value to stand in for.
        logger.LogListener += line => _ = line.Contains("line 7.") ? throw new InvalidOperationException("on purpose") : 0;
        logger.Initialize(Config with { MaxFileSize = 1_000_000 });
        Parallel.For(0, 1000, number => logger.W($"line {number}."));
        // Each of the 1000 lines ends with a line break, so splitting gives one empty piece more.
        await Soon.Is(() => logger.ReadLogs().Split('\n').Length == 1001);
        Assert.All(Enumerable.Range(0, 1000), number => Assert.Contains($"W | line {number}.\n", logger.ReadLogs()));
    }

    string PathOf(string day) => Path.Combine(folder, $"game-2029{day}-12.00.00.000.log");

    /// <summary>
    /// Looks again and again until the text can be read from the log.
    /// </summary>
    Task Written(string text) => Soon.Is(() => logger.ReadLogs().Contains(text));
}
