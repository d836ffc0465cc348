using System.Text.Json;
using Quellin.Server;

namespace Quellin.Trials;

/// <summary>Plays whole games of the current computer players against the earlier ones, from each side of the table.</summary>
static class Players
{
    /// <summary>The share of games that the current players have to win, in per cent. Equal players would win 50 and 25.</summary>
    const double TeamGoal = 62, SoloGoal = 29;

    public static int Run(string[] args)
    {
        int seeds = args.Number("seeds", 1500);
        double main = Won(Mode.Main, seeds), plain = Won(Mode.Plain, seeds);
        double solo = Won(Mode.MainSolo, seeds), plainSolo = Won(Mode.PlainSolo, seeds);
        var (forcedBids, bidsMade) = Bids(seeds);
        Console.WriteLine(JsonSerializer.Serialize(new { main, plain, solo, plainSolo, forcedBids, bidsMade }));
        return Math.Min(main, plain) >= TeamGoal && Math.Min(solo, plainSolo) >= SoloGoal && forcedBids < 30 && bidsMade >= 65 ? 0 : 1;
    }

    static double Won(Mode mode, int seeds)
    {
        double won = ParallelEnumerable.Range(0, seeds * mode.Sides).Sum(number =>
        {
            int side = number % mode.Sides;
            var game = Play(mode, number / mode.Sides, seat => seat % mode.Sides == side);
            int winners = Enumerable.Range(0, mode.Sides).Count(other => game.PlaceOf(other) == 1);
            return game.PlaceOf(side) == 1 ? 1.0 / winners : 0;
        });
        return Percent(won, seeds * mode.Sides);
    }

    static (double Forced, double Made) Bids(int seeds)
    {
        int rounds = 0, forced = 0, made = 0;
        for (int seed = 0; seed < seeds; seed++)
        {
            var game = Play(Mode.Main, seed, _ => true, round =>
                forced += round.Bidder == round.Dealer && round.Bids.Count(bid => bid.Bid is null) == 3 ? 1 : 0);
            rounds += game.History.Count;
            made += game.History.Count(sheet => sheet.roundScorePlayer![sheet.bidOwnerPosition].roundPoints > 0);
        }
        return (Percent(forced, rounds), Percent(made, rounds));
    }

    /// <param name="isNew">Which seats use the current strategy.</param>
    /// <param name="bidsMade">Called with each round after its bids.</param>
    static Game Play(Mode mode, int seed, Func<int, bool> isNew, Action<Round>? bidsMade = null)
    {
        var game = new Game(mode, mode.Lower.Usual, mode.Upper.Usual, new(seed));
        foreach (var step in game.Play())
        {
            if (step is not Decision decision) continue;
            if (decision is RankingDecision) bidsMade?.Invoke(game.Round);
            if (isNew(decision.Seat)) decision.LetComputerChoose();
            else FormerStrategy.Decide(game.Round, decision);
        }
        return game;
    }

    static double Percent(double part, double whole) => Math.Round(100 * part / whole, 1);
}
