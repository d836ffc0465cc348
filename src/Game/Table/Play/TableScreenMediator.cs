using Quellin.Framework;
using Quellin.Framework.Tasks;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>
/// Lets a table show what the server tells, one thing after the other, and keeps the turn cycle in step with what is shown. So a card can
/// be played when the table has come to the player's turn, and not before.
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
        SetupFsm();
        Listen(news.Hand, OnUserHandUpdated);
        Listen(news.NextBidder, bidder => Show(done => view.OnNextBidderReceived(bidder.position, bidder.bidSeconds, done)));
        Listen(news.Bid, OnBidReceived);
        Listen(news.ChooseTrump, asked => Show(done => view.OnChooseTrumpTimer(asked.position, asked.time, done)));
        Listen(news.Trump, chosen => ShowAnswer(chosen.position, isFinal: true, done => view.OnTrumpChoosen(chosen.position, chosen.trump, done)));
        Listen(news.ChooseRankRule, asked => Show(done => view.OnChooseRankRuleTimer(asked.position, asked.time, done)));
        Listen(news.RankRule, chosen => ShowAnswer(chosen.position, isFinal: true, done => view.OnTrumpChoosen(chosen.position, trump: -1, done)));
        Listen(news.ChooseTrumpAndRankRule, asked => Show(done => view.OnChooseTrumpAndRankRuleTimerReceived(asked.position, asked.time, done)));
        Listen(news.TrumpAndRankRule, chosen => ShowAnswer(chosen.position, isFinal: true, done => view.OnTrumpChoosen(chosen.position, chosen.trump, done)));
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

    /// <summary>For tables that go on only when the player has seen a result.</summary>
    protected virtual void OnResultSeen() { }

    void SetupFsm()
    {
        Machine.Logger = services.Logger;
        Machine.Initialize(FsmState.GAME_START);
        TurnCycle.AddTo(Machine);
        Machine.AddTransition<Card>(FsmState.PLAY_TURN_ME, FsmEvent.CLIENT_PLAY, FsmState.WAITING_PLAY_RESPONSE, card => Game.lastThrownCard = card.model.Index);
        Machine.AddTransition<ThrowCardResponse>(FsmState.WAITING_PLAY_RESPONSE, FsmEvent.SERVER_PLAY_RESPONSE_ME, FsmState.PLAY_RECEIVED_FOR_ME, Compare);
        Machine.AddTransition<ThrowCardResponse>(FsmState.PLAY_TURN_ME, FsmEvent.SERVER_PLAY_RESPONSE_ME, FsmState.PLAY_RECEIVED_FOR_ME,
            played => Show(done => view.OnServerAutoPlay(played.cardID, done)));
    }

    void Compare(ThrowCardResponse played)
    {
        int thrown = Game.lastThrownCard;
        if (played.cardID != thrown) Show(done => view.OnServerAutoPlayWithRollback(thrown, played.cardID, done));
    }

    void OnUserHandUpdated(UpdatedUserHandResponse dealt)
    {
        view.CloseRoundResult(); // the table waits for it
        Show(done =>
        {
            Machine.HandleEvent(FsmEvent.SERVER_UPDATED_USER_HAND, dealt);
            Game.GameState = FsmState.GAME_START;
            view.OnUserHandUpdated(dealt.dealerPosition, dealt.hand ?? [], dealt.round, done);
        });
    }

    void OnBidReceived(MakeBidResponse bid) => ShowAnswer(bid.position, isFinal: bid.isConfirmed != -1,
        done => view.OnBidReceived(bid.position, bid.bidAmount, (RankRule)bid.rankRule, bid.isConfirmed, done));

    void OnChooseKittyTimer(ChooseKittyTimerResponse asked) => Show(done =>
    {
        if (asked.position == Game.MyPosition) Machine.HandleEvent(FsmEvent.SERVER_CHOOSE_KITTY);
        view.OnChooseKittyTimer(asked.position, asked.kittyCards, asked.time, done);
    });

    void OnKittyCompleted(CompleteKittyResponse completed) => Show(done =>
    {
        Machine.HandleEvent(FsmEvent.SERVER_COMPLETE_KITTY);
        view.OnKittyCompleted(completed.position, completed.playerHand, done);
    });

    void OnPlayNextUser(NextUserResponse next) => Show(done =>
    {
        Game.turnID = next.turnNumber;
        Machine.HandleEvent(next.position == Game.MyPosition ? FsmEvent.SERVER_NEXT_USER_ME : FsmEvent.SERVER_NEXT_USER_OPPONENT);
        view.OnPlayNextUser(next.position, next.time, next.possibleCards);
        done();
    });

    void OnCardThrown(ThrowCardResponse played) => Show(done =>
    {
        Game.turnID = played.turnNumber;
        if (played.position == Game.MyPosition) Machine.HandleEvent(FsmEvent.SERVER_PLAY_RESPONSE_ME, played);
        view.OnCardThrown(played.position, played.cardID, done);
    });

    void OnTurnResult(TurnResultResponse taken) => Show(done =>
    {
        Machine.HandleEvent(FsmEvent.SERVER_TURN_RESULT, taken);
        view.OnTurnResult(taken.position, done);
    });

    void OnRoundResult(RoundResultResponse response)
    {
        bool isActive = services.User.IsActive;
        Show(done =>
        {
            Machine.HandleEvent(FsmEvent.SERVER_ROUND_RESULT, response);
            bool isLatest = Game.roundResultHistory?.LastOrDefault() == response.result; // else the next round waits already
            view.OnRoundResult(response, showPopup: isActive && isLatest, WhenSeen(done));
        });
    }

    void OnGameResult(GameResultResponse response)
    {
        var data = new GameResultData(response, [.. Game.players ?? []], Game.isSolo, Game.MyPosition, Game.IsUserPlayer());
        bool showPopup = services.User.IsActive || Game.IsTreasureHunt;
        Show(done =>
        {
            Machine.HandleEvent(FsmEvent.SERVER_GAME_RESULT, response);
            view.OnGameResult(data, showPopup, WhenSeen(done));
        });
    }

    void OnFastGameEnd(FastGameEndResponse response)
    {
        int bidWinner = Game.currentBidWinnerPosition;
        Show(_ => view.OnFastGameEnd(response, bidWinner), FastEndTime);
    }

    void Show(Action<Action> show, float lifetime = 15) => services.Tasks.Enqueue(TaskQueueType.TableAnimation, new CallbackActionTask(show, lifetime));

    // The server may have chosen for the player while he is still being asked.
    void ShowAnswer(int seat, bool isFinal, Action<Action> show)
    {
        if (isFinal && seat == Game.MyPosition) view.EndQuestion();
        services.Tasks.Enqueue(TaskQueueType.TableAnimation, new WaitForSecondsTask(BetweenChoices));
        Show(show);
    }

    Action WhenSeen(Action done) => () =>
    {
        OnResultSeen();
        done();
    };
}
