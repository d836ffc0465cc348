/*
 * Posts feedback forms over signed HTTP calls and compares the server's answer with the files that
 * it leaves under Box. xUnit makes a new instance for each test case, so InitializeAsync gives
 * each one a fresh server, folder and clock. Send fills in a valid form and returns whether it was
 * accepted.
 */
using System.Text.Json.Nodes;

namespace Quellin.Server.Tests;

public sealed class FeedbackTests : IAsyncLifetime
{
    const int Kibi = 1024, Mebi = 1024 * Kibi;

    readonly Clock clock = new();
    ServerFixture fixture = null!;
    Client client = null!;

    string Box => Path.Combine(fixture.Folder, "feedback");

    public async ValueTask InitializeAsync()
    {
        fixture = await ServerFixture.Open(options => options with { Time = clock });
        // Sign puts the client's time into the address, so client and server must share the clock.
        client = new(fixture.Server, "phone", clock);
        await client.SignIn();
    }

    public ValueTask DisposeAsync()
    {
        client.Dispose();
        return fixture.DisposeAsync();
    }

    [Fact]
    public async Task Each_feedback_message_gets_its_own_folder()
    {
        // The form tries to name another user, to climb out of the folder and to add a line to the
        // message. The user expected below is still 1001, and the line break in the category has
        // become a space.
        Assert.True(await Send(("userid", "../../etc"), ("category", "../x\nuser: 7"), ("os", "/"), ("screenshot_data", Convert.ToBase64String([1, 2, 3]))));
        string folder = Assert.Single(Directory.GetDirectories(Box));
        string message = File.ReadAllText(Path.Combine(folder, "message.txt"));
        Assert.StartsWith("user: 1001\nemail: a@b.c\ncategory: ../x user: 7\n", message);
        Assert.EndsWith("\n\nIt broke.", message);
        Assert.Equal("the log", File.ReadAllText(Path.Combine(folder, "logs.txt")));
        Assert.Equal([1, 2, 3], File.ReadAllBytes(Path.Combine(folder, "screen.jpg")));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(Box));
    }

    /// <summary>
    /// The value is the letter a repeated. Four Mebi of them are valid Base64 for 3 MiB, so that
    /// case tests the size, while 5 letters cannot be Base64, whose length is a multiple of four.
    /// </summary>
    [Theory]
    [InlineData("email", 2), InlineData("email", 101)]
    [InlineData("message", 4), InlineData("message", 2001)]
    [InlineData("category", 201), InlineData("architecture", 201)]
    [InlineData("logs", 4 * Mebi + 1), InlineData("logs", 9 * Mebi)]
    [InlineData("screenshot_data", 4 * Mebi), InlineData("screenshot_data", 5)] // too large, and no Base64
    public async Task Invalid_feedback_is_refused(string field, int length)
    {
        Assert.False(await Send((field, new string('a', length))));
        Assert.False(Directory.Exists(Box));
        // The unchanged form passes, which shows that the altered field caused the refusal.
        Assert.True(await Send());
    }

    [Fact]
    public async Task Feedback_is_limited_to_five_a_day_and_twenty_in_all()
    {
        for (int day = 0; day < 5; day++)
        {
            for (int i = 1; i <= 6; i++) Assert.Equal(i <= 5, await Send(("message", $"Message {day}.{i}")));
            fixture.Server.Do("days 1");
        }
        var kept = Directory.GetDirectories(Box).Select(folder => File.ReadAllText(Path.Combine(folder, "message.txt")));
        // Days 1 to 4 bring 4 × 5 = 20 accepted messages. All of them must still be there, so the
        // room for them has to come from day 0.
        Assert.Equal(20, kept.Count(message => !message.Contains("Message 0.")));
    }

    [Fact]
    public async Task Feedback_that_cannot_be_saved_does_not_count_towards_the_limit()
    {
        // A file in the place of the folder makes saving fail. Six failures are more than a day's
        // five, so the success after them shows that they were not counted.
        File.WriteAllText(Box, "");
        for (int i = 0; i < 6; i++) Assert.False(await Send());
        File.Delete(Box);
        Assert.True(await Send());
        Assert.Equal(6, fixture.Errors.Count);
        fixture.Errors.Clear();
    }

    /// <summary>
    /// Changes replace the defaults or add fields. True needs both a success status and a true
    /// send_feedback in the answer.
    /// </summary>
    async Task<bool> Send(params (string Field, string Value)[] changes)
    {
        var fields = new Dictionary<string, string> { ["email"] = "a@b.c", ["message"] = "It broke.", ["logs"] = "the log" };
        foreach (var (field, value) in changes) fields[field] = value;
        using var http = new HttpClient();
        using var form = new FormUrlEncodedContent(fields);
        try
        {
            using var answer = await http.PostAsync(new Uri(client.Sign("action=send_feedback")), form);
            return answer.IsSuccessStatusCode && (bool)JsonNode.Parse(await answer.Content.ReadAsStringAsync())!["send_feedback"]!;
        }
        catch (HttpRequestException) { return false; } // the server hangs up on what is much too long
    }
}
