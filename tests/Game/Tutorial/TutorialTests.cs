/*
 * Drives the tutorial as a player would, from the welcome to the sign-in, and checks what it
 * remembers after a restart, how its stages are reached and what a failed login leads to. Tests
 * wait with Until for a text or button before they press, since stages play out over time. Two
 * tests change stages directly through TutorialView and compare Table, a text of the cards and
 * counters, once REPLAY is shown. Labels count stages from 1 and CurrentStage from 0, so "3 / 15"
 * belongs to CurrentStage 2.
 */
using Quellin.Controls;
using SkiaSharp;

namespace Quellin.Game.Tests;

public class TutorialTests
{
    /// <summary>
    /// Stages 1 to 14 are left with NEXT. The 15th is the closing page, which offers the sign-in
    /// instead, so loops over NEXT stop before Last.
    /// </summary>
    const int Last = 15;

    [Fact]
    public async Task A_new_player_can_complete_the_tutorial_and_sign_in()
    {
        await using var world = await World.Open();
        var player = world.Join(isNew: true);
        await player.Until(() => player.Offers("Show me"));
        await player.Run(1);
        player.Snapshot("tutorial-welcome");
        player.Press("Show me");
        // A hasty second press must not count. If it did, the list of reported steps below would
        // have an extra entry.
        player.TryPress("Show me");
        for (int stage = 1; stage < Last; stage++)
        {
            await player.Until(() => player.Shows($"{stage} / {Last}"));
            // A stage seen for the first time has to play out before it can be left.
            Assert.False(player.Offers("NEXT"));
            if (stage == 8) await SaveBid(player);
            await player.Until(() => player.Offers("NEXT"));
            if (stage == 12) player.Snapshot("tutorial-trick");
            if (stage == 14) player.Snapshot("tutorial-scoring");
            player.Press("NEXT");
        }
        await player.Until(() => player.Shows("Well done, that's all you need!"));
        await player.Click("Play as guest");
        await player.Until(player.ReachesLobby);
        // Makes 17 entries: the opening, the acceptance, one report with an empty class and 14
        // times "next". Since the whole sequence is compared, a missing, doubled or misplaced
        // report fails the test.
        string[] steps = ["opened", "accepted", "", .. Enumerable.Repeat("next", Last - 1)];
        var reports = player.Get<TrackRecorder>().Reports.Where(report => report.Text == player.Get<TutorialModel>().UniqueId);
        Assert.Equal(steps, reports.Select(report => report.Taxonomy!.Class));

        // After the restart nothing is pressed: the player must reach the lobby without the
        // tutorial or another sign-in.
        player.Restart();
        await player.Until(player.ReachesLobby);
    }

    [Fact]
    public async Task The_tutorial_is_offered_once()
    {
        await using var world = await World.Open();
        var player = world.Join(isNew: true);
        await player.Click("I know the rules");
        await player.Until(() => player.Shows("Then take a seat!"));
        // The sign-in button comes a little later than the text, so it must be absent first and
        // then appear.
        Assert.False(player.Offers("Play as guest"));
        await player.Until(() => player.Offers("Play as guest"));
        var legal = player.Find<Label>(label => label.Awake && label.Plain.Contains("Privacy Policy"))!;
        // The place of the link depends on how the text is laid out, so points along the last
        // line, 8 units from the label's lower edge, are tried from left to right until one hits
        // the link. First throws if none does.
        var line = Enumerable.Range(0, (int)legal.Size.X).Select(x => new SKPoint(x, legal.Size.Y - 8));
        var link = line.First(point => legal.LinkAt(point) == "pp");
        player.TryPress(legal, link);
        Assert.Contains("type=pp", $"{player.Stage.Browser.Page}");

        // He left without signing in, so the button is back after the restart, but this time
        // without the welcome before it.
        player.Restart();
        await player.Click("Play as guest");
        await player.Until(player.ReachesLobby);
    }

    [Fact]
    public async Task Skipped_tutorial_stages_can_be_revisited()
    {
        await using var world = await World.Open();
        var player = await OpenTutorial(world);
        for (int stage = 1; stage < 3; stage++) await player.Click("NEXT");
        await player.Until(() => player.Shows($"3 / {Last}"));
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Until(() => player.Shows("You know how to play?\nThen take a seat!"));
        // BACK must return to stage 3, where Escape was pressed, and not to the start.
        await player.Click("BACK");
        await player.Until(() => player.Shows($"3 / {Last}"));
        for (int stage = 3; stage < Last; stage++)
        {
            // Waiting for the stage number keeps a click from landing on the NEXT of the stage
            // before, which would put the loop out of step.
            await player.Until(() => Shown(player) == stage - 1);
            await player.Click("NEXT");
        }
        await player.Until(() => player.Shows("Well done, that's all you need!"));

        player.Restart();
        // Read after the restart, so the value comes from storage. It counts from 0: 14 stands for
        // stage 15.
        Assert.Equal(Last - 1, player.Get<TutorialModel>().MaxStage);
    }

    [Fact]
    public async Task A_tutorial_stage_looks_the_same_however_it_is_reached()
    {
        await using var world = await World.Open();
        var player = await OpenTutorial(world);
        var view = player.Find<TutorialView>()!;
        // The reference tables, one for each stage but the closing page, taken when the stage has
        // played out undisturbed.
        var calm = new string[Last - 1];
        for (int stage = 0; stage < calm.Length; stage++)
        {
            view.ChangeStage(stage);
            await player.Until(() => player.Shows("REPLAY"));
            calm[stage] = Table(player);
        }
        // The fixed seed repeats the same presses in each run, so a failure can be reproduced.
        var luck = new Random(7);
        for (int i = 0; i < 60; i++)
        {
            // Next is listed twice, so the walk tends to move forward and gets to later stages
            // within its 60 steps.
            Action[] presses = [view.Next, view.Next, view.Back, view.Close, () => view.ChangeStage(view.PreviousStage)];
            presses[luck.Next(presses.Length)]();
            // Waits 0, 0.4 or 0.8 seconds, so many presses interrupt a stage whose cards are still
            // moving.
            await player.Run(luck.Next(3) * 0.4);
            // Comparing after every fifth press leaves runs of interruptions in between, whose
            // leftovers could add up.
            if (i % 5 != 0) continue;
            await player.Until(() => Shown(player) == Last - 1 || player.Shows("REPLAY") && player.Offers("NEXT"));
            if (Shown(player) < Last - 1) Assert.Equal(calm[Shown(player)], Table(player));
        }
        Assert.Equal(QuellinScenes.TutorialScene, player.Scene);
    }

    [Theory]
    [InlineData(1, 4.5)] // cards are dealt
    [InlineData(9, 7.5)] // cards of the kitty are chosen
    [InlineData(11, 4.5)] // a trick is played
    public async Task The_window_can_be_resized_during_a_tutorial_stage(int stage, double seconds)
    {
        await using var world = await World.Open();
        var player = await OpenTutorial(world);
        var view = player.Find<TutorialView>()!;
        Resize(player, width: 1866);
        // The reference is played at full width from the start. The second play begins in a narrow
        // window and is widened after the given seconds, in the middle of the movement, yet the
        // cards must end in the same places.
        string calm = await Play(0);
        Resize(player, width: 1067);
        Assert.Equal(calm, await Play(seconds));

        async Task<string> Play(double secondsUntilWide)
        {
            view.ChangeStage(stage);
            await player.Run(secondsUntilWide);
            Resize(player, width: 1866);
            await player.Until(() => player.Shows("REPLAY"));
            return Table(player);
        }
    }

    [Theory]
    [InlineData(false, "Sit")]
    [InlineData(true, "Play now")] // the server has forgotten the room
    public async Task The_tutorial_opened_from_the_rules_leads_back_to_the_lobby(bool isDropped, string offered)
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        player.Get<JoinRoomRequestSignal>().Dispatch(6);
        await player.Until(() => player.Shows("Sit"));
        player.Press("Settings");
        await player.Click("How to play");
        await player.Until(() => player.Offers("Tutorial"));
        await PressSign(player, "Next");
        await player.Until(() => player.Shows("Tamble"));
        // The button is on the first page of the rules but not on this one, so the player has to
        // turn on to find it again.
        Assert.False(player.Offers("Tutorial"));
        await PressSign(player, "Next");
        await player.Click("Tutorial");
        await player.Until(() => player.Shows($"1 / {Last}"));
        if (isDropped)
        {
            world.Server.Do($"drop {player.UserId}");
            await player.Run(10);
            // A lost connection must not throw the player out of the tutorial or change its stage.
            Assert.Equal(0, Shown(player));
        }
        await PressSign(player, "Close");
        await player.Until(() => player.ReachesLobby() && player.Offers(offered));
    }

    [Theory]
    [InlineData("often", false)]
    [InlineData(-5, false)]
    [InlineData(999, true)]
    public async Task Only_tutorial_stages_seen_before_can_be_skipped_at_once(object maxStage, bool canLeave)
    {
        await using var world = await World.Open();
        var player = world.Join(isNew: true);
        // Both stored values get the same content, either as a number or as text, before the
        // restart makes the game read them. Text and a negative number must count as nothing seen,
        // while 999, beyond the last stage, counts as all seen.
        foreach (string name in (string[])["TutorialGroupId", "MaxStage"])
        {
            if (maxStage is int number) player.Get<Preferences>().Set(name, number);
            else player.Get<Preferences>().Set(name, (string)maxStage);
        }
        player.Restart();
        await player.Run(1);
        Assert.Equal(!canLeave, player.Offers("Show me"));
        // The signal opens the tutorial in either case, as a player with 999 is not offered it.
        player.Get<OpenTutorialSignal>().Dispatch(TutorialView.OpenedFrom.Firstcomer);
        await player.Until(() => player.Shows($"1 / {Last}"));
        await player.Run(2); // the curtain opens
        Assert.Equal(canLeave, player.Offers("NEXT"));
    }

    [Theory]
    [InlineData("http login fail 500")]
    [InlineData("http login none")]
    public async Task A_login_that_fails_is_explained_once_in_the_intro(string fault)
    {
        await using var world = await World.Open();
        var player = await OpenTutorial(world);
        // The failed login writes errors to the client's log, which would otherwise fail the test
        // when the world is disposed.
        player.AllowErrors();
        await PressSign(player, "Close");
        world.Server.Do(fault);
        await player.Click("Play as guest");
        await player.Until(() => player.Scene == QuellinScenes.IntroScene && player.Offers("OKAY"), seconds: 33);
        player.Press("OKAY");
        await player.Until(() => player.Offers("Play as guest"));
        // Time for a second message to turn up. The login that follows succeeds, so the fault has
        // passed by then.
        await player.Run(5);
        player.Press("Play as guest");
        await player.Until(player.ReachesLobby);
    }

    [Fact]
    public async Task A_cancelled_Facebook_login_returns_to_the_end_of_the_tutorial()
    {
        await using var world = await World.Open();
        var player = await OpenTutorial(world, hasFacebook: true);
        await PressSign(player, "Close");
        await player.Click("Facebook");
        await player.Click("Cancel");
        await player.Until(() => player.Scene == QuellinScenes.IntroScene && player.Offers("Facebook"));
        // Cancelling is the player's own choice, so no popup may explain it as an error.
        Assert.Equal("", player.Popup);

        // A second new client in the same world, since the first one is left at the intro.
        player = await OpenTutorial(world, hasFacebook: true);
        await PressSign(player, "Close");
        await player.Click("Facebook");
        await player.Run(40); // nobody hurries him
        await player.Fill("Name", "Robin");
        await player.Click("Log in");
        await player.Until(player.ReachesLobby);
    }

    // At the moment when the pointer presses the second key.
    static async Task SaveBid(Client player)
    {
        // Without a TutorialClick on stage the pattern meets null and does not match, so the wait
        // goes on until the pointer is there and passes through this band.
        await player.Until(() => player.Find<TutorialClick>()?.Position.Y is < -50 and > -60);
        await player.Run(0.4);
        player.Snapshot("tutorial-bid");
    }

    /// <summary>
    /// Joins as a new player and returns with the first stage open. Time has already run there, so
    /// NEXT may or may not be offered yet.
    /// </summary>
    static async Task<Client> OpenTutorial(World world, bool hasFacebook = false)
    {
        var player = world.Join(hasFacebook, isNew: true);
        await player.Click("Show me");
        await player.Until(() => player.Shows($"1 / {Last}"));
        await player.Run(1); // the curtain opens
        return player;
    }

    static void Resize(Client player, int width)
    {
        // The stage takes its size from the drawing call, so one frame drawn on a throwaway
        // surface is enough to resize it.
        using var window = SKSurface.Create(new SKImageInfo(width, 800));
        player.Stage.Draw(window.Canvas, new(width, 800));
    }

    // A button without words.
    static Task PressSign(Client player, string name) =>
        player.Until(() => player.Find<Button>(button => button.Name == name) is { } button && player.TryPress(button));

    // Counted from 0.
    static int Shown(Client player) => player.Find<TutorialView>()!.CurrentStage;

    // What lies where, and what the players' counters say.
    static string Table(Client player)
    {
        // Positions are rounded to whole units and scales to two decimals, so tiny differences do
        // not count. Sorting makes the text independent of the order in which the cards are found.
        var cards = player.All<Card>().Select(card => $"{card.Name} {card.Middle.X:0} {card.Middle.Y:0} {card.Scale.X:0.00}").Order();
        return string.Join('\n', player.All<TrickCounter>().Select(counter => $"{counter.Tricks}").Concat(cards));
    }
}
