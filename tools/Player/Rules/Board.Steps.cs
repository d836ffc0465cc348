using Quellin.Protocol;
using static Quellin.Player.RuleException;
using static Quellin.Protocol.ProtocolConstants;

namespace Quellin.Player;

// One method for each message. It updates the state and returns the command that must come next, with the seat that it must be about.
sealed partial class Board
{
    const int BidLost = (int)FastGameEndCase.Lost, TakesAll = (int)FastGameEndCase.TookAllTrics;

    /// <summary>Cards that have been played or discarded.</summary>
    HashSet<int> gone = [];
    Review review = new();

    int[] Trick => Game.cardsOnGround!;
    int[] Hand => Game.hand!;
    int Left => mode.HandSize - Game.turnNumber;
    bool MayEndEarly => mode is { HasBids: true, IsSolo: false } && Left >= 2;
    bool MayTakeAll => due.Command == nextUserCommand && MayEndEarly && Game.turnNumber > 0 && Trick.Length == 0;

    (int, int) AfterDeal => (mode.HasBids ? nextBidderCommand : nextUserCommand, After(Game.dealerPosition));

    (int, int) Deal(UpdatedUserHandResponse deal)
    {
        bool isFirst = !IsRunning;
        var history = isFirst ? [] : Game.roundResultHistory!;
        Require(deal.round == history.Count + 1 && (isFirst || deal.gameId == Game.GameId));
        Require(deal.hand!.Distinct().Count() == (seat < 0 ? 0 : mode.HandSize) && deal.hand!.All(mode.HasCard));
        Require(deal.trump == (mode.HasBids ? 0 : deal.round % 5));
        Game = new()
        {
            hand = deal.hand,
            roundResultHistory = history,
            currentRoundResult = Sheets.New(deal.trump, history.LastOrDefault()),
            dealerPosition = deal.dealerPosition,
            firstPlayerPosition = After(deal.dealerPosition),
            currentPlayerPosition = After(deal.dealerPosition),
            cardsOnGround = [],
            roundNumber = deal.round,
            gameState = (int)ServerGameState.GAME_PREPARE,
            possibleCards = [],
            discardedKittyCards = [],
            playerBids = [],
            GameId = deal.gameId,
        };
        gone = [];
        review = new();
        return AfterDeal;
    }

    (int, int) Ask(ServerGameState state)
    {
        Game.gameState = (int)state;
        Game.currentPlayerPosition = due.Seat;
        return (AnswerIn(state), due.Seat);
    }

    (int, int) Bid(MakeBidResponse bid)
    {
        var entry = new PlayerBid { IsConfirmed = bid.isConfirmed, RankRule = bid.rankRule, BidAmount = bid.bidAmount, Position = bid.position };
        Game.playerBids = [.. Game.playerBids!, entry];
        if (bid.isConfirmed == 1)
        {
            Require(mode.PlaceOf(bid.bidAmount, bid.rankRule) > mode.PlaceOf(Sheet.bidAmount, Sheet.rankRule));
            Sheet.bidAmount = bid.bidAmount;
            Sheet.rankRule = bid.rankRule;
            Sheet.bidOwnerPosition = bid.position;
        }
        else Require((bid.isConfirmed, bid.rankRule, bid.bidAmount) == (0, 0, 0));
        bool isOver = Game.playerBids.Length == 4 || mode.PlaceOf(Sheet.bidAmount, Sheet.rankRule) == mode.Bids.Length - 1;
        if (!isOver) return (nextBidderCommand, After(due.Seat));
        Require(Sheet.bidAmount > 0);
        return (QuestionAbout((RankRule)Sheet.rankRule), Sheet.bidOwnerPosition);
    }

    static int QuestionAbout(RankRule bid) => bid switch
    {
        RankRule.NOTRUMP => chooseRankRuleTimerCommand,
        RankRule.TRUMP_SOLO => chooseTrumpAndRankRuleTimerCommand,
        _ => chooseTrumpTimerCommand,
    };

    (int, int) Choose(int trump, int rankRule)
    {
        Require((RankRule)Sheet.rankRule is RankRule.NOTRUMP ? trump == 0 : trump is >= 1 and <= 4);
        Require((RankRule)rankRule is RankRule.UPTOWN or RankRule.DOWNTOWN);
        Sheet.trump = trump;
        Sheet.rankRule = rankRule;
        return (chooseKittyTimerCommand, due.Seat);
    }

    (int, int) TakeKitty(int[]? cards)
    {
        Require(cards?.Length == (due.Seat == seat ? Kitty : null));
        Game.hand = [.. Hand, .. cards ?? []];
        Require(Hand.Distinct().Count() == Hand.Length);
        return Ask(ServerGameState.KITTY);
    }

    /// <summary>The player selects a card for the discard, or takes it back.</summary>
    public void Pick(ChooseKittyResponse pick)
    {
        Require(IsMine && Hand.Contains(pick.cardID));
        var others = Game.discardedKittyCards!.Where(card => card != pick.cardID);
        Game.discardedKittyCards = [.. pick.action == 1 ? others.Append(pick.cardID) : others];
    }

    (int, int) Discard(int[]? left)
    {
        Require(left?.Length == (due.Seat == seat ? mode.HandSize : null));
        if (left is not null)
        {
            int[] away = [.. Hand.Except(left)];
            Require(away.Length == Kitty && Game.discardedKittyCards!.All(away.Contains));
            Game.hand = left;
            Game.discardedKittyCards = away;
            gone = [.. away];
        }
        if (!mode.IsSolo) Sheet.AddBooks(mode, due.Seat, 1);
        Game.firstPlayerPosition = due.Seat;
        return (nextUserCommand, due.Seat);
    }

    (int, int) AskCard(NextUserResponse turn)
    {
        if (Trick.Length == 0) Game.turnNumber++;
        Require(turn.turnNumber == Game.turnNumber);
        Require(SameCards(turn.possibleCards, due.Seat == seat ? Ranking.Allowed(Hand, Trick) : []));
        Game.possibleCards = turn.possibleCards;
        return Ask(ServerGameState.PLAY);
    }

    (int, int) Throw(ThrowCardResponse card)
    {
        Require(card.turnNumber == Game.turnNumber && mode.HasCard(card.cardID) && gone.Add(card.cardID));
        Require(due.Seat == seat ? Game.possibleCards!.Contains(card.cardID) : !Hand.Contains(card.cardID));
        Game.hand = [.. Hand.Where(own => own != card.cardID)];
        Game.cardsOnGround = [.. Trick, card.cardID];
        Game.possibleCards = [];
        return Trick.Length < 4 ? (nextUserCommand, After(due.Seat)) : (turnResultCommand, (Game.firstPlayerPosition + Ranking.Winner(Trick)) % 4);
    }

    (int, int) TakeTrick()
    {
        review.Add(Game.firstPlayerPosition, Trick);
        Sheet.AddBooks(mode, due.Seat, 1);
        Game.firstPlayerPosition = due.Seat;
        Game.cardsOnGround = [];
        if (Left == 0) return Score([[], [], [], []]);
        return MayEndEarly && !Sheet.CanMakeBid(mode, Left) ? (fastGameEndCommand, Anybody) : (nextUserCommand, due.Seat);
    }

    (int, int) EndEarly(FastGameEndResponse end)
    {
        List<int>[] hands = [.. end.hands!.OrderBy(hand => hand.position).Select(hand => hand.cards!.ToList())];
        Require(hands.Length == 4 && hands.All(hand => hand.Count == Left && !hand.Any(gone.Contains)));
        Require(seat < 0 || SameCards(hands[seat], Hand));
        int winner = end.caseID == BidLost ? After(Sheet.bidOwnerPosition) : due.Seat;
        if (end.caseID == TakesAll)
        {
            Require(Review.TakesAll(Ranking, winner, hands));
            Sheet.AddBooks(mode, winner, Left);
        }
        Require((end.winnerTeam, end.winnerUserPosition % 2, end.winnerBooksTotal) == (winner % 2, winner % 2, Sheet.BooksOf(mode, winner)));
        return Score(hands);
    }

    (int, int) Score(List<int>[] left)
    {
        if (review.Tricks == Game.turnNumber) review.Check(Ranking, left, mode is { HasBids: true, IsSolo: false });
        Sheet.Close(mode);
        Game.roundResultHistory!.Add(Sheet);
        return (Sheet.roundScorePlayer!.Any(row => IsLast(row.totalPoints)) ? gameResultCommand : roundResultCommand, Anybody);
    }

    bool IsLast(int total) => total >= table.maxGameLimit || table.minGameLimit != 0 && total <= table.minGameLimit;
}
