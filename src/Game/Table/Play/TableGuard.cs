using Quellin.Framework;
using Quellin.Protocol;
using static Quellin.Protocol.ServerGameState;

namespace Quellin.Game;

/// <summary>
/// Keeps from the table what can't be: a seat, a card or a rule that doesn't exist, an answer that nobody was asked for, a trick without
/// four cards. Then the server is asked for the whole table. It follows the messages as they come, whatever the screen still shows.
/// </summary>
public sealed class TableGuard(GameModel game, UserModel userModel, GameDataUpdateRequestSignal askForTable, IKeltraLogger logger)
{
    const int Seats = SeatPlaces.Count;

    enum Phase { BeforeGame, Choices, Tricks, EndedEarly, BetweenRounds }

    Phase phase;
    int inTrick;
    (ServerGameState About, int Seat, Response Message)? question;

    /// <summary>The server still waits for the answer to this.</summary>
    public bool IsOpen(Response asked) => question?.Message == asked;

    /// <summary>Once for each of the server's messages. Those that aren't about a table pass.</summary>
    public bool Admits(Response message)
    {
        if (!message.isSuccess())
        {
            if (IsMove(message)) Doubt("The server has refused the player's move.");
            return true;
        }
        if (message is JoinTableResponse table ? Join(table) : Follow(message) is not { } fits || fits && game.players != null) return true;
        string complaint = $"{ProtocolConstants.GetResponseName(message.command)} doesn't fit the table and is ignored.";
        if (message is GameDataUpdateResponse) logger.W(complaint); // the next one would be no better
        else Doubt(complaint);
        return false;
    }

    /// <summary>The table may be another one than the server's.</summary>
    public void Doubt(string why)
    {
        logger.W(why);
        if (game.players != null) askForTable.Dispatch();
    }

    // Whether it fits; nothing if it is no news of a table. Checks come first in each line, for Ask, Answer and GoOn move the guard on.
    bool? Follow(Response message) => message switch
    {
        GameStartCountdownResponse => phase == Phase.BeforeGame,
        UpdatedUserHandResponse deal => !IsInRound && deal.round == game.round + 1 && IsSeat(deal.dealerPosition)
            && AreCardsOf(game.MyPosition, deal.hand) && GoOn(Phase.Choices),
        NextBidderResponse next => Ask(MAKE_BID, next.position, next),
        MakeBidResponse { isConfirmed: -1 } thought => IsSeat(thought.position),
        MakeBidResponse bid => (bid.isConfirmed != 1 || IsRule(bid.rankRule)) && Answer(MAKE_BID, bid.position),
        ChooseTrumpTimerResponse next => Ask(CHOOSE_TRUMP, next.position, next),
        ChooseTrumpResponse choice => Answer(CHOOSE_TRUMP, choice.position),
        ChooseRankRuleTimerResponse next => Ask(CHOOSE_RANK_RULE, next.position, next),
        ChooseRankRuleResponse choice => IsRule(choice.rankRule) && Answer(CHOOSE_RANK_RULE, choice.position),
        ChooseTrumpAndRankRuleTimerResponse next => Ask(CHOOSE_TRUMP_AND_RANK_RULE, next.position, next),
        ChooseTrumpAndRankRuleResponse choice => IsRule(choice.rankRule) && Answer(CHOOSE_TRUMP_AND_RANK_RULE, choice.position),
        ChooseKittyTimerResponse next => AreCardsOf(next.position, next.kittyCards) && Ask(KITTY, next.position, next),
        CompleteKittyResponse done => AreCardsOf(done.position, done.playerHand) && Answer(KITTY, done.position) && GoOn(Phase.Tricks),
        NextUserResponse next => inTrick < Seats && AreCardsOf(next.position, next.possibleCards) && Ask(PLAY, next.position, next),
        ThrowCardResponse played => AreCards([played.cardID]) && Answer(PLAY, played.position) && GoOn(Phase.Tricks, inTrick + 1),
        TurnResultResponse taken => inTrick == Seats && IsSeat(taken.position) && GoOn(Phase.Tricks),
        FastGameEndResponse end => IsBetweenTricks && (end.hands ?? []).All(hand => hand != null && IsSeat(hand.position) && AreCards(hand.cards))
            && GoOn(Phase.EndedEarly),
        RoundResultResponse end => IsBetweenTricks && IsSheet(end.result) && GoOn(Phase.BetweenRounds),
        GameResultResponse end => IsWhole(end.results) && End(),
        GameDataUpdateResponse { gameData: var data } => data != null && IsSound(data) && Adopt(data, message),
        UserJoinedTableResponse guest => guest.position == QuellinConstants.SpectatorPosition || guest.User.UserId == userModel.user.longUID
            || IsSeat(guest.position) && !IsOwn(guest.position),
        LeaveTableNotifyResponse guest => !IsOwn(guest.userLeft),
        _ => null
    };

    bool IsInRound => phase is not (Phase.BeforeGame or Phase.BetweenRounds);
    bool IsBetweenTricks => phase is Phase.Tricks or Phase.EndedEarly && inTrick == 0 && question == null;

    bool Join(JoinTableResponse table)
    {
        string? uid = userModel.user.uid;
        return (IsSeat(table.PositionOf(uid)) || table.spectators?.Exists(watcher => watcher.uid == uid) == true) && GoOn(Phase.BeforeGame);
    }

    // Chips are paid with it, so it counts at any time. If the game goes on after all, the whole table comes again.
    bool End()
    {
        if (IsInRound && !IsBetweenTricks) Doubt("The game has ended in the middle of a round.");
        return GoOn(Phase.BeforeGame);
    }

    bool Adopt(GameDataUpdate data, Response message)
    {
        bool asks = data.IsPlayState || data.HasCardDealingFinished;
        GoOn(data.IsPlayState ? Phase.Tricks : asks || data.IsGamePrepareState ? Phase.Choices : Phase.BeforeGame, data.cardsOnGround?.Length ?? 0);
        return !asks || Ask(data.GetServerGameState, data.currentPlayerPosition, message);
    }

    bool Ask(ServerGameState about, int seat, Response message)
    {
        bool fits = question == null && IsSeat(seat) && (phase == Phase.Choices || phase == Phase.Tricks && about == PLAY);
        if (fits) question = (about, seat, message);
        return fits;
    }

    bool Answer(ServerGameState about, int seat) => question?.About == about && question?.Seat == seat && GoOn(phase, inTrick);

    bool GoOn(Phase next, int cards = 0)
    {
        (phase, inTrick, question) = (next, cards, null);
        return true;
    }

    bool IsOwn(long seat) => seat == game.MyPosition && game.IsUserPlayer();

    // Only the player's own ones have to be told.
    bool AreCardsOf(int seat, int[]? cards) => AreCards(cards) && (cards is { Length: > 0 } || !IsOwn(seat));

    static bool IsMove(Response message) => message is MakeBidResponse or ChooseTrumpResponse or ChooseRankRuleResponse
        or ChooseTrumpAndRankRuleResponse or ChooseKittyResponse or CompleteKittyResponse or ThrowCardResponse;

    static bool IsSound(GameDataUpdate data) => AreCards([.. data.hand ?? [], .. data.cardsOnGround ?? []]) && data.cardsOnGround is not { Length: > Seats }
        && (data.currentRoundResult == null || IsSheet(data.currentRoundResult)) && (data.roundResultHistory ?? []).TrueForAll(IsSheet)
        && (data.playerBids ?? []).All(bid => bid != null && (bid.IsConfirmed != 1 || IsRule(bid.RankRule)));

    static bool IsSheet(RoundResult? sheet) => sheet != null && IsRule(sheet.rankRule) && IsWhole(sheet.roundScorePlayer) && IsWhole(sheet.roundScoreTeam);

    static bool IsWhole(object?[]? rows) => rows?.Contains(null) != true;

    static bool IsSeat(int seat) => seat is >= 0 and < Seats;

    static bool IsRule(int rule) => Enum.IsDefined((RankRule)rule);

    // Each of them once.
    static bool AreCards(int[]? cards) => cards == null || cards.All(card => card is > 0 and <= Deck.DECK_SIZE) && cards.Distinct().Count() == cards.Length;
}
