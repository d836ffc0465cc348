/*
 * Plays whole games in memory, without a server or a clock, and checks their results. The helper
 * Play runs a Game to its end and hands each Decision to a callback, which lets the computer
 * choose, lets the time run out or gives an answer. The seed fixes the cards, so two runs with one
 * seed can be compared.
 */
using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class GameTests
{
    [Theory]
    [InlineData(GameType.Quellin, false, 2.8, 4)]
    [InlineData(GameType.Quellin, true, 5.5, 7)]
    [InlineData(GameType.Tamble, false, 4.5, 5.5)]
    [InlineData(GameType.Tamble, true, 6, 7)]
    public void Computer_players_keep_most_bids_and_finish_their_games(GameType type, bool isSolo, double fewest, double most)
    {
        const int games = 200;
        var mode = Mode.Of(type, isSolo);
        var sheets = Enumerable.Range(0, games).SelectMany(seed => Play(mode, seed, decision => decision.LetComputerChoose()).History).ToList();
        // This is the average number of rounds per game: 560 sheets from 200 games would give 2.8.
        Assert.InRange(sheets.Count / (double)games, fewest, most);
        // Modes without an auction have no bidder to judge. In the others the bidder must win
        // points in 60 to 95 % of the rounds.
        if (mode.Auction is not null)
            Assert.InRange(sheets.Average(sheet => sheet.roundScorePlayer![sheet.bidOwnerPosition].roundPoints > 0 ? 1.0 : 0), 0.6, 0.95);
    }

    [Fact]
    public void The_winners_share_all_bets()
    {
        const long pot = 4_001; // no number of winners can divide it
        var games = Enumerable.Range(0, 300).Select(seed => Play(Mode.PlainSolo, seed, decision => decision.LetComputerChoose()));
        // The games are played lazily, so this stops at the first one with several winners. First
        // throws if none of the 300 seeds gives a tie.
        var tie = games.First(game => Enumerable.Range(0, 4).Count(seat => game.PlaceOf(seat) == 1) > 1);
        Assert.Equal(pot, Enumerable.Range(0, 4).Sum(seat => tie.ShareOf(seat, pot)));
    }

    [Fact]
    public void The_dealer_must_bid_if_nobody_else_does()
    {
        var bids = new List<Response>();
        Play(Mode.Main, seed: 1, decision =>
        {
            // The decision has to be made before Tell can report it. Of four bids in a round, the
            // first three are passes and the dealer's is a confirmed 3.
            decision.RunOut();
            if (decision is BidDecision) bids.Add(decision.Tell(0));
        });
        Assert.All(bids.Chunk(4), round => Assert.Equal([(0, 0), (0, 0), (0, 0), (1, 3)],
            round.Cast<MakeBidResponse>().Select(bid => (bid.isConfirmed, bid.bidAmount))));
    }

    [Fact]
    public void In_Tamble_the_trump_changes_each_round() =>
        Assert.Equal([1, 2, 3, 4, 0, 1],
            Play(Mode.PlainSolo with { Upper = new(0, 0, 60) }, seed: 1, decision => decision.RunOut()).History.Take(6).Select(sheet => sheet.trump));

    [Theory]
    [InlineData(GameType.Quellin, false)]
    [InlineData(GameType.Quellin, true)]
    public void An_invalid_decision_is_replaced_by_the_default_choice(GameType type, bool isSolo)
    {
        var mode = Mode.Of(type, isSolo);
        var silent = Play(mode, seed: 1, decision => decision.RunOut());
        // Each kind of question gets an unsuitable answer, such as card 99. Answer must still
        // return true, and the history must equal that of a player who lets the time run out.
        var foolish = Play(mode, seed: 1, decision => Assert.True(decision.Answer(decision.Ask(Table.Watching, 15) switch
        {
            NextBidderResponse => new MakeBidRequest(1, 1, 99),
            ChooseTrumpTimerResponse => new ChooseTrumpRequest(9),
            ChooseRankRuleTimerResponse => new ChooseRankRuleRequest(9),
            ChooseTrumpAndRankRuleTimerResponse => new ChooseTrumpAndRankRuleRequest(9, 1),
            ChooseKittyTimerResponse => new CompleteKittyRequest(),
            NextUserResponse question => new ThrowCardRequest(99, question.turnNumber),
            var other => throw new InvalidOperationException($"{other}"),
        })));
        Assert.Equivalent(silent.History, foolish.History, strict: true);
    }

    static Game Play(Mode mode, int seed, Action<Decision> decide)
    {
        var game = new Game(mode, mode.Lower.Usual, mode.Upper.Usual, new(seed));
        // The game goes on only when the loop asks for the next step, so the callback must have
        // settled the decision by then.
        foreach (var step in game.Play())
            if (step is Decision decision) decide(decision);
        return game;
    }
}
