/*
 * Covers the end of a game, from the words of the verdict to the popup that shows it. The first
 * two tests call Verdict.Of and FastEndWords.Of directly with made-up results. The others tell a
 * ToldTable about the result and run time forward, because the popup shares a queue with other
 * popups and closes by itself. They check that it neither vanishes too early nor outlives its
 * game.
 */
using static Quellin.Game.Tests.ToldTable;

namespace Quellin.Game.Tests;

public class GameEndTests
{
    /// <summary>
    /// The seat in paid gets chips and rank 1, and -1 means nobody. The player sits in seat 0, so
    /// winnings of seat 2 count for his team, while seat 3 belongs to blue. In a solo game the same
    /// seat 2 means that he has lost.
    /// </summary>
    [Theory]
    [InlineData(false, true, 2, 300, 520, "YOU WIN!")] // the chips count more than the points
    [InlineData(false, true, -1, 500, 500, "YOU LOSE")]
    [InlineData(false, false, 3, 0, 0, "BLUE TEAM WINS!")]
    [InlineData(true, true, 2, 0, 0, "YOU LOSE")]
    [InlineData(true, false, 1, 0, 0, "Bruno WINS!")]
    [InlineData(true, false, 3, 0, 0, "")] // he has left
    public void The_result_says_who_has_won(bool isSolo, bool isPlayer, int paid, int red, int blue, string title)
    {
        var response = new GameResultResponse
        {
            results = [.. Enumerable.Range(0, 4)
                .Select(seat => new GameResult { position = seat, winAmount = seat == paid ? 9 : 0, rank = seat == paid ? 1 : 2 })],
            latestRoundResult = new() { roundScoreTeam = [new() { totalPoints = red }, new() { team = 1, totalPoints = blue }] }
        };
        var verdict = Verdict.Of(new(response, [new(), new() { first_name = "Bruno" }, new(), null], isSolo, playerPosition: 0, isPlayer));
        // Somebody who only watches gets the title but no sound.
        Assert.Equal((title, isPlayer), (verdict.Title, verdict.Sound != null));
    }

    /// <summary>
    /// For reason 2 the bidder decides whose cards are named if he belongs to the winning team:
    /// bidder 2 with leader 0 gives "Your partner leads". If the bidder is an opponent, the
    /// leader's seat decides. An unknown reason gives no words at all.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1, 0, "Your team made 5 books")]
    [InlineData(1, 1, 0, 1, "You lost, bid cannot be obtained!")]
    [InlineData(2, 0, 0, 2, "Your cards lead")]
    [InlineData(2, 0, 2, 0, "Your partner leads")]
    [InlineData(2, 0, 1, 0, "Your cards lead")]
    [InlineData(2, 0, 1, 2, "Your partner leads")]
    [InlineData(2, 1, 0, 1, "Opponent leads")]
    [InlineData(3, 0, 0, 0, null)]
    public void An_early_end_of_the_game_shows_the_reason(int reason, int team, int bidder, int leader, string? words) => Assert.Equal(words,
        FastEndWords.Of(new() { caseID = reason, winnerTeam = team, winnerBooksTotal = 5, winnerUserPosition = leader }, ownSeat: 0, bidder)?.First);

    /// <summary>
    /// The time spent behind the other popup counts: after 4 seconds of waiting the result still
    /// closes as early as without any. After 9 seconds it must stay a little longer, or nobody
    /// could read it.
    /// </summary>
    [Theory]
    [InlineData(0, 9), InlineData(4, 9), InlineData(9, 11)]
    public void The_result_closes_automatically_even_after_waiting_for_another_popup(double waits, double closed)
    {
        using var table = new ToldTable();
        var other = new Popup("", 300, 200);
        other.Show(table.Get<PopupManager>());
        table.Tell(new GameResultResponse { results = [] });
        table.Run(waits + 0.1);
        other.Dismiss();
        table.Run(0.3);
        Assert.Single(table.All<GameResultPopup>());
        Assert.False(IsWaiting(table)); // the text would shine through the popup while that opens
        // The clock stands at waits + 0.4 here and ends at closed + 0.4, measured from the arrival
        // of the result.
        table.Run(closed - waits);
        Assert.Empty(table.All<GameResultPopup>());
        Assert.True(IsWaiting(table));
    }

    [Fact]
    public void The_result_can_be_read_after_a_new_level_that_was_admired_for_long()
    {
        using var table = new ToldTable();
        table.Tell(new GameResultResponse { results = [new() { level = 7 }] });
        // The level popup comes first and stays for ten seconds, longer than a result is normally
        // shown. After "COLLECT" the result must still be there at 3 seconds and gone at 4.5.
        table.Run(10);
        table.Press("COLLECT");
        table.Run(3);
        Assert.Single(table.All<GameResultPopup>());
        table.Run(1.5);
        Assert.Empty(table.All<GameResultPopup>());
    }

    /// <summary>
    /// The scene changes while the news of the level is still due or open. It must appear in the
    /// lobby, but be dropped on the login screen.
    /// </summary>
    [Theory]
    [InlineData(QuellinScenes.LobbyScene, 1), InlineData(QuellinScenes.IntroScene, 0)]
    public void The_news_of_a_level_follows_the_player_to_the_lobby_but_not_to_the_login_screen(string scene, int popups)
    {
        using var table = new ToldTable();
        table.Tell(new GameResultResponse { results = [new() { level = 7 }] });
        table.Run(1);
        table.Get<KeltraDirector>().ChangeScene(scene);
        table.Run(3);
        Assert.Equal(popups, table.All<LevelUpPopup>().Count());
    }

    [Fact]
    public void A_waiting_result_is_dropped_when_the_next_game_begins()
    {
        using var table = new ToldTable();
        // This popup is never dismissed, so the result can't open and has to wait behind it.
        new Popup("", 300, 200).Show(table.Get<PopupManager>());
        table.Tell(new GameResultResponse { results = [] });
        table.Run(1);
        table.Tell([Deal(), .. Taken("s2 s8 s9 sA", winner: 3)]);
        table.Run(8);
        // The new game has taken its first trick, and the one popup left is the unrelated one.
        Assert.Equal(("0 0 0 1", 1), (table.Tricks, table.Get<PopupManager>().PopupCount));
    }

    [Fact]
    public void The_winnings_of_a_player_who_left_are_not_shown_for_the_next_one()
    {
        using var table = new ToldTable();
        table.Tell([Deal(), .. Taken("s2 s8 s9 sA", winner: 3), new LeaveTableNotifyResponse { userLeft = 2 }]);
        table.Run(6);
        // Seat 2 is empty by now and there is no seat 4, so these two results have nobody to go
        // to.
        table.Tell(new GameResultResponse { results = [.. Enumerable.Range(0, 5).Select(seat => new GameResult { position = seat, chipsUpdated = 900 })] });
        table.Run(1);
        // Seat 1 changes hands while the result is still open. The 900 chips belonged to the one
        // who left, so the newcomer must keep his own 70 after "Continue".
        table.Tell(new LeaveTableNotifyResponse { userLeft = 1 }, new UserJoinedTableResponse { User = Person(8, chips: 70), position = 1 });
        table.Press("Continue");
        table.Run(2);
        Assert.Equal(["900", "70", "900"], table.All<SeatChips>().Select(chips => chips.Text));
    }

    /// <summary>
    /// Searches the labels of the whole table for the waiting text, wherever it stands.
    /// </summary>
    static bool IsWaiting(ToldTable table) => table.All<Label>().Any(label => label.Text == GameTableInfoController.Waiting);
}
