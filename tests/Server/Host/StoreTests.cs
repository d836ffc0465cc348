/*
 * Checks that the server's save file, server.json, survives damage, failed writes, locks and
 * changes of its format. The tests mostly use ServerFixture.Restart, whose callback runs after the
 * old server has stopped and before the new one reads the folder, so that is where files are
 * changed. Damage and Set make broken files, PreventWriting and HoldForAMoment get in the server's
 * way, and ValuesIn flattens JSON for comparison. Errors that a test expects must be cleared
 * before the fixture is disposed.
 */
using System.Text;
using System.Text.Json.Nodes;

namespace Quellin.Server.Tests;

public class StoreTests
{
    [Fact]
    public async Task An_unreadable_save_file_is_renamed_and_a_new_one_started()
    {
        await using var fixture = await ServerFixture.Open();
        var file = Path.Combine(fixture.Folder, "server.json");
        // Written while no server runs, since a running one could replace the file with its own
        // state.
        await fixture.Restart(() => File.WriteAllText(file, "{\"Key\":\"0123"));
        using var client = new Client(fixture.Server, "phone");
        await client.SignIn();
        // Numbering begins at 1001 again, which shows that a new file was started.
        Assert.Equal(1001, client.Id);
        Assert.Equal("{\"Key\":\"0123", await File.ReadAllTextAsync(file + ".bad"));
        Assert.Single(fixture.Errors);
        fixture.Errors.Clear();
    }

    [Fact]
    public async Task A_save_file_that_could_not_be_put_aside_at_once_is_not_overwritten()
    {
        await using var fixture = await ServerFixture.Open();
        string file = Path.Combine(fixture.Folder, "server.json");
        // A folder with the name of the backup keeps the server from renaming the unreadable file
        // during this start.
        await fixture.Restart(() =>
        {
            File.WriteAllText(file, "unreadable");
            Directory.CreateDirectory(file + ".bad"); // in its way
        });
        Directory.Delete(file + ".bad");
        // With the obstacle gone, a sign-in gives the server something to save and the restart
        // makes it save. The old text must then be in the backup and not be lost under the new
        // state.
        using (var client = await Client.Enter(fixture.Server)) await fixture.Restart();
        Assert.Equal("unreadable", await File.ReadAllTextAsync(file + ".bad"));
        fixture.Errors.Clear();
    }

    /// <summary>
    /// Values with a quoted name are JSON members that replace the sound ones. The others are names
    /// of cases in Damage, except "gone", for which the test deletes the file.
    /// </summary>
    [Theory]
    [InlineData("cut")]
    [InlineData("\"Accounts\":null")]
    [InlineData("\"Accounts\":[null]")]
    [InlineData("two equal ids")]
    [InlineData("\"Bans\":null")]
    [InlineData("\"Segment\":99")]
    [InlineData("\"Key\":\"\"")]
    [InlineData("no letter")]
    [InlineData("gone")]
    public async Task A_damaged_save_file_is_replaced_by_the_copy_of_the_last_start(string damage)
    {
        List<ProgressFault> faults = [];
        await using var fixture = await ServerFixture.Open(options => options with { ProgressFailed = faults.Add });
        using (var client = await Client.Enter(fixture.Server)) fixture.Server.Do("chips 1001 777000");
        string file = Path.Combine(fixture.Folder, "server.json");
        // This start reads a file that already has the 777,000 chips, so the copy it leaves can
        // bring them back.
        await fixture.Restart();
        // The name for the backup is taken, so the damaged file has to go to ".bad2" and the older
        // one must stay as it is.
        File.WriteAllText(file + ".bad", "an older one");
        await fixture.Restart(() =>
        {
            if (damage == "gone") File.Delete(file);
            else File.WriteAllBytes(file, Damage(File.ReadAllText(file), damage));
        });
        Assert.Equal([ProgressFault.FromLastStart], faults);
        Assert.Equal("an older one", File.ReadAllText(file + ".bad"));
        // A deleted file leaves nothing to put aside, so only then is there no second backup.
        Assert.Equal(damage != "gone", File.Exists(file + ".bad2"));
        fixture.Errors.Clear();
        using var later = await Client.Enter(fixture.Server);
        var leaders = (await later.Call("data=top_players"))["top_players"]!.AsArray();
        // Reads the chips through the list of top players, which shows that the restored account
        // is in use and not merely on the disk.
        Assert.Equal(777_000, (long)leaders.Single(row => (string)row!["uid"]! == "1001")!["chips"]!);
    }

    [Fact]
    public async Task A_failed_save_is_reported_once()
    {
        List<ProgressFault> faults = [];
        await using var fixture = await ServerFixture.Open(options => options with { ProgressFailed = faults.Add });
        var obstacle = await PreventWriting(fixture.Folder);
        using var client = await Client.Enter(fixture.Server);
        // The obstacle is still there while the old server stops and saves for the last time, and
        // is deleted before the new one starts. However many attempts fail, one fault and one
        // error are expected.
        await fixture.Restart(obstacle.Delete);
        Assert.Equal([ProgressFault.NotSaved], faults);
        Assert.Single(fixture.Errors);
        fixture.Errors.Clear();
    }

    [Fact]
    public async Task A_briefly_locked_save_file_causes_no_warning()
    {
        List<ProgressFault> faults = [];
        await using var fixture = await ServerFixture.Open(options => options with { ProgressFailed = faults.Add });
        string file = Path.Combine(fixture.Folder, "server.json");
        using (var client = await Client.Enter(fixture.Server)) fixture.Server.Do("chips 1001 777000");
        var obstacle = await PreventWriting(fixture.Folder);
        // Two short obstacles follow each other: the folder blocks writing for about a second,
        // then the lock blocks reading when the new server starts. The server has to wait for both
        // without reporting anything.
        var removal = Task.Delay(1_000).ContinueWith(_ => obstacle.Delete(), TaskScheduler.Default);
        await fixture.Restart(() => HoldForAMoment(file));
        // Makes sure that the folder is gone, and shows an exception of its deletion, before the
        // results are compared.
        await removal;
        Assert.Equal((777_000, 0, 0), (fixture.Server.AccountOf(1001).Chips, faults.Count, fixture.Errors.Count));
    }

    /// <returns>A folder that must be deleted before the server can write its file again.</returns>
    static async Task<DirectoryInfo> PreventWriting(string folder)
    {
        // Creating a folder fails with an IOException while a file of that name exists, so this
        // tries again until the server has finished its write.
        while (true)
        {
            try { return Directory.CreateDirectory(Path.Combine(folder, "server.json.new")); }
            catch (IOException) { await Task.Yield(); } // The server is just writing there.
        }
    }

    /// <summary>
    /// The file is already locked when this returns. The release comes a second later in the
    /// background, and nobody waits for it.
    /// </summary>
    static void HoldForAMoment(string file)
    {
        var held = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None);
        _ = Task.Delay(1_000).ContinueWith(_ => held.Dispose(), TaskScheduler.Default);
    }

    /// <summary>
    /// Gives the bytes of a broken file. In "no letter" the byte 0xDF announces a second UTF-8
    /// byte, but a brace follows, so the text can't be decoded although its braces match. The other
    /// cases stay valid UTF-8.
    /// </summary>
    static byte[] Damage(string json, string damage)
    {
        if (damage == "cut") return Encoding.UTF8.GetBytes(json[..^100]);
        if (damage == "no letter") return [.. Encoding.UTF8.GetBytes(json[..^2]), 0xDF, .. "}}"u8];
        var state = JsonNode.Parse(json)!;
        var accounts = state["Accounts"]!.AsArray();
        // The copy is needed because a JsonNode can have only one parent. Other members go where
        // they belong: accounts and key to the root, the segment to the account's "Daily", the
        // bans to the account.
        if (damage == "two equal ids") accounts.Add(accounts[0]!.DeepClone());
        else if (damage.Contains("Accounts") || damage.Contains("Key")) Set(state, damage);
        else Set(damage.Contains("Segment") ? accounts[0]!["Daily"]! : accounts[0]!, damage);
        return Encoding.UTF8.GetBytes(state.ToJsonString());
    }

    static void Set(JsonNode node, string member)
    {
        // Puts braces around the member to parse it: "Segment":99 becomes {"Segment":99}. Values
        // are cloned because they still belong to the parsed object, and a JSON null stays null.
        foreach (var (name, value) in JsonNode.Parse($"{{{member}}}")!.AsObject().ToList()) node[name] = value?.DeepClone();
    }

    [Fact]
    public async Task An_older_save_file_gets_the_defaults_of_new_features()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = await Client.Enter(fixture.Server);
        var file = Path.Combine(fixture.Folder, "server.json");
        await fixture.Restart(() =>
        {
            var state = JsonNode.Parse(File.ReadAllText(file))!;
            var account = state["Accounts"]![0]!.AsObject();
            state.AsObject().Remove("TokenKey");
            // Only what identifies the account is left. The names are copied to a list first
            // because members can't be removed while they are being enumerated.
            foreach (var member in account.Select(member => member.Key).Except(["Id", "FirstName", "Identities"]).ToList()) account.Remove(member);
            account["Settings"] = new JsonArray(1, 1); // there were fewer of them
            File.WriteAllText(file, state.ToJsonString());
        });
        using var later = await Client.Enter(fixture.Server);
        // The same id shows that the account was kept, and the fixture's check for errors shows
        // that the server didn't complain about the file.
        Assert.Equal(client.Id, later.Id);
    }

    // Don't adapt released.json to changes of the code: the players' own files aren't adapted, either.
    [Fact]
    public async Task The_save_file_of_a_released_version_keeps_all_its_values()
    {
        var clock = new Clock(); // the day on which the file was written
        await using var fixture = await ServerFixture.Open(options => options with { Time = clock });
        string file = Path.Combine(fixture.Folder, "server.json");
        string released = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Host", "released.json"));
        await fixture.Restart(() => File.WriteAllText(file, released));
        fixture.Server.Do("chips 1001 777000");
        await fixture.Restart();
        // The expected values get the same change of chips as the server did. The comparison goes
        // one way only: new members in the written file are allowed, but a value that is lost,
        // changed or moved makes the test fail.
        var before = JsonNode.Parse(released)!;
        before["Accounts"]![0]!["Chips"] = 777_000;
        Assert.Empty(ValuesIn(before).Except(ValuesIn(JsonNode.Parse(File.ReadAllText(file)))));
        using var client = await Client.Enter(fixture.Server, "phone", clock);
        Assert.Equal(1001, client.Id);
    }

    /// <summary>
    /// Gives one line for each value, with its path: {"Accounts":[{"Id":1001}]} becomes
    /// "/Accounts/0/Id: 1001". Empty objects and arrays give no line, so their loss goes unnoticed.
    /// </summary>
    static IEnumerable<string> ValuesIn(JsonNode? node, string path = "") => node switch
    {
        JsonObject members => members.SelectMany(member => ValuesIn(member.Value, $"{path}/{member.Key}")),
        JsonArray items => items.SelectMany((item, index) => ValuesIn(item, $"{path}/{index}")),
        _ => [$"{path}: {node?.ToJsonString()}"]
    };

    [Fact]
    public async Task A_data_folder_can_be_used_by_one_server_only()
    {
        await using var fixture = await ServerFixture.Open();
        await Assert.ThrowsAsync<IOException>(() => LocalServer.Start(new() { DataFolder = fixture.Folder }));
        // The refused second server must not have harmed the first, and stopping the first must
        // free the folder for its successor.
        await fixture.Restart();
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(fixture.Folder, "server.json")));
    }

    [Fact]
    public async Task The_save_file_contains_no_login_secrets()
    {
        await using var fixture = await ServerFixture.Open(options => options with { Key = "0123456789abcdef0123456789abcdef" });
        using var client = await Client.Enter(fixture.Server, "my-own-device");
        await fixture.Restart();
        var kept = await File.ReadAllTextAsync(Path.Combine(fixture.Folder, "server.json"));
        // Proves that the account really was saved. Without this, an empty file would pass the
        // checks below.
        Assert.Contains("Guest1001", kept);
        foreach (var secret in new[] { "my-own-device", client.Secret, fixture.Server.SigningKey }) Assert.DoesNotContain(secret, kept);
    }
}
