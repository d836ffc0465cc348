/*
 * Checks how log calls become lines, which calls the rules let through and on which frame a line
 * is written. The tests log through a static `Log<T>` or a forwarder and then read the Log and
 * Exceptions lists of the Frames fixture, whose Pass moves on to a later frame. xUnit creates and
 * disposes the class for each test case, so the recorded lines belong to one case. The rules and
 * the player id are static, so a test that changes them has to put them back before it ends.
 */
namespace Quellin.Halvex.Core.Tests;

public sealed class LoggerTests : IDisposable
{
    readonly Frames frames = new();

    public void Dispose() => frames.Dispose();

    /// <summary>
    /// Each row has a template, its arguments and the expected line without its level. A template
    /// that needs more arguments than it gets is kept as it is, so "{0} {1}" with one argument
    /// stays "{0} {1}". A delegate is called for its text, and a ToString that throws costs only
    /// its own placeholder.
    /// </summary>
    public static TheoryData<string, object?[], string> Lines => new()
    {
        { "a {0} b", [null], "a (null) b" },
        { "x={0}", [new List<int> { 1, 2 }], "x=[ { 1 } { 2 } ]" },
        { "{0}", [new Dictionary<string, object?> { ["a"] = 1, ["b"] = null }], "[ { a=1 }, { b=(null) } ]" },
        { "{0} {1}", [1], "{0} {1}" },
        { "{braces}", [], "{braces}" },
        { "{0:}", [(Func<string>)(() => "lazy")], "lazy" },
        { "{0}", [new Unprintable()], "(exceptionThrown)" },
    };

    [Theory, MemberData(nameof(Lines))]
    public void A_log_line_is_formatted_even_if_its_arguments_do_not_fit(string template, object?[] arguments, string line)
    {
        Log<LoggerTests>.InfoParams(template, arguments);
        Assert.Equal([$"Info {line}"], frames.Log);
    }

    [Fact]
    public void Each_logged_exception_is_written()
    {
        var (first, second) = (new FormatException("1"), new FormatException("2"));
        Log<LoggerTests>.Error("failed", first);
        // The exception in front of the template is the one recorded. The second has no
        // placeholder to fill, so its text is appended to the line instead of being lost.
        Log<LoggerTests>.Error(first, "failed", second);
        Assert.Equal([first, first], frames.Exceptions);
        Assert.Contains("Detected exception in incorrectly formatted log:\nSystem.FormatException: 2", frames.Log[1]);
    }

    /// <summary>
    /// Type.FullName would put the assembly, with its version, into the brackets. The expected name
    /// has only namespaces and type names there.
    /// </summary>
    [Fact]
    public void A_logger_of_a_generic_type_has_a_name_without_versions() =>
        Assert.Equal("System.Collections.Generic.List`1[Quellin.Halvex.Core.Tests.LoggerTests]", Log<List<LoggerTests>>.Instance.Name);

    [Fact]
    public void Log_lines_of_the_engine_are_forwarded_once()
    {
        var forwarder = new LogCallbackForwarder();
        forwarder.Handler("odd", "Game.Run", EngineLogType.Warning);
        forwarder.Handler("broken", "Game.Run", EngineLogType.Exception);
        // The stack trace names ConsoleAppender, so this line came from the logger itself and
        // forwarding it would write it twice. The last call has a type outside the known values
        // and adds no line either.
        forwarder.Handler("again", nameof(ConsoleAppender), EngineLogType.Log);
        forwarder.Handler("of a newer engine", "Game.Run", (EngineLogType)5);
        Assert.Equal(["Warn odd\nGame.Run", "Error broken\nGame.Run"], frames.Log);
    }

    [Fact]
    public void A_disabled_log_call_allocates_no_memory()
    {
        Action calls = () =>
        {
            for (var i = 0; i < 100; i++) Log<LoggerTests>.Debug("{0} {1} {2}", i, TimeSpan.Zero, 1.5);
        };
        // The first run takes the one-time costs, such as static initialization, so that only the
        // calls themselves are measured in the second. An int, a TimeSpan and a double would each
        // be boxed if they were passed as objects, and the equal byte counts rule that out.
        calls();
        var before = GC.GetAllocatedBytesForCurrentThread();
        calls();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Empty(frames.Log);
    }

    [Fact]
    public void Lines_of_other_threads_are_written_in_the_next_frame()
    {
        var thread = new Thread(() => Log<LoggerTests>.Warn("there"));
        thread.Start();
        // Join makes sure that the other thread has logged before "here" is written. Its line is
        // therefore missing at first only because it waits for a frame, and it comes second
        // although it was logged first.
        thread.Join();
        Log<LoggerTests>.Warn("here");
        Assert.Equal(["Warn here"], frames.Log);
        frames.Pass(0);
        Assert.Equal(["Warn here", "Warn there"], frames.Log);
    }

    [Fact]
    public void Logging_while_a_log_line_is_formatted_does_not_recurse()
    {
        Log<LoggerTests>.Info("{0}", () =>
        {
            // This runs while the outer line is being formatted. The inner line is dropped and not
            // queued, so only "Info outer" remains.
            Log<LoggerTests>.Info("inner");
            return "outer";
        });
        Assert.Equal(["Info outer"], frames.Log);
    }

    // The expected result has a 1 for each level from Trace to Error that is enabled for the test's appender.
    [Theory]
    [InlineData("00111", ";Enable;INFO;.*; test ,  Remote")]
    [InlineData("00001", "|enable|Trace|.*|test", "|disable|Warn|Some|test")]
    [InlineData("11111", "|enable|Trace|.*|test", "|disable|Warn|Other|test", "|disable|Warn|.*", "")]
    [InlineData("11111", "|enable|Trace|.*|test", "|disable|Error|.*|test|p1,p2")]
    [InlineData("00000", "|enable|Trace|.*|test", "|disable|Error|.*|test|p1, me")]
    public void Rules(string levels, params string[] lines)
    {
        // A rule with a list of player ids applies only if this id is in it: "p1,p2" leaves the
        // disabling rule without effect, while "p1, me" lets it apply, with the space ignored.
        Config.PlayerId = "me";
        // The first character of a line is its separator, and case and surrounding spaces do not
        // matter. A disabling rule takes away its level and the lower ones: Warn for "Some" leaves
        // only Error of "Some.Name", which gives 00001, while Warn for "Other" does not match and
        // leaves 11111.
        var config = Config.Load(lines).Config!;
        Assert.Equal(levels, string.Concat(Enum.GetValues<LogLevel>().Select(level => config.GetAppenders("Some.Name", level) == 0 ? '0' : '1')));
        Config.PlayerId = null;
    }

    /// <summary>
    /// The valid rule in front does not save the configuration. The rows fail on an unknown level,
    /// a level given as a number and a pattern that is no valid regular expression.
    /// </summary>
    [Theory]
    [InlineData("|enable|Verbose|.*|test")]
    [InlineData("|enable|2|.*|test")]
    [InlineData("|enable|Info|(|test")]
    public void One_invalid_rule_makes_the_log_configuration_invalid(string line) =>
        Assert.Equal(HLoggerLoadError.InvalidFormat, Config.Load(["|enable|Info|.*|test", line]).Error);

    [Fact]
    public void Loggers_follow_changed_rules()
    {
        var rule = new Config.LogConfig(false, LogLevel.Error, "LoggerTests", ["test"], null, safeMode: false);
        // The same static logger is used before and after each change, so a logger that kept the
        // levels from its first use would fail here. Removing the rule also restores the shared
        // configuration.
        Config.Current.AddLogConfig(rule);
        Log<LoggerTests>.Error("off");
        Config.Current.RemoveLogConfig(rule);
        Log<LoggerTests>.Error("on");
        Assert.Equal(["Error on"], frames.Log);
    }

    sealed class Unprintable
    {
        public override string ToString() => throw new FormatException();
    }
}
