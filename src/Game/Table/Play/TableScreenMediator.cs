/*
 * Turns each message from the server into a task on the TableAnimation queue, so that the state
 * machine and the view change together when the message's turn comes. OnRegister sets up the
 * machine and then connects the signals to handlers; these go through Show, or through Ask and
 * ShowAnswer for questions and their answers. A task hands the view a done callback that lets the
 * queue go on, so each path must pass it on, call it or rely on the task's lifetime. Work outside
 * the task runs on arrival, ahead of messages that still wait. If the machine refuses an event or
 * a card can't be in a hand, the whole table is requested again.
 */
using Quellin.Framework;
using Quellin.Framework.Tasks;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>
/// Shows the server's messages one after the other, and keeps the turn cycle in step with what is shown. So a card can't be played before
/// the screen has reached the player's turn.
/// </summary>
public abstract partial class TableScreenMediator(TableScreen view, TableNews news, TableServices services) : Mediator
{
    const float BetweenChoices = 0.18f, FastEndTime = 6.3f;

    protected GameModel Game => services.Game;
    protected TableServices Services => services;
    protected TableNews News => news;

    FiniteStateMachine<FsmState, FsmEvent> Machine => services.Game.StateMachine;

    protected override void OnRegister()
    {
        // Comes first, so that the machine has its start state and transitions before a message
        // can raise an event.
        SetupFsm();
        Listen(news.Hand, OnUserHandUpdated);
        Listen(news.NextBidder, asked => Ask(asked, done => view.OnNextBidderReceived(asked.position, asked.bidSeconds, done)));
        Listen(news.Bid, OnBidReceived);
        Listen(news.ChooseTrump, asked => Ask(asked, done => view.OnChooseTrumpTimer(asked.position, asked.time, done)));
        Listen(news.Trump, chosen => ShowAnswer(chosen.position, done => view.OnTrumpChoosen(chosen.position, chosen.trump, done)));
        Listen(news.ChooseRankRule, asked => Ask(asked, done => view.OnChooseRankRuleTimer(asked.position, asked.time, done)));
        // A rank rule is shown by the same view method as a trump; -1 is passed because this
        // message brings no trump.
        Listen(news.RankRule, chosen => ShowAnswer(chosen.position, done => view.OnTrumpChoosen(chosen.position, trump: -1, done)));
        Listen(news.ChooseTrumpAndRankRule,
            asked => Ask(asked, done => view.OnChooseTrumpAndRankRuleTimerReceived(asked.position, asked.time, done)));
        Listen(news.TrumpAndRankRule,
            chosen => ShowAnswer(chosen.position, done => view.OnTrumpChoosen(chosen.position, chosen.trump, done)));
        Listen(news.ChooseKitty, OnChooseKittyTimer);
        Listen(news.Kitty, OnKittyCompleted);
        Listen(news.NextUser, OnPlayNextUser);
        Listen(news.Card, OnCardThrown);
        Listen(news.Trick, OnTurnResult);
        Listen(news.Round, OnRoundResult);
        Listen(news.Game, (_, result) => OnGameResult(result));
        Listen(news.FastEnd, OnFastGameEnd);
        ListenToPeople();
    }

    /// <summary>For tables that continue only after the player has seen a result.</summary>
    protected virtual void OnResultSeen() { }

    void SetupFsm()
    {
        Machine.Logger = services.Logger;
        Machine.Initialize(FsmState.GAME_START);
        TurnCycle.AddTo(Machine);
        // The card's index is kept so that OnCardThrown can tell whether the server played this
        // card or another one.
        Machine.AddTransition<Card>(FsmState.PLAY_TURN_ME, FsmEvent.CLIENT_PLAY, FsmState.WAITING_PLAY_RESPONSE,
            card => Game.lastThrownCard = card.model.Index);
        Machine.Refused += RequestTable;
        // The machine belongs to the game model, not to this mediator, so the handler has to be
        // taken off again.
        AtEnd(() => Machine.Refused -= RequestTable);
    }

    void RequestTable() => services.Guard.RequestTable("The table on the screen doesn't match the server's messages.");

    void OnUserHandUpdated(UpdatedUserHandResponse dealt)
    {
        view.CloseResults(); // the next task waits for them
        // A missing hand is shown as an empty one. IsLate is passed as a function, so the view can
        // ask about the queue while the cards are being dealt, not just at the start.
        Show(done =>
        {
            Machine.HandleEvent(FsmEvent.SERVER_UPDATED_USER_HAND, dealt);
            Game.GameState = FsmState.GAME_START;
            view.OnUserHandUpdated(dealt.dealerPosition, dealt.hand ?? [], dealt.round, IsLate, done);
        });
    }

    // True if more messages are waiting: then the game has gone on, and somebody's time is running.
    bool IsLate() => services.Tasks.TaskCount(TaskQueueType.TableAnimation) > 0;

    /// <summary>
    /// The player's own question stays open while isConfirmed is -1; with another value the bid
    /// counts as final and closes it.
    /// </summary>
    void OnBidReceived(MakeBidResponse bid) => ShowAnswer(bid.position,
        done => view.OnBidReceived(bid.position, bid.bidAmount, (RankRule)bid.rankRule, bid.isConfirmed, done),
        isFinal: bid.isConfirmed != -1);

    void OnChooseKittyTimer(ChooseKittyTimerResponse asked) => Ask(asked, done =>
    {
        // Only the player's own choice moves the machine; for another seat the view just shows who
        // is choosing.
        if (asked.position == Game.MyPosition) Machine.HandleEvent(FsmEvent.SERVER_CHOOSE_KITTY);
        view.OnChooseKittyTimer(asked.position, asked.kittyCards, asked.time, done);
    });

    void OnKittyCompleted(CompleteKittyResponse completed)
    {
        // Runs on arrival, outside the task, so the player can't go on choosing while older
        // animations finish.
        if (completed.position == Game.MyPosition) view.EndQuestion();
        Show(done =>
        {
            Machine.HandleEvent(FsmEvent.SERVER_COMPLETE_KITTY);
            view.OnKittyCompleted(completed.position, completed.playerHand, done);
        });
    }

    void OnPlayNextUser(NextUserResponse next) => Show(done =>
    {
        Game.turnID = next.turnNumber;
        Machine.HandleEvent(next.position == Game.MyPosition ? FsmEvent.SERVER_NEXT_USER_ME : FsmEvent.SERVER_NEXT_USER_OPPONENT);
        // A mismatch only asks for a new table. The turn is still shown and done is still called,
        // so the queue doesn't stall until the answer comes.
        if (!view.MayHold(next.position, next.possibleCards ?? [])) RequestTable();
        view.OnPlayNextUser(next.position, next.time, next.possibleCards);
        done();
    });

    // A card that the server has played for the player moves within this task, because the end of the trick may be the next one.
    void OnCardThrown(ThrowCardResponse played) => Show(done =>
    {
        int seat = played.position;
        int card = played.cardID;
        // Has to be worked out before the event below, which may move the machine out of
        // WAITING_PLAY_RESPONSE. If the player threw card 12 and the server reports 30, it is
        // true, and the view takes back 12 and plays 30.
        bool isReplaced = Game.GameState == FsmState.WAITING_PLAY_RESPONSE && card != Game.lastThrownCard;
        Game.turnID = played.turnNumber;
        if (seat == Game.MyPosition) Machine.HandleEvent(FsmEvent.SERVER_PLAY_RESPONSE_ME, played);
        // A card that the seat can't hold is not animated; the task ends at once and the requested
        // table will show the right state.
        if (!view.MayHold(seat, [card]))
        {
            RequestTable();
            done();
        }
        else if (seat != Game.MyPosition) view.OnCardThrown(seat, card, done);
        else if (isReplaced) view.OnServerAutoPlayWithRollback(Game.lastThrownCard, card, done);
        else view.OnServerAutoPlay(card, done);
    });

    void OnTurnResult(TurnResultResponse taken) => Show(done =>
    {
        Machine.HandleEvent(FsmEvent.SERVER_TURN_RESULT, taken);
        view.OnTurnResult(taken.position, done);
    });

    void OnRoundResult(RoundResultResponse response)
    {
        // Read on arrival: what counts is whether the player was active when the round ended, not
        // when the popup's turn comes.
        bool isActive = services.User.IsActive;
        Show(done =>
        {
            Machine.HandleEvent(FsmEvent.SERVER_ROUND_RESULT, response);
            view.OnRoundResult(response, showPopup: isActive, WhenSeen(done));
        });
    }

    void OnGameResult(GameResultResponse response)
    {
        // Gathered on arrival, with the players copied into a new list, because the model may have
        // changed by the time the task runs.
        var data = new GameResultData(response, [.. Game.players ?? []], Game.isSolo, Game.MyPosition, Game.IsUserPlayer());
        // In a treasure hunt the result pops up even for an inactive player.
        bool showPopup = services.User.IsActive || Game.IsTreasureHunt;
        view.EndQuestion();
        Show(done =>
        {
            Machine.HandleEvent(FsmEvent.SERVER_GAME_RESULT, response);
            view.OnGameResult(data, showPopup, WhenSeen(done));
        });
    }

    void OnFastGameEnd(FastGameEndResponse response)
    {
        // Kept now for the same reason as in OnGameResult: the task may run after the model has
        // moved on.
        int bidWinner = Game.currentBidWinnerPosition;
        // The done callback is dropped, so nothing reports the end of this animation; its length
        // is set by the lifetime of 6.3 seconds.
        Show(_ => view.OnFastGameEnd(response, bidWinner), FastEndTime);
    }

    void Show(Action<Action> show, float lifetime = 15) =>
        services.Tasks.Enqueue(TaskQueueType.TableAnimation, new CallbackActionTask(show, lifetime));

    // If the server has chosen for the player before the question is shown, it is closed at once.
    void Ask(Response question, Action<Action> show) => Show(done =>
    {
        // The question has to be shown before the check, or EndQuestion would have nothing to
        // close.
        show(done);
        if (!services.Guard.IsOpen(question)) view.EndQuestion();
    });

    // An answer closes the question, which may still be open because the server has chosen for the player.
    void ShowAnswer(int seat, Action<Action> show, bool isFinal = true)
    {
        // Closes the question on arrival, while the answer itself still waits in the queue. A
        // question that is also still waiting is caught by the check in Ask.
        if (isFinal && seat == Game.MyPosition) view.EndQuestion();
        // A short pause goes in front of each answer, so that quick choices by several seats can
        // be told apart.
        services.Tasks.Enqueue(TaskQueueType.TableAnimation, new WaitForSecondsTask(BetweenChoices));
        Show(show);
    }

    Action WhenSeen(Action done) => () =>
    {
        OnResultSeen();
        done();
    };
}
