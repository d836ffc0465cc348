/*
 * Checks that settings survive restarts, lost connections and late answers, and that the settings
 * panel and the rules behave as the player expects. Each test starts with a client that has logged
 * in and received its settings. A change is made in SettingsModel and sent with
 * UserSettingsRequestSignal; UserSettingsSignal tells that an answer has been applied, and Answers
 * waits for it.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public sealed class SettingsTests : IAsyncLifetime
{
    World world = null!;
    Client game = null!;

    SettingsModel Settings => game.Get<SettingsModel>();
    IAudioManager Audio => game.Get<IAudioManager>();

    public async ValueTask InitializeAsync()
    {
        world = await World.Open();
        game = world.Join();
        // A finished login isn't enough: LogIn waits for the settings, which would otherwise
        // arrive later and overwrite what a test has changed.
        await LogIn();
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    [Fact]
    public async Task Settings_are_saved_on_the_server()
    {
        Settings.Sound = false;
        Settings.Challenge = false;
        Settings.PreferredTableColor = 3;
        game.Get<UserSettingsRequestSignal>().Dispatch(true);
        await Answers(1);
        // With the local values reset, the ones found after the login can come only from the
        // server.
        Settings.SetDefaults(); // as on another computer
        game.Restart();
        await LogIn();
        Assert.Equal((false, true, false, 3), (Settings.Sound, Settings.Music, Settings.Challenge, Settings.PreferredTableColor));
        // The audio works with the opposite value: sound off means mute on.
        Assert.Equal((true, false), (Audio.SfxMute, Audio.MusicMute));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_setting_changed_offline_is_saved_later(bool restartsAtOnce)
    {
        game.AllowErrors();
        // The change is made while nothing can be sent. In one case the client restarts with the
        // change still unsent; in the other it reconnects first, and the restart must bring back
        // the value that was saved then.
        game.Get<INetworkService>().serverSendEnable = false; // the request doesn't leave
        Settings.Sound = false;
        game.Get<UserSettingsRequestSignal>().Dispatch(true);
        if (!restartsAtOnce)
        {
            game.Server.Do("drop 1001");
            await Answers(1);
            Settings.Sound = true; // as on another computer
        }
        game.Restart();
        await LogIn();
        Assert.False(Settings.Sound);
    }

    [Fact]
    public async Task A_late_answer_does_not_undo_a_newer_setting()
    {
        game.Server.Do("delay 300");
        List<bool> music = [];
        game.Get<UserSettingsSignal>().Add(() => music.Add(Settings.Music));
        Settings.Sound = false;
        game.Get<UserSettingsRequestSignal>().Dispatch(true);
        await game.Run(0.1);
        Settings.Music = false;
        game.Get<UserSettingsRequestSignal>().Dispatch(true);
        await game.Until(() => music.Count == 2);
        // The first answer comes after 0.3 seconds and was made when music was still on, but the
        // player turned it off after 0.1 seconds. Had that answer been applied as it was, the list
        // would begin with true.
        Assert.Equal([false, false], music);
    }

    [Fact]
    public async Task A_switch_tells_the_server_and_the_rules_lead_back_to_it()
    {
        int answers = 0;
        game.Get<UserSettingsSignal>().Add(() => answers++);
        await game.Until(game.ReachesLobby);
        await game.Run(1);
        Tap(game.Find<DrawnButton>(button => button.Name == "Settings")!);
        await game.Run(1);
        // Opening the panel sends nothing. The request comes with the switch below.
        Assert.Equal(0, answers);
        Tap(game.Find<Switch>()!);
        await game.Until(() => answers == 1);
        Assert.False(Settings.Sound);

        game.Press("How to play");
        await game.Run(0.5);
        // The first Back leads from the rules to the settings, the second closes them.
        game.Get<BackButton>().Press();
        Assert.True(game.Find<SettingsView>()!.IsOpen);
        game.Get<BackButton>().Press();
        Assert.False(game.Find<SettingsView>()!.IsOpen);
    }

    [Fact]
    public async Task The_rules_always_open_at_the_introduction_of_the_main_game()
    {
        await game.Until(game.ReachesLobby);
        await game.Click("Settings");
        await game.Click("How to play");
        await game.Run(1);
        game.TryPress(game.Find<Button>(button => button.Name == "Next")!);
        // Leaves the introduction in two ways, by page and by tab, so that opening the rules again
        // has something to reset.
        game.Find<TabBar>()!.Selected = 3;
        await game.Run(1);
        Assert.False(game.Offers("Tutorial"));

        game.Get<BackButton>().Press();
        await game.Run(1);
        await game.Click("How to play");
        await game.Run(1);
        Assert.True(game.Offers("Tutorial"));
        Assert.Equal(0, game.Find<TabBar>()!.Selected);
    }

    [Theory]
    [InlineData(new[] { 1, 1, 1, 1, 5, 1, 1 }, false, 5, 4)]
    [InlineData(new[] { 1, 1, 1, 1, 5, 1, 1, 2 }, false, 5, 2)]
    [InlineData(new[] { 1, 1, 1 }, true, 0, 4)]
    public void Settings_missing_in_an_answer_keep_their_value_or_default(int[] items, bool vibration, int color, int emoji)
    {
        // Items are read by position. The fifth gives colour 5 and the eighth emoji 2; with seven
        // items the emoji setting keeps this 4. With three items the colour is 0 and vibration is
        // on.
        Settings.EmojiNotifications = 4;
        game.Get<UserSettingsResponseSignal>().Dispatch(new() { items = items });
        Assert.Equal((vibration, color, emoji), (Settings.Vibration, Settings.PreferredTableColor, Settings.EmojiNotifications));
    }

    /// <summary>
    /// Goes through the stage at the node's position, as a real pointer would, instead of pressing
    /// the button directly.
    /// </summary>
    void Tap(Node node)
    {
        game.Stage.Press(node.Middle);
        game.Stage.Release(node.Middle);
    }

    async Task LogIn()
    {
        game.Get<StartLoginSignal>().Dispatch(LoginSettings.Guest_Login);
        await Answers(1);
    }

    /// <summary>
    /// Counts only the answers that arrive from here on, so it has to be called directly after the
    /// request.
    /// </summary>
    async Task Answers(int count)
    {
        int answers = 0;
        game.Get<UserSettingsSignal>().Add(() => answers++);
        await game.Until(() => answers >= count);
    }
}
