/*
 * Drives the tracking client against a test server inside a ServiceWorld and compares what the
 * server got with what was logged. Calls made through world.Client.Track are sent in the
 * background, so the tests step the world with Until or Pass and then look at Delivered, Dropped
 * and Received. Calls made through TrackServiceJson return a result of their own, which Finish
 * waits for. StartClient stands for a restart of the game: the world and its list of received
 * calls stay, so a call that is lost or sent twice across clients shows up there.
 */
using System.Text.Json.Nodes;

namespace Quellin.Halvex.Services.Tests;

public sealed class TrackingTests
{
    [Fact]
    public async Task Each_kind_of_call_arrives_with_its_members()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        var calls = TrackCalls.Make();
        world.Client.Track.LogMulti(calls.Select(call => call.Call));
        // Sending runs in the background, so the received calls may be read only once all 30 are
        // counted as delivered.
        world.Until(() => world.Client.Delivered == 30);

        // The event name is the key, and ToDictionary throws on a duplicate, so TrackCalls.Make
        // may hold one call of each kind.
        var received = world.Server.ReadReceived().ToDictionary(call => (string)call.Call["htrackEvent"]!, call => call.Call);
        foreach (var (call, members) in calls)
        {
            var expected = JsonNode.Parse(members)!.AsObject();
            // A new member goes to the end of a JsonObject. The comparison is between texts, so
            // the order of the members counts too, and the event name has to arrive last.
            expected["htrackEvent"] = call.TrackType;
            Assert.Equal(expected.ToJsonString(), received[call.TrackType!].ToJsonString());
        }
        Assert.Equal(2, world.Frames.Log.Count(line => line.Contains("Service Call to track/logMulti completed"))); // important calls are sent separately
    }

    [Fact]
    public async Task Single_calls_contain_their_sender()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        var track = new TrackServiceJson(world.Client.Services.Client!);
        Assert.True(world.Finish(track.LogCount("x")).IsSuccessful);
        Assert.True(world.Finish(track.LogAssociate("a", "b")).IsSuccessful);
        Assert.True(world.Finish(track.LogAssociate("a", "b", overrideSnid: Snid.Facebook, hvid: new(1001))).IsSuccessful);
        Assert.True(world.Finish(track.LogMessage([], "c")).IsSuccessful);
        Assert.True(world.Finish(track.LogMessageClickSendKey("k")).IsSuccessful);
        Assert.True(world.Finish(track.SetDeferredTrack("key", [track.GetTrackCallFactory().LogLevel(3)])).IsSuccessful);
        // One expected ending for each call above, in the same order, because they are paired by
        // position. The third shows what the caller's arguments change: overrideSnid becomes 1 in
        // place of 48, and the hvid is written as the number 1001, where the session's own is the
        // text "1001".
        string[] senders =
        [
            """ "hvid":"1001","clientId":"3" """,
            """ "overrideSnid":"48","hvid":"1001","clientId":"3" """,
            """ "overrideSnid":"1","hvid":1001,"clientId":"3" """,
            """ "overrideSnid":"18","hvid":"1001","clientId":"3","fromPrimarySn":48,"fromPrimaryHvid":1001 """,
            """ "hvid":"1001","clientId":"3","targetPrimarySn":48,"targetPrimaryHvid":1001 """,
            """ "hvid":"1001","clientId":"3" """
        ];
        // Trim removes the blanks that the raw strings need around their quotes, and the added
        // brace closes the object, so these members must be the last ones. The calls below are
        // made after this read and need no entry in the list.
        Assert.All(senders.Zip(world.Server.ReadReceived()), pair => Assert.EndsWith($"{pair.First.Trim()}}}", pair.Second.Call.ToJsonString()));

        // From here on the calls are judged by the server's answer, not by what it received.
        Assert.Equal(32, world.Finish(track.BuildSendKey("c")).SendKey!.Length);
        Assert.Equal(32, world.Finish(track.InitDeferredTrack(1, 2)).BatchKey!.Length);
        Assert.Equal("local", world.Finish(track.GetSandboxAndAnalyticsFlow("2")).AnalyticsFlow);
        Assert.Equal([true], world.Finish(track.LogMultiCount([track.GetTrackCallFactory().LogCount("x")])).CallResults);
    }

    [Fact]
    public async Task The_log_contains_no_personal_data()
    {
        await using var world = await ServiceWorld.Open();
        var account = await world.SignIn("the-device");
        // The device name used for the login is logged as a value as well, so it could reach the
        // log by two ways.
        world.Client.Track.LogAssociate("Android_id", "the-device");
        world.Client.Track.LogDemographic(3, "a", "b", "", Gender.Unknown, "a@example.org", "en", "z", ip: "203.0.113.7");
        world.Until(() => world.Client.Delivered == 2);
        // A refused call takes the path for failures, which writes log lines of its own, so the
        // same data is sent once more under this answer.
        world.Server.Do("services 401");
        world.Client.Track.LogDemographic(3, "a", "b", "", Gender.Unknown, "a@example.org", "en", "z", ip: "203.0.113.7");
        world.Until(() => world.Client.Dropped.Count == 1);
        string log = string.Join('\n', world.Frames.Log);
        // These two checks show that detailed logging was on. Without them an empty log would pass
        // the search for secrets below.
        Assert.Contains("Trace", log);
        Assert.Contains("LogAssociate called.", log);
        Assert.All([account.Token!, "the-device", "203.0.113.7", "a@example.org"], secret => Assert.DoesNotContain(secret, log));
    }

    /// <summary>
    /// Each row holds the answer, whether the call succeeds, and the results or the error message.
    /// In the first row true and the text "true" count as true, while "x" counts as false. JSON of
    /// the wrong shape is an unexpected response, and text that cannot be read as a reply is a web
    /// request error.
    /// </summary>
    [Theory]
    [InlineData("[true,false,\"true\",\"x\"]", true, "True False True False")]
    [InlineData("[null]", false, "Unexpected response.")]
    [InlineData("{}", false, "Unexpected response.")]
    [InlineData("", false, "Web request error.")]
    [InlineData("<html>", false, "Web request error.")]
    [InlineData("99999999999999999999", false, "Web request error.")]
    [InlineData("nested", false, "Web request error.")]
    public async Task Each_answer_completes_the_call_once(string answer, bool isSuccessful, string said)
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        // Answers that begin with a bracket or brace become the data of a reply with status 200,
        // and others are sent as they are. "nested" is tested first, so its 10,000 open brackets
        // go out without that wrapping.
        string reply = answer == "nested" ? new('[', 10_000) : answer is ['[' or '{', ..] ? $$"""{"statusCode":200,"headers":{},"data":{{answer}}}""" : answer;
        world.Server.Do($"http logMulti says {reply}");
        // The list of calls is empty, so the four results of the first row can come only from the
        // answer.
        var result = world.Finish(new TrackServiceJson(world.Client.Services.Client!).LogMulti([]));
        Assert.Equal((isSuccessful, said), (result.IsSuccessful, result.IsSuccessful ? string.Join(' ', result.CallResults) : result.ErrorInfo!.Message));
    }

    [Fact]
    public async Task Calls_from_before_the_login_arrive_once_and_in_order_after_a_restart()
    {
        await using var world = await ServiceWorld.Open();
        string[] counters = [.. Enumerable.Range(0, 1500).Select(i => $"c{i}")];
        // The first client logs c0 to c1497 with nobody signed in. The last two counters are kept
        // for the two clients that follow, so the calls of three clients have to be joined in
        // order.
        foreach (string counter in counters[..^2]) world.Client.Track.LogCount(counter);
        world.Pass(120);
        // Waiting for a login must not use up the retries or the lifetime of a call.
        Assert.Empty(world.Client.Dropped);

        world.StartClient().Track.LogCount(counters[^2]);
        world.Pass(1);
        world.StartClient().Track.LogCount(counters[^1]);
        await world.SignIn();
        world.Until(() => world.Received.Count >= counters.Length);
        // The extra time gives a repeated call the chance to arrive, since Until stops as soon as
        // the count is reached.
        world.Pass(20);
        Assert.Equal(counters.Select(counter => $"1001 count {counter}"), world.Received);
        // Another restart shows that delivered calls are no longer stored: the count stays at
        // 1500.
        world.StartClient();
        await world.SignIn();
        world.Pass(20);
        Assert.Equal(counters.Length, world.Received.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Calls_from_before_the_login_belong_to_the_first_player_who_signs_in(bool withRestart)
    {
        await using var world = await ServiceWorld.Open();
        world.Client.Track.LogCount("early");
        await world.SignIn("a");
        // With a restart, the link between the early call and player "a" has to come from storage
        // and not from the memory of the first client.
        if (withRestart) world.StartClient();
        await world.SignIn("b");
        world.Until(() => world.Received.Count == 1);
        // 1001 is the first player to sign in. A call that was bound only when sent could arrive
        // as 1002.
        Assert.Equal(["1001 count early"], world.Received);
    }

    [Fact]
    public async Task The_same_call_can_be_logged_again_and_for_another_player()
    {
        await using var world = await ServiceWorld.Open();
        var call = new JsonTrackCallFactory().LogCount("again");
        await world.SignIn("a");
        // The same object stands twice in one list and must count as two calls, so calls may not
        // be told apart by reference or content.
        world.Client.Track.LogMulti([call, call]);
        world.Until(() => world.Client.Delivered == 2);
        await world.SignIn("b");
        world.Client.Track.LogMulti([call]);
        world.Until(() => world.Client.Delivered == 3);
        // The restart would send again whatever was still stored, so three entries at the end mean
        // that each delivery was also removed.
        world.StartClient();
        await world.SignIn("b");
        world.Pass(20);
        Assert.Equal(["1001 count again", "1001 count again", "1002 count again"], world.Received);
    }

    [Fact]
    public async Task Calls_that_could_not_be_sent_arrive_after_a_restart()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        world.Server.Do("services 503");
        world.Client.Track.LogLevel(3);
        world.Client.Track.LogCount("lost");
        world.Until(() => world.Client.Dropped.Count == 2);
        // Dropped means here that this client has stopped trying. The calls stay stored, and the
        // client started below delivers them.
        Assert.Equal([("count", TrackCallDroppedCause.MaxRetriesReached), ("level", TrackCallDroppedCause.MaxRetriesReached)], world.Client.Dropped);
        Assert.Equal(7, world.Frames.Log.Count(line => line.Contains("Service Call to track/logMulti completed")));

        world.Server.Do("services 0");
        world.Client.Track.LogCount("later");
        // The same client delivers only the new call after the server has recovered. The two it
        // gave up wait for the next client.
        world.Until(() => world.Client.Delivered == 1);
        world.StartClient();
        await world.SignIn();
        world.Until(() => world.Received.Count == 3);
        // Sorted, because the order of arrival is not part of this test.
        Assert.Equal(["1001 count later", "1001 count lost", "1001 level"], world.Received.Order());
    }

    [Fact]
    public async Task Calls_that_the_server_refuses_are_reported_and_not_repeated()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        world.Server.Do("services 401");
        world.Client.Track.LogCount("refused");
        world.Until(() => world.Client.Dropped.Count == 1);
        // A 401 ends the call for good, unlike the 503 in the test above: its cause is Canceled,
        // and the next client finds nothing to send.
        Assert.Equal([("count", TrackCallDroppedCause.Canceled)], world.Client.Dropped);
        Assert.Equal(0, world.Client.Delivered);
        world.Server.Do("services 0");
        world.StartClient();
        await world.SignIn();
        world.Pass(20);
        Assert.Empty(world.Received);
    }

    [Fact]
    public async Task Delayed_calls_still_belong_to_the_player_who_made_them()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn("a");
        // Only calls of player 1001 are answered with 503, so the call of the second player can
        // get through while the first one's is held up.
        world.Server.Do("services 503 1001");
        world.Client.IsOffline = true;
        world.Pass(11);
        // Logged offline as the first player and still unsent when the second signs in, so its
        // owner has to be kept with the call.
        world.Client.Track.LogLevel(1);
        var second = await world.SignIn("b");
        world.Client.Track.LogLevel(2);
        world.Client.IsOffline = false;
        world.Until(() => world.Client.Delivered == 1);
        Assert.Equal(["1002 level"], world.Received);
        // Trying to send the first player's call must leave the second player's session in place.
        Assert.Equal(second.Hvid, world.Client.Services.Client!.Session!.Hvid.Value);

        await world.RestartServer();
        world.Client.SignIn(second);
        // With the server restarted, the held call arrives under 1001 although the second player
        // is the one signed in.
        world.Until(() => world.Received.Count == 2);
        world.Pass(20);
        Assert.Equal(["1002 level", "1001 level"], world.Received);
    }
}
