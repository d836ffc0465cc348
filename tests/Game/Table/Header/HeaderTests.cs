/*
 * Checks the table's header: bet and prize, scores and trump, the grid of remaining cards, and the
 * panels that open from it. The constructor shows the header in an offline game and runs it
 * briefly, so a test can hand models and server data straight to the controllers and read back
 * labels and panel states. The swipe and chat tests need a whole table and create a ToldTable of
 * their own.
 */
using Quellin.Controls;
using Quellin.Look;

namespace Quellin.Game.Tests;

public sealed class HeaderTests : IDisposable
{
    readonly OfflineGame game = new();
    readonly HeaderController header;

    public HeaderTests()
    {
        header = game.Show<HeaderController>();
        game.Run(0.1);
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// In the first row a lower limit of 0 is left out, so only 250 is shown, 2500 is shortened to
    /// 2.5K and a prize of 0 becomes a dash. The second row has a negative lower limit, so both
    /// ends are written.
    /// </summary>
    [Theory]
    [InlineData(RoomType.Classic, false, 0, 250, 2500, 0, "Classic 250 2.5K -")]
    [InlineData(RoomType.Tamble, true, -7, 7, 500, 1_500_000, "Tamble Solo -7 / 7 500 1.5M")]
    public void The_header_shows_bet_and_prize(RoomType type, bool isSolo, int least, int most, long bet, int prize, string expected)
    {
        // Setup isn't told the room's type. The room list and the RoomId must be in place first,
        // or the words "Classic" and "Tamble" have no source.
        game.Get<LobbyModel>().SetRooms([new() { roomID = 1, roomType = type }], level: 1);
        (game.Model.RoomId, game.Model.isSolo) = (1, isSolo);
        header.TableInfo.Setup(new() { minGameLimit = least, maxGameLimit = most, betAmount = bet, winnerPrize = prize }, game.Model);
        string[] names = ["Points", "Bet", "Prize"];
        // Except works on sets: it removes the captions but also merges equal texts. A new row
        // therefore needs limits, bet and prize that read differently.
        Assert.Equal(expected, string.Join(' ', header.TableInfo.Body.Children.OfType<Label>().Select(label => label.Text).Except(names)));
    }

    /// <summary>
    /// The round carries a trump in all four rows. A Quellin table must hide it until PLAY, while a
    /// Tamble table shows it from GAME_PREPARE on.
    /// </summary>
    [Theory]
    [InlineData(GameType.Quellin, ServerGameState.GAME_PREPARE, null)]
    [InlineData(GameType.Quellin, ServerGameState.MAKE_BID, null)]
    [InlineData(GameType.Quellin, ServerGameState.PLAY, Suits.SPADE)]
    [InlineData(GameType.Tamble, ServerGameState.GAME_PREPARE, Suits.SPADE)]
    public void The_header_shows_scores_and_trump_of_the_server(GameType type, ServerGameState state, Suits? trump)
    {
        game.Model.MyPosition = 1;
        header.InitializeHeader(new(), new() { gameType = type });
        var round = RoundResult.GetBlankTemplate(null);
        round.trump = 2;
        // The entries are out of order and team 9 has no place in the header, so the scores must
        // be found by team number. Scores[0] gets -3 and Scores[1] gets 5.
        round.roundScoreTeam = [new() { team = 1, totalPoints = 5 }, new() { team = 0, totalPoints = -3 }, new() { team = 9, totalPoints = 1 }];
        header.UpdateHeaderWithNewGameData(new() { gameState = (int)state, currentRoundResult = round });
        var scores = header.GetScoreController();
        Assert.Equal((trump, "-3", "5"), (scores.Trump, scores.Scores[0].Text, scores.Scores[1].Text));
        Assert.True(scores.Scores[1].Middle.X < scores.Scores[0].Middle.X); // the own team stands at the left
    }

    [Fact]
    public void The_grid_shows_the_cards_that_are_still_in_play()
    {
        var grid = game.Get<RemainingCardsController>();
        grid.SetCard(new(7)); // nobody may see it yet
        Assert.True(grid.IsOut(7));
        game.Get<RemainingCardsService>().Unlock(60);
        // IsOut is true for a card that is still in play. The list leaves 1, 2 and 54, the empty
        // list changes nothing, and SetCard takes away the 2, so 1 and 54 remain.
        grid.SetRemainingCards([1, 2, 54]);
        grid.SetRemainingCards([]);
        grid.SetCard(new(2));
        Assert.Equal([1, 54], Enumerable.Range(1, Deck.DECK_SIZE).Where(grid.IsOut));
        grid.Reset();
        Assert.All(Enumerable.Range(1, Deck.DECK_SIZE), card => Assert.True(grid.IsOut(card)));
    }

    [Fact]
    public void One_panel_is_open_at_a_time()
    {
        header.CardsPanel.Toggle();
        game.Run(1);
        header.TableInfo.Toggle();
        game.Run(1);
        Assert.Equal((false, true), (header.CardsPanel.Active, header.TableInfo.Active));
    }

    [Fact]
    public void Cards_that_come_back_do_not_close_what_the_player_has_opened()
    {
        header.CardsPanel.Open();
        // Making room closes the cards panel. When the room is given back, it must stay closed,
        // because the table info was opened in the meantime.
        header.MakeRoom(true);
        header.TableInfo.Open();
        header.MakeRoom(false);
        Assert.Equal((false, true), (header.CardsPanel.IsOpen, header.TableInfo.IsOpen));
    }

    [Fact]
    public void A_swipe_turns_the_pages_of_the_open_panel_only()
    {
        using var table = new ToldTable();
        var panel = table.All<HeaderController>().Single().CardsPanel;
        panel.Open();
        table.Run(1);
        var pages = panel.Find<TabBar>()!;
        table.Get<SwipeDetectedSignal>().Dispatch(SwipeDirection.Left);
        Assert.Equal(1, pages.Selected);
        panel.Close();
        table.Get<SwipeDetectedSignal>().Dispatch(SwipeDirection.Right); // meant for the shop's sheet, for example
        Assert.Equal(1, pages.Selected);
    }

    [Fact]
    public void The_chats_switch_follows_the_settings()
    {
        using var table = new ToldTable();
        var chat = table.All<GameScreen>().Single().Panels.Children.OfType<SocialPanel>().Single();
        // The panel is opened and closed once before the setting changes, so the switch already
        // exists and has to follow the setting when the panel opens again.
        chat.Open();
        table.Run(1);
        chat.Close();
        table.Run(1);
        table.Get<SwitchedSettings>().Chat.Write(false);
        chat.Open();
        Assert.Equal(Kind.Danger, chat.Find<Button>("Chat on or off")!.Kind);
    }
}
