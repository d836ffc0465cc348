/*
 * Follows a round from the deal over bids, kitty and tricks to the next deal. The first test plays
 * on the real server through PlayedTable. The others send exact messages with ToldTable.Tell, let
 * time pass with Run, and read the panels, the labels or the chips at a chosen instant. The length
 * of each Run therefore matters: it decides which animation is under way when the next message or
 * tap arrives.
 */
namespace Quellin.Game.Tests;

public class RoundTests
{
    [Fact]
    public async Task A_round_leads_from_the_deal_to_the_scoreboard_and_the_next_round()
    {
        await using var table = await PlayedTable.Join();
        // Two cards or more must lie on the pile for the snapshot to show a trick in progress.
        await table.PlayUntil(() => table.Model.GameState == FsmState.PLAY_TURN_ME && table.Game.Find<Pile>()!.PileSize > 1);
        // the panel opens by itself at the first table
        if (table.Game.Find<TableCardsPanelController>() is { IsOpen: true } cards) cards.Toggle();
        await table.Game.Run(1);
        table.Game.Snapshot("table-trick");
        await table.PlayUntil(() => table.Model.round == 2);
        // The round number changes before the new hand is complete, so the test also waits for the
        // twelfth card.
        await table.PlayUntil(() => table.Model.GameState == FsmState.GAME_START && table.Game.Get<HandModel>().NumberOfCards == 12);
        Assert.Equal(2, table.Model.roundResultHistory!.Count);
        Assert.Null(table.Game.Find<HeaderController>()!.GetScoreController().Trump); // that of the first round is over
        // Points can be negative, hence the absolute values: totals of -4 and 0 have the maximum
        // 0, but their absolute values have the maximum 4.
        Assert.NotEqual(0, table.Model.roundResultHistory[0].roundScoreTeam!.Max(team => Math.Abs(team.totalPoints)));
    }

    [Fact]
    public void The_bet_is_paid_once_in_a_game()
    {
        using var table = new ToldTable();
        var user = table.Get<UserModel>().user;
        (user.chips, table.Model.betAmount) = (1_000, 100);
        table.Tell(ToldTable.Deal());
        table.Tell(new GameDataUpdateResponse { gameData = new() { gameState = (int)ServerGameState.GAME_PREPARE, roundNumber = 1 } });
        // The second deal belongs to the same game. One payment leaves 1,000 - 100 = 900 chips;
        // another one for this deal or for the table update above would leave 800.
        table.Tell([.. ToldTable.Cards("s2 s3 s4 s5"), new TurnResultResponse(), new RoundResultResponse { result = new() }, ToldTable.Deal(round: 2)]);
        Assert.Equal((2, 900), (table.Model.round, user.chips));
    }

    [Fact]
    public void The_felt_shows_who_is_bidding_except_for_the_player()
    {
        using var table = new ToldTable();
        table.Tell(ToldTable.Deal());
        table.Run(11);
        table.Tell(new NextBidderResponse { position = 3, bidSeconds = 15 });
        table.Run(0.1);
        Assert.Equal(["Choose your bid Guest3"], OnFelt());
        table.Tell(new MakeBidResponse { position = 3 }, new NextBidderResponse { position = 0, bidSeconds = 15 });
        table.Run(0.3);
        // Looks every tenth of a second until the player's own panel opens, so a text that appears
        // only briefly is found too.
        for (; table.Panel == ""; table.Run(0.1)) Assert.Empty(OnFelt());
        Assert.Empty(OnFelt());

        // Labels whose parent is asleep are left out, since they aren't on the screen.
        IEnumerable<string> OnFelt() => table.All<GameTableInfoController>().Single().Children.Where(part => part.Awake)
            .SelectMany(part => part.Children).OfType<Label>().Select(label => label.Text);
    }

    [Fact]
    public void Discard_has_no_effect_while_the_cards_that_the_server_has_chosen_leave()
    {
        using var table = new ToldTable();
        int sent = 0;
        // Counts what the client would send to the server; a working tap on Discard would make it
        // 1.
        table.Get<CompleteKittyRequestSignal>().Add(_ => sent++);
        table.Tell(ToldTable.Deal());
        table.Run(11);
        table.Tell(new ChooseKittyTimerResponse { time = 30, kittyCards = CardTable.Ids("d9 dT dJ dQ dK dA") });
        table.Run(4);
        table.Tell(new CompleteKittyResponse { playerHand = CardTable.Ids(ToldTable.Dozen) });
        // Half a second is short enough for the panel to be still there. The check of the button's
        // text below proves that the tap has a target.
        table.Run(0.5);
        var discard = table.All<KittyPanel>().Single().Find<Controls.Button>()!;
        Assert.Equal("Discard", discard.Text);
        table.Tap(discard.Middle);
        Assert.Equal(0, sent);
    }

    [Fact]
    public void The_remaining_cards_panel_closes_for_the_kitty_and_opens_again()
    {
        using var table = new ToldTable();
        var cards = table.All<HeaderController>().Single().CardsPanel;
        // Opened before the deal, so the panel has an open state to return to after the kitty.
        cards.Open();
        table.Tell(ToldTable.Deal());
        table.Run(11);
        table.Tell(new ChooseKittyTimerResponse { time = 30, kittyCards = CardTable.Ids("d9 dT dJ dQ dK dA") });
        table.Run(4);
        Assert.Equal(("KittyPanel", false), (table.Panel, cards.IsOpen));
        table.Tell(new CompleteKittyResponse { playerHand = CardTable.Ids(ToldTable.Dozen) });
        table.Run(4);
        Assert.Equal(("", true), (table.Panel, cards.IsOpen));
    }
}
