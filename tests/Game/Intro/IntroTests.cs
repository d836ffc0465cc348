/*
 * Covers the ways into the game: guest sign-in, a banned player, failed logins and a start without
 * a network. The first three tests open a world with its own server, join it with a client and let
 * time run by waiting for a scene or a text. Server commands set up a ban or a fault, which the
 * client meets at its next login. The last test has no server: it builds the game's context on a
 * bare stage and steps it by hand.
 */
namespace Quellin.Game.Tests;

public class IntroTests
{
    [Fact]
    public async Task A_guest_signs_in_with_one_click_and_automatically_the_next_time()
    {
        await using var world = await World.Open();
        var game = world.Join();
        await game.Run(1);
        game.Press("Play as guest");
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
        Assert.True(game.Shows("Guest1001"));

        // After the restart nothing is pressed, so reaching the lobby again proves that the
        // guest's login was remembered.
        game.Restart();
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
    }

    [Fact]
    public async Task A_banned_player_can_request_personal_data()
    {
        await using var world = await World.Open();
        var game = world.Join();
        await game.SignIn();
        // The ban is set while the player is already signed in; the restart brings about the login
        // that meets it.
        game.Server.Do("login 1001 banned game 2");
        game.Restart();
        await game.Click("Request my data");
        await game.Click("Open in browser");
        Assert.EndsWith("privacy/dataRequest.html?client=quellin&hvid=1001&pin=4711&appId=1&gdprBaseUrl=&csUrl=&banned=1", $"{game.Stage.Browser.Page}");
        await game.Click("OKAY");
        await game.Click("Play as guest");
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
    }

    /// <summary>
    /// Each row pairs a server command with words that the login screen must then contain.
    /// </summary>
    [Theory]
    [InlineData("login 1001 banned device 50", "Your account is banned permanently.")]
    [InlineData("login 1001 banned suspend 1", "Your ID: 1001")]
    [InlineData("login 1001 banned pending_delete 1", "Your ID: 1001")]
    [InlineData("login 1001 legal", "Accept")]
    [InlineData("login 1001 update", "UPDATE")]
    [InlineData("""http login says {"banned":[],"update":{"version":"2","store_url":"https://store.example"}}""", "UPDATE")]
    [InlineData("http login fail 500", "Please try again later.")]
    public async Task A_failed_login_in_the_lobby_is_explained_on_the_login_screen(string command, string words)
    {
        await using var world = await World.Open();
        var game = world.Join();
        game.AllowErrors();
        // The first login has to succeed, because the commands name player 1001 and the second
        // login must start from the lobby.
        await game.Click("Play as guest");
        await game.Until(() => game.Scene == QuellinScenes.LobbyScene);
        game.Server.Do(command);
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Guest_Login);
        // Both parts count: the player must be back in the intro scene and the explanation must be
        // readable there.
        await game.Until(() => game.Scene == QuellinScenes.IntroScene && game.Texts.Any(text => text.Contains(words)));
    }

    [Fact]
    public void Without_a_network_the_login_fails_at_once()
    {
        string path = Directory.CreateTempSubdirectory("quellin-").FullName;
        Assert.True(DataFolder.TryOpen(path, out var folder));
        using (folder)
        using (var stage = new Stage())
        using (var game = new QuellinContext(stage, folder, new(new ServerAddress(new("https://game.example/"), "key")) { HasNetwork = () => false }))
        {
            // Ten steps of 0.1 make one second of game time, so a popup that waited for a longer
            // timeout would be missed.
            for (int i = 0; i < 10; i++) stage.Step(0.1f);
            Assert.NotNull(stage.Root.Find<LoginErrorPopup>());
            Assert.Equal(0, game.Get<TutorialModel>().GroupId); // he is greeted when he comes back
        }
        Directory.Delete(path, recursive: true);
    }
}
