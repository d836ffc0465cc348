using Quellin.Protocol;
using static Quellin.Player.Complaint;
using static Quellin.Protocol.ProtocolConstants;

namespace Quellin.Player;

/// <summary>
/// A game as somebody at the table sees it. It says what has to come next, and judges what comes. What it knows has the form of a snapshot.
/// </summary>
/// <param name="seat">The own one; -1 for who watches.</param>
sealed partial class Board(Mode mode, int seat, JoinTableResponse table)
{
    public const int Kitty = 6;
    const int Anybody = -1;

    readonly TurnCycle cycle = new();
    (int Command, int Seat) due = (updatedUserHandCommand, Anybody);

    public GameDataUpdate Game { get; private set; } = new() { roundResultHistory = [], hand = [] };
    public RoundResult Sheet => Game.currentRoundResult!;
    public Ranking Ranking => Ranking.Of(Sheet);

    /// <summary>A game has begun and has not ended.</summary>
    public bool IsRunning => due != (updatedUserHandCommand, Anybody);

    /// <summary>Somebody has to decide.</summary>
    public bool IsOpen => due.Command == AnswerIn(Game.GetServerGameState);
    public bool IsMine => IsOpen && due.Seat == seat;

    /// <summary>How many cards the player has let go in this round.</summary>
    int Played => Game.turnNumber == 0 ? 0 : Game.turnNumber - (((seat - Game.firstPlayerPosition) & 3) < Trick.Length ? 0 : 1);

    public void Follow(Response message)
    {
        bool isDue = message.command == due.Command && (due.Seat is Anybody || SeatOf(message) == due.Seat);
        bool isEarlyEnd = message is FastGameEndResponse { caseID: TakesAll } && MayTakeAll;
        if (!isDue && !isEarlyEnd) throw new Complaint($"{GetResponseName(due.Command)} for seat {due.Seat} should come.");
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
            _ => throw new Complaint("This doesn't belong to a game."),
        };
    }

    /// <summary>The player lets go of a card.</summary>
    public void Play() => cycle.Play();

    /// <summary>Goes on from a snapshot. What was known before must be in it.</summary>
    public void Adopt(GameDataUpdate game)
    {
        var (state, isMine) = (game.GetServerGameState, game.currentPlayerPosition == seat);
        if ((game.GameId, game.roundNumber) == (Game.GameId, Game.roundNumber))
            Unless(Hand.All(game.hand!.Contains) && SameCards(game.discardedKittyCards, Game.discardedKittyCards!));
        Game = game;
        Unless(Hand.Length == (seat < 0 ? 0 : mode.HandSize - Played + (isMine && state is ServerGameState.KITTY ? Kitty : 0)));
        Unless(SameCards(game.possibleCards, isMine && state is ServerGameState.PLAY ? Ranking.Allowed(Hand, Trick) : []));
        (gone, review) = ([.. Trick, .. game.discardedKittyCards!], new());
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
