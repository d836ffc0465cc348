/*
 * Checks the server's HTTP calls: their answers, the refusal of damaged forms, device ids, the
 * link between a device and a Facebook account, and commands that disturb a call on purpose. Each
 * test opens its own server, so account numbers start at 1001 and the tests can name them.
 * Client.Call signs a query and parses the JSON answer. Where the status or the raw text matters,
 * a test signs the address with Client.Sign and sends it through an HttpClient of its own.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Text.Json.Nodes;

namespace Quellin.Server.Tests;

public class CallTests
{
    /// <summary>
    /// The answers are compared as text, so the order of the fields counts as well as their values.
    /// A new account already has two messages.
    /// </summary>
    [Theory]
    [InlineData("action=accept_tos", "{}")]
    [InlineData("action=close_rate_popup", """{"close_rate_popup":true}""")]
    [InlineData("action=adjust_install&adid=7", """{"adjust_install":true}""")]
    [InlineData("data=message_box_count", """{"message_box_count":2}""")]
    [InlineData("data=installed_friends:1000,not_installed_friends:1000", """{"installed_friends":[],"not_installed_friends":[]}""")]
    public async Task Every_call_gets_its_answer(string query, string answer)
    {
        await using var fixture = await ServerFixture.Open();
        using var client = new Client(fixture.Server, "phone");
        await client.SignIn();
        Assert.Equal(answer, (await client.Call(query)).ToJsonString());
    }

    /// <summary>
    /// An encoded zero character, too many fields, a part that breaks off before the closing
    /// boundary, a missing boundary and the charset UTF-7.
    /// </summary>
    [Theory]
    [InlineData("application/x-www-form-urlencoded", "a=%00")]
    [InlineData("application/x-www-form-urlencoded", "too many fields")]
    [InlineData("multipart/form-data; boundary=x", "--x\r\nContent-Disposition: form-data; name=\"a\"\r\n\r\ncut")]
    [InlineData("multipart/form-data", "no boundary")]
    [InlineData("application/x-www-form-urlencoded; charset=utf-7", "a=1")]
    public async Task A_damaged_form_is_refused_without_an_error(string type, string form)
    {
        await using var fixture = await ServerFixture.Open();
        using var client = new Client(fixture.Server, "phone");
        await client.SignIn();
        using var http = new HttpClient();
        // The words stand for 1,025 empty fields, f0=&f1=& and so on, which would be too long for
        // an attribute.
        string fields = form == "too many fields" ? string.Concat(Enumerable.Range(0, 1_025).Select(i => $"f{i}=&")) : form;
        using var body = new StringContent(fields);
        // StringContent sets a content type of its own, which is replaced here by the one under
        // test.
        body.Headers.ContentType = MediaTypeHeaderValue.Parse(type);
        // The address is properly signed for an existing account, so the form is the only reason
        // to refuse the call.
        var answer = await http.PostAsync(client.Sign("data=message_box_count"), body);
        Assert.Equal(HttpStatusCode.BadRequest, answer.StatusCode);
    }

    [Fact]
    public async Task Every_device_gets_an_id_of_its_own()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = new Client(fixture.Server, "");
        using var http = new HttpClient();
        // The same signed address is used twice, so the difference between the ids must come from
        // the server. The client's device name is empty, as for a device that has no id yet.
        var question = client.Sign("action=get_device_id", path: "non_user_api");
        var ids = new[] { await http.GetStringAsync(question), await http.GetStringAsync(question) };
        Assert.All(ids, id => Assert.True(Guid.TryParse((string)JsonNode.Parse(id)!["get_device_id"]!, out _)));
        Assert.NotEqual(ids[0], ids[1]);
    }

    [Fact]
    public async Task A_guest_account_that_was_moved_to_Facebook_is_found_only_there()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = new Client(fixture.Server, "phone");
        await client.SignIn();
        // The first parameter names the Facebook account to link to the current one, the second
        // signs in with it.
        const string link = "link_facebook_access_token=token", byToken = "facebook_access_token=token&action=login";
        Assert.True((bool)(await client.Call($"action=check_facebook_account&{link}"))["check_facebook_account"]!["link_available"]!);
        Assert.True((bool)(await client.Call($"action=link_facebook_account&{link}"))["link_facebook_account"]!);
        // The link already exists, so a second attempt fails, and the check below offers a login
        // instead.
        Assert.False((bool)(await client.Call($"action=link_facebook_account&{link}"))["link_facebook_account"]!);
        Assert.True((bool)(await client.Call($"action=check_facebook_account&{link}"))["check_facebook_account"]!["login_available"]!);
        Assert.Equal("1001", await Uid(client, "action=login")); // until he has arrived there
        Assert.Equal("1001", await Uid(client, byToken));
        // Separates the token from account 1001. The next login with it creates 1002, and the
        // device still leads to 1001.
        await client.Call("action=reset_merged_accounts&facebook_access_token=token");
        Assert.Equal("1002", await Uid(client, byToken));
        Assert.Equal("1001", await Uid(client, "action=login"));

        await client.Call($"action=link_facebook_account&link_facebook_access_token=other");
        Assert.Equal("1001", await Uid(client, "facebook_access_token=other&action=login"));
        // The login with the other token completed the move, so the device no longer finds 1001
        // and gets a new account. Without that login it would still find 1001, as above.
        Assert.Equal("1003", await Uid(client, "action=login"));
    }

    [Fact]
    public async Task A_second_Facebook_player_on_a_computer_gets_a_separate_account()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = new Client(fixture.Server, "phone");
        await client.SignIn();
        const string link = "link_facebook_access_token";
        await client.Call($"action=link_facebook_account&{link}=one");
        var second = (await client.Call($"action=check_facebook_account&{link}=two"))["check_facebook_account"]!;
        // The account of this device already belongs to the first token, so the second can only be
        // used to sign in, which creates account 1002.
        Assert.Equal((false, true), ((bool)second["link_available"]!, (bool)second["login_available"]!));
        Assert.False((bool)(await client.Call($"action=link_facebook_account&{link}=two"))["link_facebook_account"]!);
        Assert.Equal("1002", await Uid(client, "facebook_access_token=two&action=login"));
        Assert.Equal("1001", await Uid(client, "facebook_access_token=one&action=login"));
    }

    [Fact]
    public async Task Direction_marks_are_removed_from_Facebook_names()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = new Client(fixture.Server, "phone");
        // The escaped bytes are the UTF-8 form of U+202E, which reverses the direction of text.
        // The name is the part of the token before the colon.
        var answer = await client.Call("action=login&facebook_access_token=Ro%E2%80%AEbin:secret");
        Assert.Equal("Robin", (string)answer["login"]!["user"]!["first_name"]!);
    }

    [Fact]
    public async Task Test_commands_affect_only_the_next_call()
    {
        await using var fixture = await ServerFixture.Open();
        using var client = new Client(fixture.Server, "phone");
        await client.SignIn();
        using var http = new HttpClient();
        // The outcome is the status code, a space and the body; the 503 answer has an empty body,
        // hence the space at its end.
        foreach (var (command, outcome) in new[]
        {
            ("http login fail 503", "503 "),
            ("http login garbage", "200 <html>This is no JSON."),
            ("login 1001 update", """200 {"update":{"version":9,"store_url":"https://example.org/"}}"""),
        })
        {
            fixture.Server.Do(command);
            var answer = await http.GetAsync(client.Sign("action=login"));
            Assert.Equal(outcome, $"{(int)answer.StatusCode} {await answer.Content.ReadAsStringAsync()}");
            // The command is used up by the call before, so this login works and finds the same
            // account.
            Assert.Equal("1001", await Uid(client, "action=login"));
        }
        fixture.Server.Do("http tos_pp none");
        using var end = new CancellationTokenSource();
        // Not awaited, since no answer will come. The loop below waits until the server holds the
        // call; if it were cancelled sooner, the command might still be pending and catch the last
        // call instead.
        var unanswered = http.GetAsync($"{fixture.Server.HttpBase}tos_pp", end.Token);
        while (fixture.Server.HeldCalls == 0) await Task.Delay(1);
        await end.CancelAsync();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => unanswered);
        Assert.Equal(HttpStatusCode.OK, (await http.GetAsync($"{fixture.Server.HttpBase}tos_pp")).StatusCode);
    }

    /// <summary>
    /// Signs in with the given query and returns the id of the account it leads to, which may be
    /// created by this very call.
    /// </summary>
    static async Task<string> Uid(Client client, string query) => (string)(await client.Call(query))["login"]!["user"]!["uid"]!;
}
