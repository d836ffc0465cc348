/*
 * Follows a login from the start of the server to the player's account, including its failures,
 * its cancellation and the traces it leaves in logs and preferences. Most tests join a test world
 * without signing in, so that they can order a fault before StartLoginSignal is dispatched, and
 * then use SignIn or FailToSignIn to wait for the result. Two tests need no world: they give
 * GameServer a start function of their own, which decides when an address is found.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.RegularExpressions;

namespace Quellin.Game.Tests;

public class SignInTests
{
    [Fact]
    public async Task A_guest_keeps_the_account_at_the_next_start()
    {
        await using var world = await World.Open();
        var game = world.Join();
        await game.SignIn();
        string? uid = game.Get<UserModel>().user.uid;
        Assert.Equal("Guest1001", game.Get<UserModel>().user.fullName);

        game.Get<Preferences>().Save();
        // The file is damaged after Save, which would otherwise write it anew, and before Restart,
        // which has to cope with it. The account must therefore be found without the preferences.
        game.Get<DataFolder>().Write("preferences.json", "{"u8.ToArray()); // even if his preferences are damaged
        game.Restart();
        await game.SignIn();
        Assert.Equal(uid, game.Get<UserModel>().user.uid);
    }

    [Theory]
    [InlineData("http login fail 500", "500")]
    [InlineData("http login garbage", "<html>")]
    [InlineData("http login none", "Request timeout.")]
    [InlineData("login 1001 update", "store_url")]
    [InlineData("login 1001 banned suspend 3", "Gdpr failed.")]
    [InlineData("login 1001 legal", "Mandatory legal policy update.")]
    public async Task A_failed_login_shows_the_reason_and_can_be_repeated(string fault, string why)
    {
        await using var world = await World.Open();
        var game = world.Join();
        game.AllowErrors();
        // This login creates account 1001, which the commands with "login 1001" refer to.
        await game.SignIn();
        game.Restart();
        game.Server.Do(fault);
        Assert.Contains(why, await game.FailToSignIn());
        // Works in both directions: a ban must be stored, and any other failure must not look like
        // one. The successful login below then has to clear it.
        Assert.Equal(fault.Contains("banned"), game.Get<HalvexModel>().BannedType == "suspend");
        await game.SignIn();
        Assert.Equal("", game.Get<HalvexModel>().BannedType);
    }

    [Fact]
    public void A_server_that_cannot_start_says_why_in_the_window()
    {
        const string why = "Another server is using the folder.";
        using var game = new OfflineGame(new GameServer(_ => Task.FromException<ServerAddress>(new IOException(why))));
        // The offline game gets its login screen by hand, as the label with the reason needs a
        // place to appear.
        game.Get<Layers>().Scenes.Add(new IntroScreen(hasFacebook: false));
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Guest_Login);
        game.Run(1);
        Assert.Contains(why, game.All<Label>().Select(label => label.Text));
    }

    [Fact]
    public async Task A_server_that_has_ended_is_looked_for_at_the_next_login()
    {
        int starts = 0;
        // The first two calls give server1 and server2, the third fails. Start and the first Reach
        // use up two of them, so the address is server2; the second Reach throws, and server2
        // stays in HttpBase beside the fault.
        var server = new GameServer(_ => ++starts <= 2
            ? Task.FromResult(new ServerAddress(new($"http://server{starts}"), ""))
            : Task.FromException<ServerAddress>(new IOException("The port is taken.")));
        server.Start(ServerType.Production);
        await server.Reach();
        Assert.Equal(("server2", null), (server.HttpBase.Host, server.StartFault));
        await Assert.ThrowsAsync<IOException>(server.Reach);
        Assert.Equal(("server2", "The port is taken."), (server.HttpBase.Host, server.StartFault)); // what still runs may ask for the address
    }

    [Fact]
    public async Task New_terms_are_accepted_with_the_next_login()
    {
        await using var world = await World.Open();
        var game = world.Join();
        var settings = LoginSettings.Guest_Login;
        settings.AcceptLegal = true;
        await game.SignIn(settings);
        await game.SignIn(settings);
        string log = "";
        await game.Until(() => (log = game.Get<IKeltraLogger>().ReadLogs()).Contains("action=login&")); // another thread writes it
        // The two searches don't overlap, since "action=" is followed by "accept" in one and by
        // "login" in the other. The same settings are used twice, but the terms are accepted only
        // once.
        Assert.Equal((1, 1), (Count("action=accept_tos_pp,login&"), Count("action=login&")));

        // Split returns one piece more than there are matches: three pieces mean two.
        int Count(string words) => log.Split(words).Length - 1;
    }

    [Fact]
    public async Task An_unreachable_server_is_tried_last_from_then_on()
    {
        await using var world = await World.Open();
        var game = world.Join();
        game.AllowErrors();
        var servers = new ServerModel();
        // Port 0 lets the system choose a free port. It is closed again at once, so that a
        // connection to it is refused.
        using var closed = new TcpListener(IPAddress.Loopback, 0);
        closed.Start();
        int dead = ((IPEndPoint)closed.LocalEndpoint).Port;
        closed.Stop();

        await game.SignIn();
        var model = game.Get<ServerModel>();
        // Two hosts and three ports would make six pairs, but the empty host and the repeated port
        // add no entry, so two are left. The secret is kept because the next login still needs it.
        model.CreateServerList(new() { Hosts = ["127.0.0.1", ""], Ports = [dead, dead, game.Server.GamePort], Secret = model.Secret });
        game.Server.Do("drop 1001");
        // The player may still count as logged in just after the drop. The order of the list shows
        // that the new connection has really been made.
        await game.Until(() => model.ServerList[0].port == game.Server.GamePort && game.Get<UserModel>().IsUserLoggedIn);
        Assert.Equal([game.Server.GamePort, dead], model.ServerList.Select(server => server.port));
    }

    [Fact]
    public async Task Logging_out_during_a_login_cancels_it()
    {
        await using var world = await World.Open();
        var game = world.Join();
        string? failure = null;
        game.Get<LoginFailedSignal>().Add((_, error) => failure = error);
        // The delay opens a gap in which the client is connected but its login is unanswered. The
        // logout has to fall into it.
        game.Server.Do("delay 1000");
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Guest_Login);
        await game.Until(() => game.Get<INetworkService>().IsConnected);
        game.Get<UserLogoutSignal>().Dispatch(true);
        // Long enough for the late answer, which must neither sign the player in nor be reported
        // as a failure.
        await game.Run(40);
        Assert.Equal((null, false), (failure, game.Get<UserModel>().IsUserLoggedIn));
    }

    [Fact]
    public async Task Logs_and_preferences_contain_no_secrets()
    {
        await using var world = await World.Open();
        var game = world.Join();
        await game.SignIn();
        // The pin must exist before the secrets are collected, or there would be nothing to look
        // for.
        game.Get<HalvexPinRequestSignal>().Dispatch();
        await game.Until(() => game.Get<HalvexModel>().Pin != "");
        var halvex = game.Get<HalvexModel>();
        // The order matters: the first two are looked for in the log only, the rest from index 2
        // on in the preferences as well.
        string?[] secrets =
        [
            game.Get<BuildInfo>().DeviceUID, game.Get<NotificationFacade>().RequestPushToken(), game.Get<ServerModel>().Secret, halvex.Token,
            halvex.Pin, halvex.ExternalIp, game.Server.SigningKey,
        ];
        string log = "";
        await game.Until(() => (log = game.Get<IKeltraLogger>().ReadLogs()).Contains("\"pin\":\"***\""));
        Assert.Contains("action=login", log);
        // A secret counts only if no hex digit touches it: the pin 1234 is found in "pin=1234" but
        // not in "a1234f".
        Assert.All(secrets, secret => AssertHides(log, secret!));
        Assert.DoesNotMatch("[0-9a-f]{32}", log); // signatures

        game.Get<Preferences>().Save();
        string kept = Encoding.UTF8.GetString(game.Get<DataFolder>().Read("preferences.json")!);
        Assert.All(secrets[2..], secret => AssertHides(kept, secret!));
    }

    // Random ids may contain the four digits of the pin.
    static void AssertHides(string text, string secret) =>
        Assert.DoesNotMatch($"(?<![0-9a-f]){Regex.Escape(secret)}(?![0-9a-f])", text);
}
