/*
 * Checks when a session starts, continues and ends, and which facts are reported again at a later
 * login. TrackedProgram stands for the running game: Sleep is a pause, Quit an orderly end, and
 * Start without Quit a restart after a crash. What the sessions remember lives in Preferences and
 * so outlasts a Start. A Take lets about 6 seconds pass, which is why lengths such as 6 and 906
 * appear.
 */
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Analytics.Tests;

public sealed class SessionTests : IDisposable
{
    const string Warm = "7: count session 1 started/warm_start", Cold = "7: count session 1 started/cold_start";

    readonly TrackedProgram program = new();

    public void Dispose() => program.Dispose();

    [Fact]
    public void A_long_pause_ends_the_session_and_a_short_one_does_not()
    {
        program.SignIn(7);
        program.Take();
        // With the 6 seconds of the Take above this makes the 60 reported below.
        program.Pass(54);
        program.Sleep(TimeSpan.FromMinutes(14));
        Assert.Equal(["7: count session 60 backgrounded/background", "7: count session 840 foregrounded/warm_start"], program.Take("count"));
        program.Sleep(TimeSpan.FromMinutes(16));
        // The session ends at the beginning of the long pause: 60 + 840 + 6 = 906. The short pause
        // counts towards it, the last 960 seconds do not.
        Assert.Equal([
            "7: count session 6 backgrounded/background", "7: count session 960 foregrounded/warm_start",
            "7: count session 906 ended/background", Warm, "7: session  online"], program.Take("session"));
    }

    [Theory]
    [InlineData(10)]
    [InlineData(20, "7: count session 60 ended/background", Cold, "7: session  online")]
    public void A_session_continues_after_a_crash_if_the_game_restarts_soon(int minutes, params string[] reported)
    {
        program.SignIn(7);
        program.Take();
        // Frames are drawn all along so that the session can note its progress, as a crash leaves
        // no chance to do it at the end.
        for (int i = 0; i < 60; i++)
        {
            program.Pass(1);
            program.Draw(16);
        }
        program.Pass(minutes * 60);
        // After 10 minutes the old session simply goes on and nothing is reported. After 20 it is
        // closed with the 60 seconds last noted, without the time in between.
        program.Start();
        program.SignIn(7);
        Assert.Equal(reported, program.Take("session", reported.Length));
    }

    [Fact]
    public void Each_player_who_signs_in_gets_a_new_session()
    {
        program.SignIn(7);
        program.Take();
        program.Sleep(TimeSpan.FromHours(1));
        program.Take();
        program.SignIn(8);
        // The hour of sleep is not part of the first session, which ends after 6 seconds.
        Assert.Equal(["7: count session 6 ended/cold_close", "8: count session 1 started/warm_start", "7: session  online"],
            program.Take("session"));
        program.Quit();
        program.Start();
        program.SignIn(9);
        string[] reported = program.Take("session", least: 3);
        // Sorted, because the lines of three players need not arrive in a fixed order.
        Assert.Equal(["8: count session 6 ended/cold_close", "8: session 1714568412 online", "9: count session 1 started/cold_start"], reported.Order());
    }

    [Fact]
    public void The_adapter_sends_before_a_pause_and_leaves_out_unknown_values()
    {
        program.Start(withAdapter: true);
        program.SignIn(7);
        Assert.Contains("7: visit", program.Take());
        program.Sleep(TimeSpan.FromHours(1));
        program.Pass(0.1);
        // Read from Arrived a moment after the pause, without a Take that would give the lines
        // more time.
        Assert.Contains("7: count session 6 backgrounded/background", program.Arrived);
        Assert.Contains("7: session  online", program.Take());
    }

    [Fact]
    public void An_installation_is_reported_once()
    {
        program.SignIn(7);
        Assert.Equal(["7: install HalvexStudio"], program.Take("install"));
        program.Quit();
        // Neither a restart nor another player makes it a new installation.
        program.Start();
        program.SignIn(7);
        Assert.Equal([Cold], program.Take("started"));
        program.SignIn(8);
        Assert.Empty(program.Take("install"));
    }

    [Theory]
    [InlineData(6)]
    [InlineData(8, "count notification", "demographic", "language")]
    public void Facts_reported_in_the_last_week_are_not_repeated_at_login(int days, params string[] repeated)
    {
        program.SignIn(7);
        program.Sleep(TimeSpan.FromDays(days));
        program.Take();
        program.Service.OnUserAuthenticated(Snid.HalvexStudio, force: false);
        string[] calls = program.Take();
        string[] facts = ["count notification", "count sku", "demographic", "language"];
        // Filtering the fixed list gives a stable order. After 8 days three of the four facts are
        // repeated; "count sku" is not.
        Assert.Equal(repeated, facts.Where(fact => calls.Any(call => call.StartsWith($"7: {fact}", StringComparison.Ordinal))));
    }

    [Theory]
    [InlineData("previous_start_utc_timestamp", 0)]
    [InlineData("previous_start_utc_timestamp", 2_000_000_000)]
    [InlineData("previous_start_utc_timestamp", "soon")]
    [InlineData("previous_end_utc_timestamp", 2_000_000_000)]
    [InlineData("previous_session_credentials", "7")]
    [InlineData("previous_session_credentials", "||")]
    [InlineData("previous_session_id", 5)]
    public void Damaged_stored_values_only_begin_a_new_session(string name, object value)
    {
        program.SignIn(7);
        string key = $"Halvex_Metrics_Analytics_{name}_5";
        // Stored with the type of the test value, so a number can lie where text is expected and
        // the other way round.
        if (value is int number) program.Preferences.SetInt(key, number);
        else program.Preferences.SetString(key, (string)value);
        program.Start();
        program.SignIn(7);
        program.Take();
        program.Sleep(TimeSpan.FromHours(1));
        // The login above must get past the damaged value, and a long pause must then still begin
        // a new session as usual.
        Assert.Contains(Warm, program.Take("session"));
    }
}
