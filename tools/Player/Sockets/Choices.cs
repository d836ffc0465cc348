using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>Decides for a player: mostly sensible, sometimes at random, so that rare cases of the rules occur too.</summary>
sealed class Choices(Random random)
{
    /// <summary>A hand is good for a bid of its strength minus this.</summary>
    const int Margin = 5, SoloMargin = 2;

    static readonly Ranking[] Rankings = [.. from trump in "hsdc" from isLow in new[] { false, true } select new Ranking(trump, isLow)];

    public IEnumerable<Request> For(Board board, Mode mode)
    {
        int[] hand = board.Game.hand!;
        var suit = Rankings.MaxBy(ranking => Strength(hand, ranking));
        int trump = "-hsdc".IndexOf(suit.Trump), rankRule = suit.IsLow ? 2 : 1;
        return board.Game.GetServerGameState switch
        {
            ServerGameState.MAKE_BID => Bid(Strength(hand, suit), board.Sheet, mode),
            ServerGameState.CHOOSE_TRUMP => [new ChooseTrumpRequest(trump)],
            ServerGameState.CHOOSE_RANK_RULE => [new ChooseRankRuleRequest(rankRule)],
            ServerGameState.CHOOSE_TRUMP_AND_RANK_RULE => [new ChooseTrumpAndRankRuleRequest(rankRule, trump)],
            ServerGameState.KITTY => [Discard(board)],
            _ => [new ThrowCardRequest(Card(board), board.Game.turnNumber)],
        };
    }

    static int Strength(int[] hand, Ranking ranking) => hand.Count(card => ranking.SuitOf(card) == ranking.Trump || CardsHelper.GetName(card)[1] == 'A');

    /// <summary>Usually the next higher bid, sometimes any other. As in the real game, the selection is sent before the final bid.</summary>
    IEnumerable<Request> Bid(int strength, RoundResult sheet, Mode mode)
    {
        int next = mode.PlaceOf(sheet.bidAmount, sheet.rankRule) + 1;
        int most = strength - (mode.IsSolo ? SoloMargin : Margin) - random.Next(2);
        if (next == mode.Bids.Length || mode.Bids[next].Amount > most) return [MakeBidRequest.Pass()];
        var (amount, rule) = mode.Bids[random.Next(8) > 0 ? next : random.Next(next, mode.Bids.Length)];
        return [new MakeBidRequest(-1, (int)rule, amount), new MakeBidRequest(1, (int)rule, amount)];
    }

    /// <summary>Selects the lowest cards one after the other, and sometimes takes one back.</summary>
    Request Discard(Board board)
    {
        var (ranking, away) = (board.Ranking, board.Game.discardedKittyCards!);
        if (away.Length == Board.Kitty) return random.Next(4) > 0 ? new CompleteKittyRequest() : new ChooseKittyRequest(away[random.Next(away.Length)], 0);
        return new ChooseKittyRequest(board.Game.hand!.Except(away).OrderBy(card => ranking.SuitOf(card) == ranking.Trump).ThenBy(ranking.RankOf).First(), 1);
    }

    /// <summary>The strongest card if it wins the trick so far, otherwise the weakest.</summary>
    static int Card(Board board)
    {
        var (ranking, trick) = (board.Ranking, board.Game.cardsOnGround!);
        var cards = board.Game.possibleCards!.OrderBy(card => ranking.SuitOf(card) == ranking.Trump).ThenBy(ranking.RankOf).ToList();
        bool wins = trick.Length == 0 ? CardsHelper.GetName(cards[^1])[1] is 'A' or 'L' or 'B' : ranking.Beats(cards[^1], trick[ranking.Winner(trick)]);
        return wins ? cards[^1] : cards[0];
    }
}
