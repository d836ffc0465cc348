using Quellin.Protocol;
using static Quellin.Player.RuleException;
using static Quellin.Protocol.ProtocolConstants;

namespace Quellin.Player;

/// <summary>
/// Follows a game from one seat. It knows which message must come next, and checks each against the rules. Its state has the form of the
/// server's snapshots, so that the two can be compared.
/// </summary>
/// <param name="seat">The player's seat, or -1 for a watcher.</param>
sealed partial class Board(Mode mode, int seat, JoinTableResponse table)
{
    public const int Kitty = 6;
    const int Anybody = -1;

    readonly TurnCycle cycle = new();
    (int Command, int Seat) due = (updatedUserHandCommand, Anybody);

    public GameDataUpdate Game { get; private set; } = new() { roundResultHistory = [], hand = [] };
    public RoundResult Sheet => Game.currentRoundResult!;
    public Ranking Ranking => Ranking.Of(Sheet);

    /// <summary>A game is in progress.</summary>
    public bool IsRunning => due != (updatedUserHandCommand, Anybody);

    /// <summary>The game waits for somebody's decision.</summary>
    public bool IsOpen => due.Command == AnswerIn(Game.GetServerGameState);
    public bool IsMine => IsOpen && due.Seat == seat;

    /// <summary>The number of cards that the player has played in this round.</summary>
    int Played => Game.turnNumber == 0 ? 0 : Game.turnNumber - (((seat - Game.firstPlayerPosition) & 3) < Trick.Length ? 0 : 1);

    public void Follow(Response message)
    {
        bool isDue = message.command == due.Command && (due.Seat is Anybody || SeatOf(message) == due.Seat);
        bool isEarlyEnd = message is FastGameEndResponse { caseID: TakesAll } && MayTakeAll;
        if (!isDue && !isEarlyEnd) throw new RuleException($"{GetResponseName(due.Command)} for seat {due.Seat} was expected.");
        cycle.Follow(message, SeatOf(message) == seat);
        due = message switch
        {
            UpdatedUserHandResponse deal => Deal(deal),
            NextBidderResponse => Ask(ServerGameState.MAKE_BID),
            MakeBidResponse bid => Bid(bid),
            ChooseTrumpTimerResponse => Ask(ServerGameState.CHOOSE_TRUMP),
            ChooseTrumpResponse choice => Choose(choice.trump, Sheet.rankRule),
            ChooseRankRuleTimerResponse => Ask(ServerGameState.CHOOSE_RANK_RULE),
            ChooseRankRuleResponse choice => Choose(0, choice.rankRule),
            ChooseTrumpAndRankRuleTimerResponse => Ask(ServerGameState.CHOOSE_TRUMP_AND_RANK_RULE),
            ChooseTrumpAndRankRuleResponse choice => Choose(choice.trump, choice.rankRule),
            ChooseKittyTimerResponse kitty => TakeKitty(kitty.kittyCards),
            CompleteKittyResponse hand => Discard(hand.playerHand),
            NextUserResponse turn => AskCard(turn),
            ThrowCardResponse card => Throw(card),
            TurnResultResponse => TakeTrick(),
            FastGameEndResponse end => EndEarly(end),
            RoundResultResponse => (updatedUserHandCommand, After(Game.dealerPosition)),
            GameResultResponse => (updatedUserHandCommand, Anybody),
            _ => throw new RuleException("This message isn't part of a game."),
        };
    }

    /// <summary>The player has sent a card.</summary>
    public void Play() => cycle.Play();

    /// <summary>Continues from a snapshot, which must agree with what was known before.</summary>
    public void Adopt(GameDataUpdate game)
    {
        var (state, isMine) = (game.GetServerGameState, game.currentPlayerPosition == seat);
        if ((game.GameId, game.roundNumber) == (Game.GameId, Game.roundNumber))
            Require(Hand.All(game.hand!.Contains) && SameCards(game.discardedKittyCards, Game.discardedKittyCards!));
        Game = game;
        Require(Hand.Length == (seat < 0 ? 0 : mode.HandSize - Played + (isMine && state is ServerGameState.KITTY ? Kitty : 0)));
        Require(SameCards(game.possibleCards, isMine && state is ServerGameState.PLAY ? Ranking.Allowed(Hand, Trick) : []));
        gone = [.. Trick, .. game.discardedKittyCards!];
        review = new();
        due = state is ServerGameState.GAME_PREPARE ? AfterDeal : (AnswerIn(state), game.currentPlayerPosition);
        cycle.Reset(state, isMine);
    }

    static int SeatOf(Response message) => message switch
    {
        UpdatedUserHandResponse deal => deal.dealerPosition,
        NextBidderResponse question => question.position,
        MakeBidResponse bid => bid.position,
        ChooseTrumpTimerResponse question => question.position,
        ChooseTrumpResponse choice => choice.position,
        ChooseRankRuleTimerResponse question => question.position,
        ChooseRankRuleResponse choice => choice.position,
        ChooseTrumpAndRankRuleTimerResponse question => question.position,
        ChooseTrumpAndRankRuleResponse choice => choice.position,
        ChooseKittyTimerResponse question => question.position,
        CompleteKittyResponse hand => hand.position,
        NextUserResponse turn => turn.position,
        ThrowCardResponse card => card.position,
        TurnResultResponse trick => trick.position,
        _ => Anybody,
    };

    static int AnswerIn(ServerGameState state) => state switch
    {
        ServerGameState.MAKE_BID => makeBidCommand,
        ServerGameState.CHOOSE_TRUMP => chooseTrumpCommand,
        ServerGameState.CHOOSE_RANK_RULE => chooseRankRuleCommand,
        ServerGameState.CHOOSE_TRUMP_AND_RANK_RULE => chooseTrumpAndRankRuleCommand,
        ServerGameState.KITTY => completeKittyCommand,
        ServerGameState.PLAY => throwCardCommand,
        _ => 0,
    };

    static int After(int seat) => (seat + 1) % 4;

    static bool SameCards(IEnumerable<int>? some, IEnumerable<int> others) => some is not null && some.Order().SequenceEqual(others.Order());
}
