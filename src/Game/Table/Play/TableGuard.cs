using Quellin.Framework;
using Quellin.Protocol;
using static Quellin.Protocol.ProtocolConstants;
using static Quellin.Protocol.ServerGameState;

namespace Quellin.Game;

/// <summary>
/// Checks the server's messages before the table gets them. It keeps out seats, cards and rules that don't exist, answers to questions that
/// weren't asked, and tricks without four cards, and then requests the state of the whole table. It follows the messages as they arrive,
/// even while the screen still shows an earlier state.
/// </summary>
public sealed class TableGuard(GameModel game, UserModel userModel, GameDataUpdateRequestSignal askForTable, IKeltraLogger logger)
{
    const int Seats = SeatPlaces.Count;

    enum Phase { BeforeGame, Choices, Tricks, EndedEarly, BetweenRounds }

    Phase phase;
    int inTrick;
    Question? question;
    Response? questionMessage;

    bool IsInRound => phase is not (Phase.BeforeGame or Phase.BetweenRounds);
    bool IsBetweenTricks => phase is Phase.Tricks or Phase.EndedEarly && inTrick == 0 && question == null;

    /// <summary>True while the server waits for the answer to this question.</summary>
    public bool IsOpen(Response asked) => questionMessage == asked;

    /// <summary>Call it once for each of the server's messages.</summary>
    /// <returns>False if the message must be ignored. Messages that aren't about a table are always admitted.</returns>
    public bool Admits(Response message)
    {
        if (!message.isSuccess())
        {
            if (IsMove(message.command)) RequestTable("The server has refused the player's move.");
            return true;
        }
        if (message is GameDataUpdateResponse update) return AdmitsWholeTable(update);
        if (Fits(message) is not { } fits) return true;
        if (fits) Follow(message);
        bool hasTable = message is JoinTableResponse || game.players != null;
        if (fits && hasTable) return true;
        RequestTable(ComplaintAbout(message));
        return false;
    }

    /// <summary>Whether a player decides something in a game by this command.</summary>
    public static bool IsMove(int command) => command is makeBidCommand or chooseTrumpCommand or chooseRankRuleCommand
        or chooseTrumpAndRankRuleCommand or chooseKittyCommand or completeKittyCommand or throwCardCommand;

    /// <summary>Requests the state of the whole table, because the game's own may differ from the server's.</summary>
    public void RequestTable(string why)
    {
        logger.W(why);
        if (game.players != null) askForTable.Dispatch();
    }

    // If the state of the whole table is invalid, it isn't requested again: the next one would be the same.
    bool AdmitsWholeTable(GameDataUpdateResponse update)
    {
        bool fits = FollowWholeTable(update);
        if (fits && game.players != null) return true;
        logger.W(ComplaintAbout(update));
        return false;
    }

    bool FollowWholeTable(GameDataUpdateResponse update)
    {
        if (update.gameData is not { } data || !IsSound(data)) return false;
        bool hasQuestion = data.IsPlayState || data.HasCardDealingFinished;
        var next = data.IsPlayState ? Phase.Tricks : hasQuestion || data.IsGamePrepareState ? Phase.Choices : Phase.BeforeGame;
        Enter(next, data.cardsOnGround?.Length ?? 0);
        if (!hasQuestion) return true;

        var asked = new Question(data.GetServerGameState, data.currentPlayerPosition);
        if (!CanAsk(asked)) return false;
        Ask(asked, update);
        return true;
    }

    // Null if the message isn't about a table.
    bool? Fits(Response message)
    {
        if (QuestionIn(message) is { } asked) return CanAsk(asked) && HasValidChoices(message);
        if (AnswerIn(message) is { } answered) return question == answered && HasValidChoices(message);
        return message switch
        {
            JoinTableResponse table => HasPlaceForPlayer(table),
            GameStartCountdownResponse => phase == Phase.BeforeGame,
            UpdatedUserHandResponse deal => !IsInRound && deal.round == game.round + 1 && IsSeat(deal.dealerPosition)
                && AreCardsOf(game.MyPosition, deal.hand),
            MakeBidResponse selected => IsSeat(selected.position),
            TurnResultResponse taken => inTrick == Seats && IsSeat(taken.position),
            FastGameEndResponse end => IsBetweenTricks && (end.hands ?? []).All(IsValidHand),
            RoundResultResponse end => IsBetweenTricks && IsSheet(end.result),
            GameResultResponse end => IsWhole(end.results),
            UserJoinedTableResponse guest => guest.position == QuellinConstants.SpectatorPosition
                || guest.User.UserId == userModel.user.longUID || IsSeat(guest.position) && !IsOwn(guest.position),
            LeaveTableNotifyResponse guest => !IsOwn(guest.userLeft),
            _ => null
        };
    }

    void Follow(Response message)
    {
        if (QuestionIn(message) is { } asked) Ask(asked, message);
        else if (AnswerIn(message) != null) Enter(phase, inTrick);

        if (message is JoinTableResponse) Enter(Phase.BeforeGame);
        else if (message is UpdatedUserHandResponse) Enter(Phase.Choices);
        else if (message is CompleteKittyResponse or TurnResultResponse) Enter(Phase.Tricks);
        else if (message is ThrowCardResponse) Enter(Phase.Tricks, inTrick + 1);
        else if (message is FastGameEndResponse) Enter(Phase.EndedEarly);
        else if (message is RoundResultResponse) Enter(Phase.BetweenRounds);
        else if (message is GameResultResponse) EndGame();
    }

    // The result brings the chips that were won, so it is valid at any time. The whole table is requested in case the game continues.
    void EndGame()
    {
        if (IsInRound && !IsBetweenTricks) RequestTable("The game has ended in the middle of a round.");
        Enter(Phase.BeforeGame);
    }

    void Enter(Phase next, int cards = 0)
    {
        phase = next;
        inTrick = cards;
        question = null;
        questionMessage = null;
    }

    void Ask(Question asked, Response message)
    {
        question = asked;
        questionMessage = message;
    }

    bool CanAsk(Question next)
    {
        bool isTimeForIt = phase == Phase.Choices || phase == Phase.Tricks && next.About == PLAY;
        return question == null && isTimeForIt && IsSeat(next.Seat);
    }

    static Question? QuestionIn(Response message) => message switch
    {
        NextBidderResponse next => new(MAKE_BID, next.position),
        ChooseTrumpTimerResponse next => new(CHOOSE_TRUMP, next.position),
        ChooseRankRuleTimerResponse next => new(CHOOSE_RANK_RULE, next.position),
        ChooseTrumpAndRankRuleTimerResponse next => new(CHOOSE_TRUMP_AND_RANK_RULE, next.position),
        ChooseKittyTimerResponse next => new(KITTY, next.position),
        NextUserResponse next => new(PLAY, next.position),
        _ => null
    };

    // A bid that is only selected, with isConfirmed -1, is no answer yet.
    static Question? AnswerIn(Response message) => message switch
    {
        MakeBidResponse { isConfirmed: not -1 } bid => new(MAKE_BID, bid.position),
        ChooseTrumpResponse choice => new(CHOOSE_TRUMP, choice.position),
        ChooseRankRuleResponse choice => new(CHOOSE_RANK_RULE, choice.position),
        ChooseTrumpAndRankRuleResponse choice => new(CHOOSE_TRUMP_AND_RANK_RULE, choice.position),
        CompleteKittyResponse done => new(KITTY, done.position),
        ThrowCardResponse played => new(PLAY, played.position),
        _ => null
    };

    // Checks the cards and the rule in a question or an answer.
    bool HasValidChoices(Response message) => message switch
    {
        MakeBidResponse bid => bid.isConfirmed != 1 || IsRule(bid.rankRule),
        ChooseRankRuleResponse choice => IsRule(choice.rankRule),
        ChooseTrumpAndRankRuleResponse choice => IsRule(choice.rankRule),
        ChooseKittyTimerResponse next => AreCardsOf(next.position, next.kittyCards),
        CompleteKittyResponse done => AreCardsOf(done.position, done.playerHand),
        NextUserResponse next => inTrick < Seats && AreCardsOf(next.position, next.possibleCards),
        ThrowCardResponse played => AreCards([played.cardID]),
        _ => true
    };

    bool HasPlaceForPlayer(JoinTableResponse table)
    {
        string? uid = userModel.user.uid;
        return IsSeat(table.PositionOf(uid)) || table.spectators?.Exists(watcher => watcher.uid == uid) == true;
    }

    bool IsOwn(long seat) => seat == game.MyPosition && game.IsUserPlayer();

    // Only the player's own cards must be in the message; those of others may be missing.
    bool AreCardsOf(int seat, int[]? cards) => AreCards(cards) && (cards is { Length: > 0 } || !IsOwn(seat));

    static bool IsSound(GameDataUpdate data)
    {
        bool hasValidCards = AreCards([.. data.hand ?? [], .. data.cardsOnGround ?? []]) && data.cardsOnGround is not { Length: > Seats };
        bool hasValidSheets = (data.currentRoundResult == null || IsSheet(data.currentRoundResult))
            && (data.roundResultHistory ?? []).TrueForAll(IsSheet);
        bool hasValidBids = (data.playerBids ?? []).All(bid => bid != null && (bid.IsConfirmed != 1 || IsRule(bid.RankRule)));
        return hasValidCards && hasValidSheets && hasValidBids;
    }

    static bool IsSheet(RoundResult? sheet) =>
        sheet != null && IsRule(sheet.rankRule) && IsWhole(sheet.roundScorePlayer) && IsWhole(sheet.roundScoreTeam);

    static bool IsValidHand(FastGameEndHand? hand) => hand != null && IsSeat(hand.position) && AreCards(hand.cards);

    static bool IsWhole(object?[]? rows) => rows?.Contains(null) != true;

    static bool IsSeat(int seat) => seat is >= 0 and < Seats;

    static bool IsRule(int rule) => Enum.IsDefined((RankRule)rule);

    static bool AreCards(int[]? cards)
    {
        if (cards == null) return true;
        bool exist = cards.All(card => card is > 0 and <= Deck.DECK_SIZE);
        bool hasDuplicates = cards.Distinct().Count() != cards.Length;
        return exist && !hasDuplicates;
    }

    static string ComplaintAbout(Response message) =>
        $"{ProtocolConstants.GetResponseName(message.command)} doesn't fit the table and is ignored.";

    readonly record struct Question(ServerGameState About, int Seat);
}
