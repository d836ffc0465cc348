using Quellin.Protocol;

namespace Quellin.Server.Tests;

public class GameTests
{
    [Theory]
    [InlineData(GameType.Quellin, false, 3.7, 5)]
    [InlineData(GameType.Quellin, true, 5.5, 7)]
    [InlineData(GameType.Tamble, false, 4.5, 5.5)]
    [InlineData(GameType.Tamble, true, 6, 7)]
    public void Computer_players_bid_what_they_can_make_and_bring_games_to_an_end(GameType type, bool isSolo, double fewest, double most)
    {
        var mode = Mode.Of(type, isSolo);
        int rounds = 0, bids = 0, made = 0;
        const int games = 300;
        for (var seed = 0; seed < games; seed++)
        {
            var game = new Game(mode, mode.Lower.Usual, mode.Upper.Usual, new(seed));
            foreach (var step in game.Play()) (step as Decision)?.LetComputerChoose();
            rounds += game.History.Count;
            bids += game.History.Count(sheet => sheet.bidAmount > 0);
            made += game.History.Count(sheet => sheet.bidAmount > 0 && sheet.roundScorePlayer![sheet.bidOwnerPosition].roundPoints > 0);
        }
        Assert.InRange(rounds / (double)games, fewest, most);
        if (mode.Auction is not null) Assert.InRange(made / (double)bids, 0.65, 0.95);
    }
}
