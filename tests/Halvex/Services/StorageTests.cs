/*
 * Checks that tracked calls survive crashes, restarts, full disks and damaged files, and that each
 * arrives under the right user. The tests usually log calls before signing in, or while offline,
 * so that they stay in the files, then change the folder or start another client on it and compare
 * what the server receives. Several tests let 11 more seconds pass at the end, so that a call sent
 * twice has time to show up. The last test uses the preferences storage alone, without a server.
 */
namespace Quellin.Halvex.Services.Tests;

public sealed class StorageTests
{
    /// <summary>
    /// The numbers after the c also serve as distinct levels in the crash test.
    /// </summary>
    static readonly string[] counters = [.. Enumerable.Range(0, 40).Select(i => $"c{i}")];

    static string NormalFiles(string folder) => Path.Combine(folder, "trackCallsNormal", "trackCalls");

    [Fact]
    public async Task A_crash_at_any_moment_loses_no_stored_call()
    {
        await using var world = await ServiceWorld.Open();
        var first = await world.SignIn("a");
        foreach (string counter in counters) world.Client.Track.LogCount(counter);
        var second = await world.SignIn("b");
        foreach (string counter in counters) world.Client.Track.LogLevel(int.Parse(counter[1..]));
        // No frames run during this wait, so all 80 calls are on disk before the first one is
        // sent.
        Assert.True(SpinWait.SpinUntil(() => CountLines(world.Folder) == 2 * counters.Length, TimeSpan.FromSeconds(10)));
        List<(string Folder, HashSet<string> Received)> kills = [];
        while (world.Client.Delivered < 2 * counters.Length)
        {
            // The folder is copied before the server's list is read. A call that arrives in
            // between is then in both; the other way round it could be in neither and look lost.
            kills.Add((Copy(world.Folder, kills.Count), [.. world.Server.ReadReceived().Select(call => call.Call.ToJsonString())]));
            world.Frames.Pass(world.Client.IsBusy ? 0.001 : 0.1); // a busy machine must not make the requests time out
            // Ends the test if delivery makes no progress, instead of copying folders without end.
            Assert.InRange(kills.Count, 1, 1000);
        }
        // The text includes the time of the call, so a call sent again from a file must equal the
        // first one in every member.
        var all = world.Server.ReadReceived().Select(call => call.Call.ToJsonString()).ToHashSet();
        Assert.Equal(2 * counters.Length, all.Count);

        foreach (var (folder, received) in kills.Where(kill => CountLines(kill.Folder) > 0))
        {
            int before = world.Server.ReadReceived().Count;
            world.StartClient(folder: folder).SignIn(second);
            // Together the calls received before the crash and those sent afterwards must be all
            // 80. The union allows a repeat, since a crash can fall between the arrival of a call
            // and its removal from the file.
            world.Until(() => all.SetEquals(received.Union(Rest(before).Select(call => call.Call.ToJsonString()))));
            // Calls without a counter are the level calls of the second user. The counts must
            // still go out under the first user, although the second is signed in.
            Assert.All(Rest(before), call => Assert.Equal(call.Call["counter"] is null ? second.Hvid : first.Hvid, call.Hvid));
        }

        IEnumerable<Server.ReceivedCall> Rest(int before) => world.Server.ReadReceived().Skip(before);
    }

    [Fact]
    public async Task A_program_that_ends_while_it_loads_sends_nothing_twice()
    {
        await using var world = await ServiceWorld.Open();
        for (int i = 0; i < 600; i++) world.Client.Track.LogCount($"c{i}");
        int loaded = 0;
        // Stops at the first loaded call. Fewer than 600 at that point means that loading is
        // spread over frames and that the next StartClient interrupts it.
        world.StartClient().Track.OnTrackCallLoaded += (_, _) => loaded++;
        while (loaded == 0) world.Frames.Pass(0);
        Assert.True(loaded < 600);
        world.StartClient();
        await world.SignIn();
        // Accepts more than 600, so that repeated calls fail at the exact comparison below and not
        // as a timeout here.
        world.Until(() => world.Received.Count >= 600);
        world.Pass(11);
        Assert.Equal(600, world.Received.Count);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public async Task Calls_of_an_earlier_run_arrive_once_although_the_disk_was_full_in_between(bool wasSignedIn)
    {
        await using var world = await ServiceWorld.Open();
        foreach (string counter in counters) world.Client.Track.LogCount(counter);
        world.Client.Dispose();
        string folder = NormalFiles(world.Folder);
        File.Move(Path.Combine(folder, "TrackCalls0.txt"), Path.Combine(folder, "TrackCallsLeft0.txt"));
        // Folders with the names of the next files make it impossible to create them, as on a full
        // disk. The existing file was renamed beforehand, so its calls can still be loaded.
        var obstacles = Enumerable.Range(0, 9).Select(batch => Directory.CreateDirectory(Path.Combine(folder, $"TrackCalls{batch}.txt"))).ToList();
        world.StartClient();
        world.Pass(1);
        if (wasSignedIn) await world.SignIn();
        // With a user the calls are sent although they cannot be written again, and the old file
        // must then go. Without a user nothing is sent, and the old file has to stay for the last
        // start.
        world.Until(() => world.Client.Delivered == (wasSignedIn ? counters.Length : 0));
        world.Client.Dispose();

        obstacles.ForEach(obstacle => obstacle.Delete());
        world.StartClient();
        await world.SignIn();
        world.Pass(11);
        Assert.Equal(counters.Select(counter => $"1001 count {counter}"), world.Received);
    }

    [Fact]
    public async Task Each_call_beyond_the_limit_is_reported_when_the_calls_of_an_earlier_run_are_loaded()
    {
        await using var world = await ServiceWorld.Open();
        foreach (string counter in counters) world.Client.Track.LogCount(counter);
        world.StartClient(new() { NormalPrioritySettings = new(maxQueuedJobs: 30, 1, 1000, 5, 0) });
        await world.SignIn();
        world.Until(() => world.Received.Count == 30);
        // 40 loaded calls against a queue of 30 give 10 reports.
        Assert.Equal(counters.Length - 30, world.Client.Dropped.Count);
    }

    [Fact]
    public async Task A_damaged_line_in_a_file_loses_only_its_own_call()
    {
        await using var world = await ServiceWorld.Open();
        string file = Path.Combine(NormalFiles(world.Folder), "TrackCalls0.txt");
        // A line holds the JSON members without braces, then the user, the token and a further
        // field between bars, and the event name after the last comma. This one has no user and is
        // sent as the one who signs in.
        const string Good = "\"counter\":\"good\",\"clientDeviceTs\":1|0||,count\n";
        // The bar inside the counter must not be taken for a separator.
        const string Plain = "\"counter\":\"a|b\",\"clientDeviceTs\":2|1001|a plain token|1001,count\n";
        // The token cannot be decrypted here, yet the call itself still has to arrive.
        const string LostKey = "\"counter\":\"lost key\",\"clientDeviceTs\":3|1001|p1:AAAA|1001,count\n";
        Directory.CreateDirectory(NormalFiles(world.Folder));
        // Every beginning of the good line, from nothing up to all but its last character, as a
        // write cut short would leave it.
        string torn = string.Concat(Enumerable.Range(0, Good.Length - 1).Select(length => Good[..length] + "\n"));
        File.WriteAllText(file, $"\0\x1\ufffd\n{torn}{Good}{Good.Replace(",count", ",nonsense")}{Plain}{LostKey}{Good[..20]}");
        world.StartClient();
        await world.SignIn();
        world.Until(() => world.Received.Count == 3);
        world.Pass(11);
        Assert.Equal(["1001 count good", "1001 count a|b", "1001 count lost key"], world.Received);
        Assert.DoesNotContain(world.Frames.Log, line => line.Contains("plain token"));
    }

    [Fact]
    public async Task A_folder_that_cannot_be_written_does_not_stop_the_calls()
    {
        await using var world = await ServiceWorld.Open();
        string blocked = Path.Combine(world.Folder, "blocked");
        Directory.CreateDirectory(world.Folder);
        // A file stands where the folder should be, so nothing can be stored and the call has to
        // go out from memory.
        File.WriteAllText(blocked, "This is no folder.");
        world.StartClient(folder: blocked);
        await world.SignIn();
        world.Client.Track.LogCount("x");
        world.Until(() => world.Received.Count == 1);
    }

    [Fact]
    public async Task Stored_tokens_are_encrypted_and_only_the_owner_can_read_the_file()
    {
        await using var world = await ServiceWorld.Open();
        var account = await world.SignIn();
        world.Client.IsOffline = true;
        world.Pass(11);
        // Half of a surrogate pair has no valid UTF-8 form, and it must not keep the call from
        // being stored.
        world.Client.Track.LogCount("half a letter: \ud83d");
        world.Until(() => CountLines(world.Folder) == 1);
        string file = Path.Combine(NormalFiles(world.Folder), "TrackCalls0.txt");
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        string text = File.ReadAllText(file);
        Assert.DoesNotContain(account.Token!, text);
        Assert.Contains("|1001|p1:", text);
        Assert.Equal(account, SessionCredentialData.Parse(account.Serialize(new(new byte[32])), new(new byte[32])));
    }

    [Fact]
    public void Calls_stored_in_preferences_are_loaded_again()
    {
        using var frames = new Core.Tests.Frames();
        var store = new Core.InMemoryPreferences();
        var protector = new TokenProtector();
        var serializer = new TrackJobSerializer(protector);
        List<JsonTrackCall> loaded = [];
        using (var storage = new PreferencesTrackStorage(store, "Calls-", protector))
        {
            storage.Init();
            foreach (var (call, _) in TrackCalls.Make()) storage.Store(call);
            // The batch is closed without any call being removed from it, so its calls must be
            // kept. They come after the call stored in the meantime, which Skip(1) leaves out
            // below.
            int sent = storage.BeginBatch();
            storage.Store(new JsonTrackCallFactory().LogLevel(99));
            storage.EndBatch(sent);
        }
        using var later = new PreferencesTrackStorage(store, "Calls-", protector);
        later.OnJobLoaded += loaded.Add;
        later.Init();
        Assert.Equal(TrackCalls.Make().Select(call => serializer.Serialize(call.Call)), loaded.Skip(1).Select(serializer.Serialize));
    }

    /// <summary>
    /// Covers the files of all subfolders. A missing folder counts as 0, since it may not have been
    /// created yet.
    /// </summary>
    static int CountLines(string folder) => !Directory.Exists(folder) ? 0
        : Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories).Sum(file => File.ReadAllLines(file).Length);

    /// <summary>
    /// The copy lies beside the folder, such as client-0 for client, and keeps the layout of its
    /// subfolders. A missing folder gives an empty copy.
    /// </summary>
    static string Copy(string folder, int number)
    {
        string copy = $"{folder}-{number}";
        Directory.CreateDirectory(copy);
        foreach (string file in Directory.Exists(folder) ? Directory.GetFiles(folder, "*", SearchOption.AllDirectories) : [])
        {
            string target = file.Replace(folder, copy);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            try { File.Copy(file, target); }
            catch (FileNotFoundException) { } // it was deleted meanwhile
        }
        return copy;
    }
}
