/*
 * Checks what happens to a player's account and data at guest, Facebook and Apple logins, at
 * logout and when stored files are damaged. The usual path is World.Open, Join with hasFacebook,
 * SignIn as a guest, then BringFacebook, which fills in the Facebook dialog. The game then asks
 * whether to move the guest's progress, and the answer decides which user id goes on. The first
 * account of a world is 1001 and the second 1002.
 */
using System.Text;
using Quellin.Controls;

namespace Quellin.Game.Tests;

public class AccountTests
{
    /// <summary>
    /// Move turns guest 1001 into the Facebook player, so the next guest login creates 1002. Not
    /// now leaves 1001 a guest and creates 1002 for Facebook, and the later guest login finds 1001
    /// again.
    /// </summary>
    [Theory]
    [InlineData("Move", "1001", "1002")]
    [InlineData("Not now", "1002", "1001")]
    public async Task A_guest_can_move_to_Facebook_with_or_without_the_progress(string answer, string uid, string guest)
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        await game.SignIn();
        game.Get<Drafts>().Feedback = "It broke.";
        await BringFacebook(game, "Robin");
        await game.Click(answer);
        await game.Until(() => game.Get<UserModel>() is { IsUserLoggedIn: true, user.isFacebookUser: true });
        Assert.Equal(uid, game.Get<UserModel>().user.uid);
        Assert.Equal(answer == "Move" ? "It broke." : "", game.Get<Drafts>().Feedback); // another player must not read it

        game.Get<UserLogoutSignal>().Dispatch(true);
        await game.Until(() => game.Offers("Facebook"));
        // The trailing space must not matter: the id has to be the one that Robin got above.
        await BringFacebook(game, "Robin ", LoginSettings.Facebook_Login);
        await game.Until(() => game.Get<UserModel>().IsUserLoggedIn);
        Assert.Equal(uid, game.Get<UserModel>().user.uid);
        await game.SignIn();
        Assert.Equal(guest, game.Get<UserModel>().user.uid);
    }

    [Fact]
    public async Task Another_account_gets_neither_the_friend_requests_nor_the_email_address_of_the_last_one()
    {
        await using var world = await World.Open();
        var (game, ben) = (world.Join(hasFacebook: true), await world.SignedIn());
        await game.EnterLobby();
        await OpenFeedback();
        game.Find<TextField>()!.Text = "ann@example.org";
        game.Stage.Type(new KeyPress(Key.Escape));
        await BringFacebook(game, "Robin");
        ben.Get<AddFriendRequestSignal>().Dispatch(game.UserId);
        // The request has to be on screen before the answer switches accounts; otherwise its
        // absence later would prove nothing.
        await game.Until(() => game.Find<FriendRequestNotificationView>() != null);
        await game.Click("Not now");
        await game.Until(() => game.Get<UserModel>() is { IsUserLoggedIn: true, user.isFacebookUser: true });
        await game.Run(1);
        Assert.Null(game.Find<FriendRequestNotificationView>());
        await OpenFeedback();
        Assert.Equal("", game.Find<TextField>()!.Text);

        async Task OpenFeedback()
        {
            await game.Click("Settings");
            await game.Click("Feedback");
            await game.Run(1);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Facebook_questions_close_when_a_lost_connection_signs_the_player_out(bool isSignedInThere)
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        game.AllowErrors();
        await game.EnterLobby();
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Facebook_Switch);
        if (isSignedInThere) await BringFacebook(game, "Robin");
        // Without a Facebook login its own dialog is still open and offers Cancel; with one, the
        // game already asks about moving.
        await game.Until(() => isSignedInThere ? game.Offers("Move") : game.Offers("Cancel"));
        game.Server.Do("cut 60");
        await game.Until(() => game.Scene == QuellinScenes.IntroScene);
        await game.Run(5);
        // After the return to the intro scene the failed login must be the popup in front, not the
        // question left open.
        Assert.Contains("Login failed...", game.Popup);
    }

    [Fact]
    public async Task Accepting_new_terms_during_a_Facebook_login_completes_it()
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        game.AllowErrors();
        await game.EnterLobby();
        await BringFacebook(game, "Robin");
        // Set before Move is clicked, so that the login which Move starts asks for the terms.
        // After they are accepted, the Facebook dialog has to be filled in a second time.
        game.Server.Do($"login {game.UserId} legal");
        await game.Click("Move");
        await game.Click("Accept");
        await game.Fill("Name", "Robin");
        await game.Click("Log in");
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
        Assert.True(game.Get<UserModel>().user.isFacebookUser);
    }

    [Theory]
    [InlineData("http check_facebook_account fail 500")]
    [InlineData("http check_facebook_account garbage")]
    [InlineData("http link_facebook_account fail 500")]
    public async Task A_guest_stays_signed_in_if_the_account_cannot_be_moved(string fault)
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        game.AllowErrors();
        await game.SignIn();
        game.Server.Do(fault);
        await BringFacebook(game, "Robin");
        // A failed or unreadable check ends before the question appears; the link request comes
        // after Move.
        if (fault.Contains("link_")) await game.Click("Move");
        await game.Until(() => game.Find<DefaultNotificationView>() != null);
        Assert.True(game.Get<UserModel>() is { IsUserLoggedIn: true, user.isGuest: true });
        Assert.True(game.Get<INetworkService>().IsConnected);
    }

    [Fact]
    public async Task Cancelling_the_Facebook_dialog_does_not_sign_out_a_guest()
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        string? failure = null;
        game.Get<LoginFailedSignal>().Add((_, error) => failure = error);
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Facebook_Login);
        await Cancel(game);
        Assert.Equal(QuellinConstants.LoginCancelledError, failure);

        // Signed out, a cancelled dialog counts as a failed login. For a guest it must change
        // nothing, so the value is reset to show that no failure is reported this time.
        failure = null;
        await game.SignIn();
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Facebook_Switch);
        await Cancel(game);
        Assert.Equal((null, null), (failure, game.Find<DefaultNotificationView>()));
        Assert.True(game.Get<UserModel>().IsUserLoggedIn);
    }

    [Theory]
    [InlineData(false, 24)]
    [InlineData(true, 7 * 24)]
    public async Task Former_Facebook_players_are_invited_to_log_in_with_it_less_often(bool hasHistory, int hours)
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        if (hasHistory) game.Get<Preferences>().Set("FBPopup_FacebookConnect", "FBPopup_FacebookConnect");
        await game.EnterLobby();
        await game.EnterTable();
        await game.Until(() => game.Get<HandModel>().NumberOfCards > 0);
        game.Get<KeltraDirector>().ChangeScene(QuellinScenes.LobbyScene);
        await game.Run(5);
        Assert.Equal(!hasHistory, game.Find<FacebookLoginPopup>() != null);

        var logic = game.Get<FacebookPopupLogic>();
        // With 24 hours, 23 pass and the answer is still no; one more and it is yes. A yes starts
        // the wait anew, so the same question is refused right after.
        game.Clock.Pass((hours - 1) * 3600);
        Assert.False(logic.ShouldDisplayPopup());
        game.Clock.Pass(3600);
        Assert.True(logic.ShouldDisplayPopup());
        Assert.False(logic.ShouldDisplayPopup());
    }

    [Fact]
    public async Task Apple_login_works_where_the_system_provides_it()
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        string? failure = null;
        game.Get<LoginFailedSignal>().Add((_, error) => failure = error);
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Apple_Login);
        // No Script is set yet, so the login must end in a failure instead of waiting forever.
        await game.Until(() => failure != null);

        game.Get<AppleSignInManager>().Script = new Apple();
        await game.SignIn(LoginSettings.Apple_Login);
        Assert.True(game.Get<UserModel>().user.isAppleUser);
    }

    [Fact]
    public async Task The_privacy_pin_is_deleted_at_logout()
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        await game.SignIn();
        game.Get<HalvexPinRequestSignal>().Dispatch();
        await game.Until(() => game.Get<HalvexModel>().Pin == "4711");
        // Signing in again as the same guest keeps the pin.
        await game.SignIn();
        Assert.Equal("4711", game.Get<HalvexModel>().Pin);
        // The pin is read right after the dispatch: it has to be gone at once, also when the
        // player did not ask for the logout.
        game.Get<UserLogoutSignal>().Dispatch(false);
        Assert.Equal("", game.Get<HalvexModel>().Pin);
    }

    [Theory]
    [InlineData("""{"Accounts":null}""")]
    [InlineData("""{"Accounts":[null]}""")]
    public async Task A_damaged_list_of_Facebook_accounts_does_not_stop_the_login(string content)
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        // Both contents are valid JSON with null in place of the list or of an entry. The file is
        // written before Restart so that the new start reads it.
        game.Get<DataFolder>().Write("facebook.json", Encoding.UTF8.GetBytes(content));
        game.Restart();
        await game.SignIn();
        await BringFacebook(game, "Robin");
        await game.Click("Move");
        await game.Until(() => game.Get<UserModel>().user.isFacebookUser);
    }

    [Fact]
    public async Task A_player_who_is_signed_out_because_of_his_privacy_pin_is_told_so()
    {
        await using var world = await World.Open();
        var game = world.Join();
        game.AllowErrors();
        await game.EnterLobby();
        game.Server.Do("http pin fail 503");
        game.Get<PrivacyPageSignal>().Dispatch(PrivacyPage.DataRequest);
        await game.Until(() => game.Scene == QuellinScenes.IntroScene);
        await game.Run(3);
        Assert.Contains("Sign in and try again.", game.Popup);
    }

    [Fact]
    public async Task Requesting_personal_data_twice_shows_one_popup()
    {
        await using var world = await World.Open();
        var game = await world.SignedIn();
        // Had both requests opened a popup, the second would still be there after one Close.
        for (int i = 0; i < 2; i++) game.Get<PrivacyPageSignal>().Dispatch(PrivacyPage.DataRequest);
        await game.Click("Close");
        await game.Run(2);
        Assert.Equal("", game.Popup);
    }

    [Fact]
    public async Task An_opt_out_applies_to_all_players_of_the_computer()
    {
        await using var world = await World.Open();
        var game = world.Join(hasFacebook: true);
        var ccpa = game.Get<CcpaManager>();
        await game.SignIn();
        game.Server.Do("variant 1001 OptedOut");
        await game.SignIn();
        // The question is put with 7 instead of 1001 and with the variant control, and the opt-out
        // of 1001 still decides.
        Assert.False(ccpa.CheckCcpaDeviceOptedIn(7, "control"));

        game.Server.Do("variant 1001 control");
        await game.SignIn();
        Assert.True(ccpa.CheckCcpaDeviceOptedIn(7, null));

        // The first text breaks off, the second is valid JSON with a null entry. Loading either
        // must forbid sharing and keep the content in the .broken file; the next login, with
        // variant control, allows sharing again.
        foreach (string damaged in (string[])["[{", "[null]"])
        {
            game.Get<DataFolder>().Write("ccpastatuses.wad", Encoding.UTF8.GetBytes(damaged));
            ccpa.LoadStatuses();
            Assert.False(ccpa.MayShare);
            Assert.Equal(damaged, Encoding.UTF8.GetString(game.Get<DataFolder>().Read("ccpastatuses.wad.broken")!));
            await game.SignIn();
            Assert.True(ccpa.MayShare);
        }
    }

    /// <summary>
    /// Returns as soon as Log in is clicked, so callers have to wait for the outcome themselves.
    /// Without settings it starts Facebook_Switch, which suits a guest who is signed in;
    /// Facebook_Login is for a player who is signed out.
    /// </summary>
    static async Task BringFacebook(Client game, string name, LoginSettings? settings = null)
    {
        game.Get<StartLoginSignal>().Dispatch(settings ?? LoginSettings.Facebook_Switch);
        await game.Fill("Name", name);
        await game.Click("Log in");
    }

    static async Task Cancel(Client game)
    {
        await game.Click("Cancel");
        // Gives a late failure or banner time to arrive, since the caller also checks that none
        // does.
        await game.Run(1);
    }

    /// <summary>
    /// Answers at once with an account and leaves the error callback unused.
    /// </summary>
    sealed class Apple : IAppleSignIn
    {
        public void SignIn(Action<AppleAccount> login, Action<string> error) => login(new("identity", "code"));
    }
}
