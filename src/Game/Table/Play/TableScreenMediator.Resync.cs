/*
 * Replaces the table on the screen with one snapshot from the server instead of playing messages
 * in order. An update first clears the queues, then has the view rebuild the table with a computed
 * card count, and then ShowState picks the game state and the view call that fit the server's
 * state. The game state is assigned directly, without an event, because a snapshot can arrive at
 * any point of the turn cycle. Last, the player is switched to active or inactive as the snapshot
 * says.
 */
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Shows the whole table at once: after a lost connection, after a long pause, or to a new spectator.</summary>
public abstract partial class TableScreenMediator
{
    /// <summary>Whether the player whom the spectator follows has a card in the current trick.</summary>
    public static bool HasJoinedFriendPlayed(GameDataUpdate data, GameModel game) => data.IsPlayState
        && Enumerable.Range(data.firstPlayerPosition, data.cardsOnGround?.Length ?? 0).Any(seat => seat % 4 == game.MyPosition);

    /// <summary>The number of cards that this player holds.</summary>
    public static int CalculateCardCountForSpectator(bool isPlain, GameDataUpdate data, bool joinedFriendPlayed)
    {
        int all = isPlain ? HandModel.NUM_TAMBLE_CARDS : HandModel.NUM_QUELLIN_CARDS;
        // At turn 0 nothing is subtracted: the count is a full hand, or 0 while the data shows no
        // finished deal.
        if (data.turnNumber == 0) return data.IsPlayState || data.IsGamePrepareState || data.HasCardDealingFinished ? all : 0;
        // Turns count from 1, so in turn 3 two tricks are over: the result is all - 2, or all - 3
        // if this player's card already lies in the current trick.
        return all + 1 - data.turnNumber - (joinedFriendPlayed ? 1 : 0);
    }

    protected virtual void OnGameDataUpdateReceived(GameDataUpdateResponse response)
    {
        if (response.gameData is not { } data) return;
        // Comes before the rebuild, because messages that still wait are about the table before
        // this snapshot.
        ClearQueues();
        view.InitializeViewOnGameDataUpdate(data, CalculateCardCountForSpectator(Game.IsPlain, data, HasJoinedFriendPlayed(data, Game)));
        ShowState(data, isMyTurn: data.currentPlayerPosition == Game.MyPosition);
        if (data.IsActive) OnUserBecameActive();
        else if (services.User.IsActive) OnUserBecameInactive();
    }

    void ShowState(GameDataUpdate data, bool isMyTurn)
    {
        int seat = data.currentPlayerPosition;
        int time = data.remainingTime;
        switch (data.GetServerGameState)
        {
            // These two states only leave a warning; the game state keeps its old value.
            case ServerGameState.WAITING_USERS or ServerGameState.COUNTDOWN:
                services.Logger.W($"GameDataUpdate received with server state '{data.GetServerGameState}'");
                break;
            case ServerGameState.GAME_PREPARE:
                Game.GameState = FsmState.GAME_START;
                view.HandleGameDataUpdateGamePrepareState(data);
                break;
            case ServerGameState.GAME_END:
                Game.GameState = FsmState.GAME_FINISHED;
                break;
            case ServerGameState.MAKE_BID:
                Game.GameState = FsmState.GAME_START;
                view.HandleGameDataUpdateMakeBidState(seat, time, data.playerBids);
                break;
            case ServerGameState.KITTY:
                // While another seat chooses, the state is GAME_START, as during the bidding; only
                // the player's own turn has a state for the kitty.
                Game.GameState = isMyTurn ? FsmState.KITTY_CHOOSE_ME : FsmState.GAME_START;
                view.HandleGameDataUpdateKittyState(seat, time, data.discardedKittyCards);
                break;
            case ServerGameState.PLAY:
                Game.GameState = isMyTurn ? FsmState.PLAY_TURN_ME : FsmState.PLAY_TURN_OPPONENT;
                view.UpdateGame(data, isMyTurn);
                break;
            case ServerGameState.CHOOSE_TRUMP:
                Game.GameState = FsmState.GAME_START;
                view.HandleGameDataUpdateChooseTrumpState(seat, time);
                break;
            case ServerGameState.CHOOSE_RANK_RULE:
                Game.GameState = FsmState.GAME_START;
                view.HandleGameDataUpdateChooseRankRuleState(seat, time);
                break;
            case ServerGameState.CHOOSE_TRUMP_AND_RANK_RULE:
                Game.GameState = FsmState.GAME_START;
                view.HandleGameDataUpdateChooseTrumpRankRuleState(seat, time);
                break;
        }
    }
}
