using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class GameTests
{
    [Theory]
    [InlineData(GameType.Quellin, false, 2.8, 4)]
    [InlineData(GameType.Quellin, true, 5.5, 7)]
    [InlineData(GameType.Tamble, false, 4.5, 5.5)]
    [InlineData(GameType.Tamble, true, 6, 7)]
    public void Computer_players_bid_what_they_can_make_and_bring_games_to_an_end(GameType type, bool isSolo, double fewest, double most)
    {
        const int games = 200;
        var mode = Mode.Of(type, isSolo);
        var sheets = Enumerable.Range(0, games).SelectMany(seed => Play(mode, seed, decision => decision.LetComputerChoose()).History).ToList();
        Assert.InRange(sheets.Count / (double)games, fewest, most);
        if (mode.Auction is not null)
            Assert.InRange(sheets.Average(sheet => sheet.roundScorePlayer![sheet.bidOwnerPosition].roundPoints > 0 ? 1.0 : 0), 0.6, 0.95);
    }

    [Fact]
    public void Winners_share_what_was_staked()
    {
        const long pot = 4_000;
        var games = Enumerable.Range(0, 300).Select(seed => Play(Mode.PlainSolo, seed, decision => decision.LetComputerChoose()));
        var tie = games.First(game => Enumerable.Range(0, 4).Count(seat => game.PlaceOf(seat) == 1) > 1);
        Assert.InRange(Enumerable.Range(0, 4).Sum(seat => tie.ShareOf(seat, pot)), pot - 3, pot);
    }

    [Fact]
    public void When_nobody_bids_the_dealer_has_to()
    {
        var bids = new List<Response>();
        Play(Mode.Main, seed: 1, decision =>
        {
            decision.RunOut();
            if (decision is BidDecision) bids.Add(decision.Tell(0));
        });
        Assert.All(bids.Chunk(4), round => Assert.Equal([(0, 0), (0, 0), (0, 0), (1, 3)],
            round.Cast<MakeBidResponse>().Select(bid => (bid.isConfirmed, bid.bidAmount))));
    }

    [Fact]
    public void Without_bids_each_round_has_another_trump() =>
        Assert.Equal([1, 2, 3, 4, 0, 1],
            Play(Mode.PlainSolo with { Upper = new(0, 0, 60) }, seed: 1, decision => decision.RunOut()).History.Take(6).Select(sheet => sheet.trump));

    [Theory]
    [InlineData(GameType.Quellin, false)]
    [InlineData(GameType.Quellin, true)]
    public void What_is_not_allowed_becomes_the_choice_of_a_time_out(GameType type, bool isSolo)
    {
        var mode = Mode.Of(type, isSolo);
        var silent = Play(mode, seed: 1, decision => decision.RunOut());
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
        foreach (var step in game.Play())
            if (step is Decision decision) decide(decision);
        return game;
    }
}
