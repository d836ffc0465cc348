/*
 * Opens the scoreboard on prepared round results and checks its sentences, pages, trump sign,
 * faces and closing. The constructor shows the controller and sets a game state in which it may
 * open; each test then fills the model's history before it calls Open, since the board takes its
 * rounds from there. Open and Turn also let the animation run, so that Page and the checks see a
 * settled board.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public sealed class ScoreboardTests : IDisposable
{
    readonly OfflineGame game = new();
    readonly RoundResultController scoreboard;

    public ScoreboardTests()
    {
        scoreboard = game.Show<RoundResultController>();
        (game.Model.players, game.Model.GameState) = (new User?[4], FsmState.PLAY_TURN_ME);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The player sits at 2 in team 0, so bidders 2 and 0 are on his side, and bidder 1 is an
    /// opponent whose bid counts as 0 here. A bid of 4 needs 4+6=10 books. With 12 books and trump
    /// 1 the points are 4+2=6; with trump 0 both parts double to 8+4=12. The sentence about extra
    /// books is missing when the points are 0.
    /// </summary>
    [Theory]
    [InlineData(2, 1, 4, 12, 6,
        "bid [4]|had to get at least [4+6=10] books to get points|got [12] books|got [2] extra points for [12-10=2] extra book|got [4+2=6] round points")]
    [InlineData(2, 0, 4, 12, 12,
        "bid [4]|had to get at least [4+6=10] books to get points|got [12] books|got [4] extra points for [12-10=2] extra book|got [8+4=12] round points")]
    [InlineData(0, 1, 4, 9, -4, "bid [4]|had to get at least [4+6=10] books to get points|got [9] books|got [-4] round points")]
    [InlineData(2, 1, 4, 12, 0, "bid [4]|had to get at least [4+6=10] books to get points|got [12] books|got [0] round points")] // it goes on
    [InlineData(1, 1, 4, 8, 0, "bid [0]|got [8] books|got [0] round points")]
    [InlineData(-1, 0, 0, 6, 0, "bid [0]|got [6] books|got [0] round points")]
    public void The_own_teams_points_are_explained(int bidder, int trump, int bid, int tricks, int points, string sentences) =>
        AssertExplained(GameType.Quellin, new() { bidOwnerPosition = bidder, bidAmount = bid, trump = trump }, tricks, points, sentences);

    /// <summary>
    /// In this game the threshold is fixed at six: 9 tricks give 9-6=3 points, and exactly 6 give
    /// none and no sentence about extra tricks.
    /// </summary>
    [Theory]
    [InlineData(6, 0, "got [6] books|got [0] round points")]
    [InlineData(9, 3, "got [9] books|got [3] extra tricks over 6 tricks|got [3] round points")]
    public void Without_bids_all_tricks_over_six_are_explained(int tricks, int points, string sentences) =>
        AssertExplained(GameType.Tamble, new() { bidOwnerPosition = -1 }, tricks, points, sentences);

    /// <summary>
    /// The points are given, not calculated, so a row has to contain the number that its sentences
    /// add up to. The sentence about the total is the same for each row and is added at the end.
    /// </summary>
    void AssertExplained(GameType type, RoundResult result, int tricks, int points, string sentences)
    {
        game.Get<LobbyModel>().SetRooms([new() { roomID = 1, gameType = type }], level: 1);
        (game.Model.RoomId, game.Model.MyPosition) = (1, 2);
        result.roundScoreTeam = [new() { team = 0, trickNumber = tricks, roundPoints = points, totalPoints = 3 }];
        game.Model.roundResultHistory = [result];
        Open();
        Assert.Equal(sentences + "|reached [3] total points.", string.Join('|', scoreboard.Find<TeamCellView>()!.Sentences));
    }

    [Fact]
    public void The_scoreboard_opens_on_the_last_round_and_can_be_paged_back()
    {
        game.Model.roundResultHistory = [new(), new(), new()];
        Open();
        // The last of three rounds is shown, so one can go back but not forward.
        Assert.Equal(("Round 3", true, false), Page());
        game.Press("Explain points");
        Turn();
        Turn();
        Assert.Equal(("Round 1", false, true), Page());
        game.Press("Explain points"); // the first page isn't explained yet
    }

    [Fact]
    public void The_scoreboard_has_no_pages_before_the_first_round_has_ended()
    {
        game.Model.roundResultHistory = [];
        Open();
        // An empty history still gives the title of the first round, with both arrows unusable.
        Assert.Equal(("Round 1", false, false), Page());
    }

    /// <summary>
    /// Trump 0 has two meanings. In the game with bids it is undecided while the bidder is -1, so
    /// the sign shows nothing, and means no trump once somebody has the bid. The game without bids
    /// has no such wait, so 0 means no trump at once.
    /// </summary>
    [Theory]
    [InlineData(GameType.Quellin, 0, -1, null), InlineData(GameType.Quellin, 0, 2, Suits.NONE)]
    [InlineData(GameType.Tamble, 0, -1, Suits.NONE), InlineData(GameType.Tamble, 2, -1, Suits.SPADE)]
    public void No_trump_differs_from_a_trump_that_is_not_chosen_yet(GameType type, int trump, int bidder, Suits? shown)
    {
        game.Get<LobbyModel>().SetRooms([new() { roomID = 1, gameType = type }], level: 1);
        game.Model.RoomId = 1;
        game.Model.roundResultHistory = [new() { trump = trump, bidOwnerPosition = bidder }];
        Open();
        Assert.Equal(shown, scoreboard.Find<TrumpSign>()!.Trump);
    }

    [Fact]
    public void Closing_the_scoreboard_reports_once_and_keeps_the_rounds()
    {
        int closed = 0;
        game.Model.roundResultHistory = [new()];
        scoreboard.Show(() => closed++);
        game.Run(1);
        game.Get<PopupManager>().HandleBackButtonPressed();
        // The board is already closed by the back button. This second call must neither report
        // again nor, despite alsoReset, remove the round from the model.
        scoreboard.Close(alsoReset: true);
        Assert.Equal((1, 1, false), (closed, game.Model.roundResultHistory.Count, scoreboard.IsOpen));
    }

    [Fact]
    public void The_players_team_is_always_on_the_left()
    {
        game.Model.roundResultHistory = [new()];
        Open();
        // The board has been shown once before the position changes, so the second opening has to
        // arrange the faces anew.
        scoreboard.Close(alsoReset: false);
        game.Run(1);
        game.Model.MyPosition = 1;
        Open();
        var faces = scoreboard.Find<TeamCellView>()!.Children[0].Children.OfType<ProfilePicture>().ToList();
        // For the player at position 1, the second picture must be to the left of the first.
        Assert.True(faces[1].Middle.X < faces[0].Middle.X);
    }

    /// <summary>
    /// Round 0 has no scores yet, and after the end of the game the button does nothing although
    /// the round is 2.
    /// </summary>
    [Theory]
    [InlineData(FsmState.GAME_START, 0, false)]
    [InlineData(FsmState.GAME_START, 2, true)]
    [InlineData(FsmState.GAME_FINISHED, 2, false)]
    public void The_header_opens_the_scoreboard_while_there_are_scores(FsmState state, int round, bool opens)
    {
        (game.Model.GameState, game.Model.round) = (state, round);
        scoreboard.OnScoreButtonClicked();
        Assert.Equal(opens, scoreboard.IsOpen);
    }

    void Open()
    {
        scoreboard.OnScoreButtonClicked();
        game.Run(1);
    }

    void Turn()
    {
        // The Back arrow leads to the earlier round, so two calls go from round 3 to round 1.
        game.Tap(scoreboard.Children.OfType<Button>().First(button => button.Icon == Look.Icon.Back));
        game.Run(0.6);
    }

    (string, bool, bool) Page()
    {
        // The icon is the key, so each button directly on the board needs an icon, and no two may
        // share one; otherwise this throws.
        var keys = scoreboard.Children.OfType<Button>().ToDictionary(button => button.Icon!.Value, button => button.Usable);
        return (scoreboard.Title, keys[Look.Icon.Back], keys[Look.Icon.Forward]);
    }
}
