/*
 * Checks when popups open, close and report back, with a signed-in client in a World of its own
 * for each test. Popups are opened by keys, signals, buttons or directly through the PopupManager,
 * and the client's Popup text tells which one is on top, or is empty if there is none. The rating
 * and the report of a player are tested through their logic and service instead.
 */
namespace Quellin.Game.Tests;

public sealed class PopupTests : IAsyncLifetime
{
    World world = null!;
    Client game = null!;

    public async ValueTask InitializeAsync()
    {
        world = await World.Open();
        game = world.Join();
        await game.SignIn();
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    [Fact]
    public async Task The_question_whether_to_leave_closes_when_the_round_ends()
    {
        bool left = false;
        PopupExit.FromTable(game.Get<GameModel>(), () => left = true).Show(game.Get<PopupManager>());
        await game.Run(0.1);
        // The end of the round must close the question without answering it, so the callback
        // doesn't run.
        game.Get<RoundResultSignal>().Dispatch(new());
        await game.Run(1);
        Assert.Null(game.Find<PopupExit>());
        Assert.False(left);
    }

    [Theory]
    [InlineData("Exit")]
    [InlineData("Invite friends")]
    [InlineData("Your data")]
    [InlineData("Well done")] // after a video
    public async Task Popups_of_the_lobby_do_not_follow_the_player_to_a_table(string title)
    {
        await game.EnterLobby();
        // Each title is reached in its own way, and only one of these lines applies in each case.
        if (title == "Exit") game.Stage.Type(new KeyPress(Key.Escape));
        if (title == "Invite friends") game.Get<InGameNotificationInviteFriendsSignal>().Dispatch();
        if (title == "Your data") game.Get<PrivacyPageSignal>().Dispatch(PrivacyPage.DataRequest);
        if (title == "Well done") game.Press("GET 250");
        await game.Until(() => game.Popup.StartsWith(title, StringComparison.Ordinal));
        await game.EnterTable();
        Assert.Equal("", game.Popup);
    }

    [Fact]
    public async Task After_a_long_loss_of_the_connection_no_question_of_the_lobby_covers_the_login_screen()
    {
        game.AllowErrors();
        await game.EnterLobby();
        game.Stage.Type(new KeyPress(Key.Escape));
        // The cut must last long enough for the game to give up and return to the login screen.
        // The popup found there has to be a new one, not the question about leaving.
        game.Server.Do("cut 60");
        await game.Until(() => game.Scene == QuellinScenes.IntroScene && game.Popup != "");
        Assert.DoesNotContain("exit", game.Popup);
    }

    [Fact]
    public async Task Winners_are_asked_for_a_rating_once_a_week_until_they_give_one()
    {
        await game.Run(5); // calls that are on their way would be days too late
        var (logic, player, clock) = (game.Get<RatePopupLogic>(), game.Get<UserModel>(), game.Clock);
        player.GameResultHistoryInSameTable.AddResult(new() { winAmount = 1 });
        Assert.False(logic.ShouldDisplayPopup()); // a beginner
        player.user.level = 5;
        // A true answer counts as having asked and starts the week, so calling this changes later
        // answers.
        Assert.True(logic.ShouldDisplayPopup());
        clock.Pass(6 * 24 * 3600);
        Assert.False(logic.ShouldDisplayPopup());
        // Now the full 7 days are over, and only the last result decides: the loss prevents the
        // question, and the win after it allows it.
        clock.Pass(24 * 3600);
        player.GameResultHistoryInSameTable.AddResult(new());
        Assert.False(logic.ShouldDisplayPopup()); // he has just lost
        player.GameResultHistoryInSameTable.AddResult(new() { winAmount = 1 });
        Assert.True(logic.ShouldDisplayPopup());

        // Once a rating is given, even 30 days and a win as the last result don't bring the
        // question back.
        logic.SendServerClaim(rated: true);
        await game.Run(5);
        clock.Pass(30 * 24 * 3600);
        Assert.False(logic.ShouldDisplayPopup());
    }

    [Theory]
    [InlineData("delay 0", "sent")]
    [InlineData("http report_user fail 500", "failed")]
    public async Task Reporting_a_player_calls_one_callback_even_if_it_throws(string command, string expected)
    {
        game.Server.Do($"crowd {game.UserId} 1"); // somebody to report
        game.Server.Do(command);
        string outcome = "";
        // The callbacks throw on purpose, so the stage's report of it is taken here and ignored.
        game.Stage.Faulted += _ => { };
        game.Get<ReportService>().SendReport(new("1002", "Cheating", "He sees my cards.", "game"), () => End("sent"), () => End("failed"));
        await game.Until(() => outcome != "");
        Assert.Equal(expected, outcome);

        void End(string how)
        {
            // The words are appended, so a second callback would show: sent and then failed would
            // give sentfailed.
            outcome += how;
            throw new InvalidOperationException("What goes wrong now isn't the request's fault.");
        }
    }
}
