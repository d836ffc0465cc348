/*
 * Tests NetStatus, which checks the network periodically and raises events when something changes.
 * Most tests use the status built in the constructor: it asks a function that returns the
 * reachability field, its events are noted in heard, and frames moves the clock. Two tests use a
 * real EngineWebClient instead, whose answers come from outside the clock, so they poll with Wait.
 */
using System.Net;
using System.Net.Sockets;
using Quellin.Halvex.Core.Tests;

namespace Quellin.Halvex.Web.Tests;

using Quellin.Halvex.Core;

public sealed class NetStatusTests : IDisposable
{
    readonly Frames frames = new();
    readonly NetSettings settings = new();
    readonly EngineThreadDispatcher main = new();
    readonly List<string> heard = [];
    readonly ReachabilityNetStatus status;
    NetworkReachability reachability;
    int checks;

    public NetStatusTests()
    {
        // The function is asked anew at each check, so a test changes the network by setting the
        // field.
        status = new(() =>
        {
            checks++;
            return reachability;
        }, settings, main);
        status.ConnectionUpdated += (_, _) => heard.Add("updated");
        status.FirstCheckPerformed += (_, _) => heard.Add("first");
        status.WentOnline += (_, _) => heard.Add("online");
        status.WentOffline += (_, _) => heard.Add("offline");
        status.StatusChanged += (_, _) => heard.Add("changed");
        status.LostReachability += (_, _) => heard.Add("lost");
        status.GainedLocalAreaNet += (_, _) => heard.Add("local");
        status.GainedCarrierDataNet += (_, _) => heard.Add("carrier");
    }

    public void Dispose() => frames.Dispose();

    [Fact]
    public void Each_network_check_reports_what_has_changed()
    {
        reachability = NetworkReachability.ReachableViaLocalAreaNetwork;
        status.StartPeriodicCheck();
        Assert.Equal(["updated", "first", "online", "changed", "local"], Heard());
        // The interval is just under this step, so each Pass(10.1) brings one check.
        frames.Pass(10.1);
        Assert.Equal(["updated"], Heard());
        reachability = NetworkReachability.ReachableViaCarrierDataNetwork;
        frames.Pass(10.1);
        // Going from one network to another is no change of being online, so neither "online" nor
        // "changed" is raised.
        Assert.Equal(["updated", "carrier"], Heard());
        reachability = NetworkReachability.NotReachable;
        frames.Pass(10.1);
        Assert.Equal(["updated", "offline", "changed", "lost"], Heard());
    }

    [Fact]
    public void Checks_that_stop_and_start_again_do_not_double()
    {
        status.StartPeriodicCheck();
        status.StartPeriodicCheck();
        status.StopPeriodicCheck();
        status.StartPeriodicCheck();
        // Starting makes a check at once, but the second start finds the checks running and adds
        // none: three starts, two checks. One more after the interval shows that a single loop is
        // left.
        Assert.Equal(2, checks);
        frames.Pass(10.1);
        Assert.Equal(3, checks);
        status.StopPeriodicCheck();
        frames.Pass(10.1);
        Assert.Equal(3, checks);
    }

    [Fact]
    public void Waiting_for_the_network_ends_once_with_the_result()
    {
        var wait = status.WaitUntilOnline();
        status.RunWhenOnline(online => heard.Add($"in time: {online}"), 2);
        status.RunWhenOnline(online => heard.Add($"later: {online}"), 9);
        frames.Pass(2.1);
        Assert.Equal(["in time: False"], Heard());
        status.IsOnline = true;
        // Setting IsOnline raises events too, so the callback is only one of the entries.
        Assert.Contains("later: True", Heard());
        // Both waits have to be complete by now, as Result would block this thread, which also
        // moves the clock.
        Assert.True(wait.Result && status.WaitForFirstCheck().Result);
        // This passes the limit of 9 for the second callback, which must not run again with False.
        frames.Pass(9);
        Assert.Empty(heard);
    }

    [Fact]
    public void The_network_lags_while_a_request_takes_half_its_time()
    {
        status.NotifyRequestStarted(15);
        frames.Pass(7);
        // Half of 15 is 7.5. The longer request started at 7 must not move that limit, so the lag
        // begins half a second later.
        status.NotifyRequestStarted(99);
        Assert.False(status.IsLagging);
        frames.Pass(0.5);
        Assert.True(status.IsLagging);
        status.NotifyRequestSuccess();
        // One success proves that the network is there but does not end the lag. The next request
        // that succeeds in time does.
        Assert.True(status.IsLagging && status.IsOnline);
        status.NotifyRequestStarted(15);
        status.NotifyRequestSuccess();
        Assert.False(status.IsLagging);
    }

    [Fact]
    public void A_disposed_network_status_is_offline()
    {
        status.IsOnline = true;
        status.StartPeriodicCheck();
        status.Dispose();
        status.Dispose();
        frames.Pass(10.1);
        Assert.Equal(1, checks);
        // After Dispose a wait ends at once with False and does not hang.
        Assert.False(status.IsOnline || status.WaitUntilOnline().Result);
    }

    [Fact]
    public void The_package_checks_the_network_itself_by_default()
    {
        // Port 0 lets the system choose a free port, which is then handed to the settings.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        (settings.ActiveCheckUrl, settings.ActiveCheckPort) = ("localhost", ((IPEndPoint)server.LocalEndpoint).Port);
        using var client = new EngineWebClient(settings, main);
        using var package = new NetPackage(client, main, settings);
        package.NetStatus.StartPeriodicCheck();
        Wait(() => package.NetStatus.IsOnline);
        // Names under .invalid never resolve, so the next check has to fail.
        settings.ActiveCheckUrl = "no-such-host.invalid";
        frames.Pass(10.1);
        Wait(() => !package.NetStatus.IsOnline);
        package.NetStatus.StopPeriodicCheck();

        // Nothing is expected to listen on port 1. The periodic check is stopped before, so only
        // this failed request can turn the status offline.
        var refused = client.CreateRequest(WebMethod.Get, "http://127.0.0.1:1/", null)!;
        package.NetStatus.IsOnline = true;
        var sending = refused.Send();
        Wait(() => sending.IsCompleted);
        Assert.False(package.NetStatus.IsOnline);
    }

    [Fact]
    public void A_check_that_fails_is_logged_and_the_next_one_follows()
    {
        settings.ActiveCheckUrl = "localhost";
        // Ports end at 65535, so each check fails with an error. A second log line after the
        // interval shows that the loop survives it.
        settings.ActiveCheckPort = 70_000;
        using var client = new EngineWebClient(settings, main);
        using var active = new NetStatus(client, main, settings);
        active.StartPeriodicCheck();
        Wait(() => frames.Log.Count == 1);
        frames.Pass(10.1);
        Wait(() => frames.Log.Count == 2);
        Assert.All(frames.Log, line => Assert.Equal("Info Error during active check, ignoring.", line));
    }

    /// <summary>
    /// Empties the list after copying it, so each assertion sees only the events since the last
    /// one.
    /// </summary>
    string[] Heard()
    {
        string[] all = [.. heard];
        heard.Clear();
        return all;
    }

    /// <summary>
    /// Passing zero time lets waiting work run on this thread without bringing the next periodic
    /// check closer. After a minute of real time the test fails.
    /// </summary>
    void Wait(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        frames.Pass(0);
        return condition();
    }, TimeSpan.FromSeconds(60)));
}
