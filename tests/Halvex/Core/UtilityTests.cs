/*
 * Checks the helpers around the core: reading loosely typed dictionaries and JSON, flags,
 * preferences, task locks, the cache, time, preconditions, plug-in callbacks, command lines and
 * file search. The tests are independent of each other and share only the Frames fixture, which
 * records log lines and controls the time. Where a helper needs something from outside, a small
 * class at the end supplies it: Squares fills the abstract cache, and Store keeps preferences in
 * memory. The tests of locks leave a first task open on purpose, so that later ones have to wait
 * until it is completed.
 */
using System.Collections.ObjectModel;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Core.Tests;

public sealed class UtilityTests : IDisposable
{
    readonly Frames frames = new();

    public void Dispose() => frames.Dispose();

    /// <summary>
    /// A value that is no whole number in the range of int gives the fallback 99. This holds for
    /// the text "4.2" and for 5000000000, which is above the limit of 2147483647. The numbers 2.5
    /// and 3.5 are rounded to the nearest even integer, 2 and 4.
    /// </summary>
    [Theory]
    [InlineData("42", 42)]
    [InlineData(" -7 ", -7)]
    [InlineData("4.2", 99)]
    [InlineData(2.5, 2)]
    [InlineData(3.5, 4)]
    [InlineData(true, 1)]
    [InlineData(5000000000L, 99)]
    [InlineData(null, 99)]
    public void Integers_are_read_from_numbers_texts_and_booleans(object? value, int number)
    {
        var dict = new Dictionary<string, object?> { ["x"] = value };
        Assert.Equal(number, dict.GetInt("x", 99));
        // Here 99 stands for "no value", which the nullable reader expresses as null.
        Assert.Equal(number == 99 ? null : number, dict.GetNullableInt("x"));
    }

    [Fact]
    public void Strict_readers_throw_with_the_reason()
    {
        var dict = (IDictionary<string, object?>)Json.Deserialize("""{"n":null,"t":"x","l":[1,"x",null,2.0],"b":"TRUE"}""")!;
        Assert.Equal("The given dictionary does not have an entry for m", Assert.ThrowsAny<Exception>(() => dict.GetIntOrThrow("m")).Message);
        Assert.Equal("The value for n in the dictionary was null.", Assert.ThrowsAny<Exception>(() => dict.GetIntOrThrow("n")).Message);
        Assert.StartsWith("The value for t is not of type", Assert.ThrowsAny<Exception>(() => dict.GetDictionaryOrThrow("t")).Message);
        // The strict reader refuses the whole list because of its unfit entries. The lenient one
        // gives three numbers for the four entries: 1 and 2.0 are read, and "x" and null leave a
        // single 0 between them.
        Assert.ThrowsAny<Exception>(() => dict.GetListOrThrow<int>("l"));
        Assert.Equal([1, 0, 2], dict.GetListOrDefault<int>("l"));
        Assert.True(dict.GetBoolOrThrow("b"));
        Assert.Equal("{ n = null, t = x, l = [ 1, x, null, 2 ], b = TRUE }", CollectionsUtil.GetContentsAsString(dict));
    }

    [Fact]
    public void Lists_and_dictionaries_can_be_parsed_directly_from_JSON()
    {
        Assert.Equal([1, 2], JsonReaderUtils.ParseList(new("[1, 2]"), reader => reader.ReadInt() ?? 0)!);
        // The key "a" comes twice and its last value wins, where adding to a dictionary would
        // throw.
        Assert.Equal(3, JsonReaderUtils.ParseDictionary(new("""{"a":1,"b":2,"a":3}"""), reader => reader.ReadInt() ?? 0)!["a"]);
        // A JSON null gives null and not an empty list, so callers have to tell the two apart.
        Assert.Null(JsonReaderUtils.ParseList(new("null"), reader => reader.ReadInt()));
    }

    [Fact]
    public void Flags_are_split_into_their_single_values()
    {
        // Five is the union of One and Four, so it is left out unless unions are asked for. Two is
        // not set in it and never appears.
        Assert.Equal([Some.One, Some.Four], EnumUtils.GetFlags(Some.Five, includeZero: false, includeUnions: false));
        Assert.Equal([Some.None, Some.One, Some.Four, Some.Five], EnumUtils.GetFlags(Some.Five, includeZero: true, includeUnions: true));
    }

    [Fact]
    public void Stored_preferences_are_read_back_exactly()
    {
        var preferences = new EnginePreferences(new Store());
        // This is 9007199254740993, the first positive integer that a double cannot hold. The
        // store knows only int, float and string, so reading it back exactly shows that it did not
        // pass through a floating-point number.
        preferences.SetLong("long", (1L << 53) + 1);
        preferences.SetDouble("double", 0.1);
        preferences.SetString("text", "abc");
        Assert.Equal((1L << 53) + 1, preferences.GetLong("long"));
        Assert.Equal(0.1, preferences.GetDouble("double"));
        // Three reads fall back to 7: a text that is no number, an empty key and, further down, a
        // key that holds an int but is read as a long. Only two lines are logged in all.
        Assert.Equal(7, preferences.GetLong("text", 7));
        Assert.Equal(7, preferences.GetInt("", 7));
        preferences.SetInt("int", 1);
        Assert.Equal(7, preferences.GetLong("int", 7));
        Assert.StartsWith("Error FormatException: ", frames.Log[0]);
        Assert.Equal(2, frames.Log.Count);
        Assert.True(preferences.IsChanged);
        preferences.Save();
        Assert.False(preferences.IsChanged);
    }

    [Fact]
    public void In_memory_preferences_keep_one_value_for_each_key()
    {
        var preferences = new InMemoryPreferences();
        preferences.SetInt("x", 1);
        preferences.SetString("x", "text");
        // The text has replaced the number under the same key, so reading an int finds nothing and
        // gives the fallback.
        Assert.Equal(7, preferences.GetInt("x", 7));
        Assert.Equal("text", preferences.GetString("x"));
    }

    [Fact]
    public void Tasks_of_one_lock_run_one_after_the_other_even_if_one_throws()
    {
        var (first, made) = (new TaskCompletionSource<int>(), new List<string>());
        // The open first task holds the lock "id", so the next two calls wait, while "another id"
        // is a separate lock and runs at once.
        TaskUtil.RunExclusively(() => first.Task, "id");
        var broken = TaskUtil.RunExclusively(Task<int> () => throw new FormatException(), "id");
        var last = TaskUtil.RunExclusively(() => Make("last"), "id");
        TaskUtil.RunExclusively(() => Make("other"), "another id");
        Assert.Equal(["other"], made);
        // Completing the first task releases the whole queue. The factory that throws turns into a
        // faulted task and passes the lock on, so "last" runs as the second call of Make and
        // returns 2.
        first.SetResult(1);
        Assert.Equal(["other", "last"], made);
        Assert.IsType<FormatException>(broken.Exception!.InnerException);
        Assert.Equal(2, last.Result);

        Task<int> Make(string name)
        {
            made.Add(name);
            return Task.FromResult(made.Count);
        }
    }

    [Fact]
    public void Cleaning_up_a_lock_drops_waiting_tasks_only()
    {
        var (old, current, ran) = (new TaskCompletionSource<int>(), new TaskCompletionSource<int>(), new List<string>());
        TaskUtil.RunExclusively(() => old.Task, "id");
        TaskUtil.RunExclusively(() => Make("dropped"), "id");
        // The waiting call is forgotten, but the task of old is still running. The next call
        // therefore starts at once under a new lock.
        TaskUtil.Cleanup();
        TaskUtil.RunExclusively(() => current.Task, "id");
        // The end of the old task must neither start the dropped call nor release the new lock,
        // which belongs to current. That is why "next" still has to wait.
        old.SetResult(1);
        TaskUtil.RunExclusively(() => Make("next"), "id");
        Assert.Empty(ran);
        current.SetResult(1);
        Assert.Equal(["next"], ran);

        Task<int> Make(string name)
        {
            ran.Add(name);
            return Task.FromResult(ran.Count);
        }
    }

    [Fact]
    public void Thousands_of_waiting_tasks_do_not_overflow_the_stack()
    {
        var (slow, queue, ran) = (new TaskCompletionSource<int>(), new TaskLock(), 0);
        queue.Lock(() => slow.Task);
        // These tasks complete as soon as they are started. If each one started the next from
        // inside its own completion, 100,000 nested calls would overflow the stack and end the
        // process, so the queue has to be emptied in a loop.
        for (var i = 0; i < 100_000; i++) queue.Lock(() => Task.FromResult(ran++));
        slow.SetResult(1);
        Assert.Equal(100_000, ran);
    }

    [Fact]
    public void The_cache_loads_missing_values_and_drops_the_least_recently_used()
    {
        // The limit is 2. Reading 1 again makes 2 the least recently used, so loading 3 drops 2.
        var cache = new Squares(2);
        Assert.Equal([1, 4], cache.Get([1, 2]).Result.Values);
        Assert.Equal(1, cache.Get(1).Result.Value);
        Assert.Equal(9, cache.Get(3).Result.Value);
        // GetDirect looks only into the cache and fetches nothing, which is why the list below has
        // no entry for it.
        Assert.True(cache.GetDirect(2).IsEmpty);
        Assert.True(cache.Get(-1).Result.IsEmpty);
        // Only the missing key 2 is fetched, because 1 is still in the cache. The result holds
        // both values.
        Assert.Equal([1, 4], cache.Get([1, 2]).Result.Values);
        Assert.Equal(["1 2", "3", "-1", "2"], cache.Fetched);
        // One update may exceed the limit: its three entries all stay although the limit is 2.
        cache.Update(new Dictionary<int, int> { [5] = 5, [6] = 6, [7] = 7 });
        Assert.Equal(3, cache.Count);
        // The stored value for 5 is 5, and by IsNewer a 4 is not newer, so it is refused.
        Assert.False(cache.Update(5, 4));
    }

    [Fact]
    public void Timestamps_are_converted_and_limited_to_valid_dates()
    {
        // A time before 1970 gives 0 and not a negative number.
        Assert.Equal(0, TimeUtil.DateTimeToTimestamp(DateTime.UnixEpoch.AddSeconds(-0.5)));
        Assert.Equal(DateTime.UnixEpoch.AddSeconds(1), TimeUtil.TimestampToDateTime(1));
        // DateTime ends 253402300799 seconds after 1970, so both large values are limited to its
        // maximum. They lie in different ranges: 9e11 seconds still fit a TimeSpan, 1e15 do not.
        Assert.Equal(DateTime.MaxValue, TimeUtil.TimestampToDateTime(1e15));
        Assert.Single(frames.Log);
        Assert.Equal(DateTime.MaxValue, TimeUtil.TimestampToDateTime(9e11));
        var before = TimeUtil.CurrentTimestamp();
        frames.Pass(10);
        // The comparison can be exact because the time moves only with Pass.
        Assert.Equal(before + 10, TimeUtil.CurrentTimestamp());
    }

    [Fact]
    public void A_long_list_of_failed_preconditions_is_shortened()
    {
        var checks = new MultiPreconditions();
        Assert.True(checks.AsPreconditionsResult());
        // The argument throws when it is formatted, so the message keeps its raw template "{0}".
        checks.True(false, "{0}", new Unprintable());
        // This message is too long for the combined text. It and the following one are replaced by
        // "...", but both still count as failures.
        checks.False(true, new string('x', 17000));
        checks.Null("three");
        Assert.Equal("Precondition Failed! Statement is not true. {0}; ...", checks.ErrorMessage);
        Assert.Equal(3u, checks.FailCount);
    }

    [Fact]
    public void A_plug_in_callback_is_called_once_unless_it_stays_registered()
    {
        var (bridge, answers) = (new PluginCallbackBridge(), new List<string?>());
        var (once, often) = (bridge.RegisterPluginCallback(Hear), bridge.RegisterPluginCallback(Hear, keepRegisteredOnCallback: true));
        // Each id is used twice. The callback under the first id is gone after its first answer,
        // so the second message for it reaches nobody, while the other one hears both.
        foreach (var id in new[] { once, once, often, often }) bridge.InvokeCallback($$"""{"callbackId":"{{id}}","data":"to {{id}}"}""");
        // The data is a list and not a text. The callback is still called, with null as its data.
        bridge.InvokeCallback($$"""{"callbackId":"{{bridge.RegisterCallback(Hear)}}","data":[1]}""");
        bridge.InvokeCallback("[");
        bridge.InvokeCallback("""{"callbackId":2x}""");
        Assert.Equal(["to 1", "to 2", "to 2", null], answers);
        Assert.Equal(3, frames.Log.Count);

        void Hear(PluginCallbackResult result) => answers.Add(result.Data);
    }

    [Fact]
    public void A_command_returns_its_output_and_exit_code()
    {
        var (shell, arguments) = OperatingSystem.IsWindows()
            ? ("cmd", "/c \"echo said& echo.& echo failed>&2& exit 3\"")
            : ("sh", "-c \"echo said; echo; echo failed >&2; exit 3\"");
        var results = CommandLine.Run(shell, arguments);
        // The command also writes an empty line after "said", which does not appear in the
        // collected output.
        Assert.Equal((3, "said" + Environment.NewLine, "failed" + Environment.NewLine), (results.ExitCode, results.StdOut, results.StdErr));
        Assert.Contains("failed", Assert.Throws<InvalidOperationException>(() => CommandLine.RunAndThrowOnError(shell, arguments)).Message);
        // A program that cannot be started is reported in the results, so Run does not throw.
        Assert.NotNull(CommandLine.Run("no-such-program", "").Exception);
        Assert.Throws<ArgumentException>(() => CommandLine.RunAndThrowOnError(shell, new('a', 1537)));
    }

    [Fact]
    public void Files_are_found_at_any_depth_but_not_through_links()
    {
        var (root, found) = (Directory.CreateTempSubdirectory(), new List<string>());
        var inner = root.CreateSubdirectory("inner");
        foreach (var folder in new[] { root, inner }) File.WriteAllText(Path.Combine(folder.FullName, "a.txt"), "");
        File.WriteAllText(Path.Combine(inner.FullName, "b.png"), "");
        // The link leads back to the root. A search that followed it would find the same files
        // again and again.
        if (!OperatingSystem.IsWindows()) Directory.CreateSymbolicLink(Path.Combine(inner.FullName, "back"), root.FullName); // needs a right there
        Assert.True(FileUtil.RecurseFiles(root.FullName, @"\.txt$", path => found.Add(path[root.FullName.Length..])).IsSuccessful);
        // The folder is deleted before the first comparison, so it does not stay behind if that
        // fails. Its absence also makes the last search fail.
        root.Delete(recursive: true);
        Assert.Equal(["/a.txt", "/inner/a.txt"], found);
        Assert.Equal("Could not recurse files.", FileUtil.RecurseFiles(root.FullName, null, found.Add).ErrorInfo!.Message);
    }

    sealed class Unprintable
    {
        public override string ToString() => throw new NotSupportedException();
    }

    [Flags]
    enum Some { None = 0, One = 1, Two = 2, Four = 4, Five = 5 }

    /// <summary>
    /// A cache of squares that records each fetch, one entry for each request and not for each key.
    /// A negative key has no value when it is fetched alone.
    /// </summary>
    sealed class Squares(int max) : AsyncCacheBase<int, int>(max)
    {
        public List<string> Fetched { get; } = [];

        /// <summary>
        /// A higher number counts as newer, which lets a test choose whether an update is accepted.
        /// </summary>
        protected override bool IsNewer(int original, int other) => other > original;

        protected override Task<Option<int>> Fetch(int key)
        {
            Fetched.Add($"{key}");
            return Task.FromResult(key < 0 ? default : Option<int>.Some(key * key));
        }

        protected override Task<ReadOnlyDictionary<int, int>> Fetch(HashSet<int> keys)
        {
            Fetched.Add(string.Join(' ', keys));
            return Task.FromResult(keys.ToDictionary(key => key, key => key * key).AsReadOnly());
        }
    }

    /// <summary>
    /// All types share one dictionary, so setting a key replaces its value of any other type. A
    /// read with the wrong type gives the fallback, as for a missing key.
    /// </summary>
    sealed class Store : IPreferencesStore
    {
        readonly Dictionary<string, object> values = [];

        public int Get(string key, int missing) => values.GetValueOrDefault(key) is int value ? value : missing;
        public float Get(string key, float missing) => values.GetValueOrDefault(key) is float value ? value : missing;
        public string Get(string key, string missing) => values.GetValueOrDefault(key) as string ?? missing;
        public void Set(string key, int value) => values[key] = value;
        public void Set(string key, float value) => values[key] = value;
        public void Set(string key, string value) => values[key] = value;
        public bool Has(string key) => values.ContainsKey(key);
        public void Delete(string key) => values.Remove(key);
        public void DeleteAll() => values.Clear();
        public void Save() { }
    }
}
