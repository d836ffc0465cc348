/*
 * Breaks the connection at chosen moments and checks that the game reconnects, asks the player or
 * signs him out. The usual course is to sign in, attach listeners to signals, break the connection
 * with a server command and wait for the outcome. Of the commands, cut takes seconds, delay slows
 * the server, drop, reset and second name a player, and maintenance announces a server update.
 * Until waits for a state, whereas Run lets a span of time pass. Listeners for logins are attached
 * after signing in, so that the first login does not count.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public class ConnectionTests
{
    [Theory]
    [InlineData("drop 1001")]
    [InlineData("reset 1001")]
    [InlineData("cut 2")]
    public async Task The_game_reconnects_automatically(string loss)
    {
        await using var world = await World.Open();
        var game = world.Join();
        game.AllowErrors();
        await game.SignIn();
        int logins = 0;
        game.Get<LoginSuccessSignal>().Add((_, _) => logins++);
        game.Server.Do(loss);
        await game.Until(() => logins == 1);
        // A second login or a popup would come up during these five seconds.
        await game.Run(5);
        Assert.Equal((1, 0), (logins, game.Get<PopupManager>().PopupCount));
    }

    [Fact]
    public async Task Requests_made_during_a_reconnection_are_sent_after_the_login()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.AllowErrors();
        int failures = 0;
        game.Get<LoginFailedSignal>().Add((_, _) => failures++);
        game.Server.Do("cut 1");
        // The first attempt has failed, so the press below meets a game without a connection. Its
        // request has to wait for the next login, and the count of failures must stay at one.
        await game.Until(() => failures == 1);
        game.Press("Play now");
        await game.Until(() => game.Scene == QuellinScenes.GameScene);
        Assert.Equal(1, failures);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(3, true)]
    public async Task A_long_reconnection_shows_the_loading_overlay(int seconds, bool isSeen)
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.AllowErrors();
        bool wasSeen = false, isBack = false;
        game.Get<LoginSuccessSignal>().Add((_, _) => isBack = true);
        game.Server.Do($"cut {seconds}");
        await game.Until(() =>
        {
            // Until calls this repeatedly, so the condition also samples the screen. It has to
            // look before it returns, because the coin may be gone once the login is back.
            wasSeen |= game.Find<TurningCoin>() != null;
            return isBack;
        });
        await game.Run(1);
        Assert.Equal((isSeen, null), (wasSeen, game.Find<TurningCoin>()));
    }

    [Fact]
    public async Task A_login_that_loses_its_connection_can_be_repeated()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        game.AllowErrors();
        game.Get<UserLogoutSignal>().Dispatch(true);
        await game.Until(() => game.Offers("Play as guest"));
        // The delay leaves a gap between connecting and the answer to the login, and the cut must
        // fall into that gap.
        game.Server.Do("delay 500");
        game.Press("Play as guest");
        await game.Until(() => game.Get<INetworkService>().IsConnected);
        await game.Run(0.2); // the server may accept the connection a little later, and can cut it only then
        game.Server.Do("cut 0");
        await game.Click("Reconnect");
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
        Assert.Equal("", game.Popup);
    }

    [Fact]
    public async Task Reconnect_works_when_the_connection_breaks_again_on_the_way_back_to_the_table()
    {
        await using var table = await PlayedTable.Join();
        var game = table.Game;
        game.AllowErrors();
        await game.Until(() => table.Model.isGameInProgress);
        game.Server.Do("cut 20");
        await game.Until(() => game.Shows("Reconnect"));
        // Outlasts the cut of 20 seconds, so that the next Reconnect gets a connection which can
        // break again.
        await game.Run(20);
        game.Server.Do("delay 500");
        game.Press("Reconnect");
        await game.Until(() => game.Get<INetworkService>().IsConnected);
        await game.Run(0.2); // as above
        game.Server.Do("cut 0");
        await game.Click("Reconnect");
        // The scene may be unchanged from before the loss, so the connection and the empty popup
        // are needed too.
        await game.Until(() => game.Scene == QuellinScenes.GameScene && game.Get<INetworkService>().IsConnected && game.Popup == "");
    }

    [Theory]
    [InlineData("second 1001")]
    [InlineData("maintenance 0")]
    public async Task The_popup_about_a_lost_connection_is_shown_before_others(string loss)
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        // This popup is open first. Reconnect must still be within reach, and Continue must be
        // offered once the connection is back.
        new MessagePopup("Result", "This needs the server.", "Continue") { Stays = true }.Show(game.Get<PopupManager>());
        game.Server.Do(loss);
        await game.Click("Reconnect");
        await game.Until(() => game.Get<INetworkService>().IsConnected && game.Offers("Continue"));
    }

    [Fact]
    public async Task Another_login_does_not_stop_reconnecting()
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        game.AllowErrors();
        await game.SignIn();
        game.Server.Do("delay 1000");
        game.Server.Do("drop 1001");
        // The moment wanted is after connecting but before the login is answered: a retry is still
        // in progress when the other login starts.
        await game.Until(() => game.Get<INetworkService>().IsConnected && game.Get<ServerModel>().RetryInProgress);
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Facebook_Switch);
        game.Server.Do("delay 0");
        await game.Until(() => !game.Get<ServerModel>().RetryInProgress && game.Get<INetworkService>().IsConnected);
    }

    [Fact]
    public async Task After_three_failed_attempts_to_reconnect_the_player_is_signed_out()
    {
        await using var world = await World.Open();
        var game = world.Join();
        game.AllowErrors();
        await game.SignIn();
        // Null means no logout yet. The value false says that the game, not the player, ended the
        // session, and the last login type must still be GUEST.
        bool? wanted = null;
        game.Get<UserLogoutSignal>().Add(isRequested => wanted = isRequested);
        game.Server.Do("cut 60");
        await game.Until(() => wanted != null);
        Assert.Equal(false, wanted);
        Assert.Equal(LoginPlatform.GUEST, game.Get<Preferences>().GetEnum(QuellinConstants.LastLoginTypeKey, LoginPlatform.NONE));
        Assert.False(game.Get<ServerModel>().RetryInProgress);
    }

    [Fact]
    public async Task In_a_running_game_the_player_is_asked_before_reconnecting()
    {
        await using var world = await World.Open();
        var game = world.Join();
        game.AllowErrors();
        await game.SignIn();
        // Set by hand instead of playing at a table; it makes the game ask before it reconnects.
        game.Get<GameModel>().isGameInProgress = true;
        game.Server.Do("cut 60");
        await game.Until(() => game.Shows("Reconnect"));
        // Waits out the cut, so that the click finds a server. The popup has to stay until then.
        await game.Run(60);
        await game.Click("Reconnect");
        Assert.NotNull(game.Find<TurningCoin>());
        await game.Until(() => game.Get<UserModel>().IsUserLoggedIn && !game.Get<ServerModel>().RetryInProgress);
        await game.Until(() => game.Get<PopupManager>().PopupCount == 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_login_on_another_device_is_reported_once(bool isChangingScenes)
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        if (isChangingScenes)
        {
            game.Press("Play now");
            // Receiving is switched off during the change of scenes, so the news of the other
            // device comes in at that moment and must still be shown.
            await game.Until(() => !game.Get<INetworkService>().serverReceiveEnable);
        }
        game.Server.Do("second 1001");
        await game.Until(() => game.Shows("Connection closed. Because you have an active connection from another device or browser."));
        await game.Click("Reconnect");
        await game.Until(() => game.Get<UserModel>().IsUserLoggedIn);
        Assert.False(game.Get<UserModel>().hasAnotherConnection);
    }

    /// <summary>
    /// The limit lies at 300 seconds of sleep: 299 lead to a new login, 300 to a logout.
    /// </summary>
    [Theory]
    [InlineData(299, false)]
    [InlineData(300, true)]
    public async Task A_long_sleep_of_the_computer_signs_the_player_out(double seconds, bool signsOut)
    {
        await using var world = await World.Open();
        var game = world.Join();
        game.AllowErrors();
        await game.SignIn();
        bool hasLeft = false, isBack = false;
        game.Get<UserLogoutSignal>().Add(_ => hasLeft = true);
        game.Get<LoginSuccessSignal>().Add((_, _) => isBack = true);
        game.Stage.Pause();
        game.Clock.Pass(seconds);
        await game.Until(() => game.Get<INetworkService>().connectionState.IsDisconnected());
        game.Stage.Resume();
        // Whichever comes first ends the wait: the logout or the login after reconnecting.
        await game.Until(() => hasLeft || isBack);
        Assert.Equal(signsOut, hasLeft);
    }

    [Fact]
    public async Task After_a_server_update_the_player_can_reconnect_when_the_countdown_ends()
    {
        await using var world = await World.Open();
        var game = world.Join();
        await game.SignIn();
        game.Server.Do("maintenance 0");
        await game.Until(() => game.Shows("Server is updated. All the ongoing games\nare canceled, but your coins have\nstayed the same as before the game."));
        await game.Click("Reconnect");
        await game.Until(() => game.Get<INetworkService>().IsConnected && game.Get<PopupManager>().PopupCount == 0);
    }

    /// <summary>
    /// Cuts.Play returns a report, in which the word STUCK marks a blocked game.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public async Task Losing_the_connection_at_any_moment_never_blocks_the_game(int seed) => Assert.DoesNotContain("STUCK", await Cuts.Play(seed));
}
