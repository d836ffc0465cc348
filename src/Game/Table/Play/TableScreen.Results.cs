using System.Numerics;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The end of a round and of a game.</summary>
public abstract partial class TableScreen
{
    const float ZoomScale = 1.4f, ZoomSeconds = 0.5f;

    /// <summary>The player hasn't closed the result of a round or of a game yet.</summary>
    public bool ShowsResult => parts.RoundResult.IsAwaited || parts.GameResult.IsOpen;

    /// <param name="showPopup">False for a player who is inactive.</param>
    public void OnRoundResult(RoundResultResponse response, bool showPopup, Action onComplete) => Step(() =>
    {
        EndRound();
        ForEachSeat(ResetSeat);
        header.UpdateScores(response);
        bool isLatest = game.roundResultHistory?.LastOrDefault() == response.result; // otherwise the next round has begun already
        if (showPopup && isLatest)
        {
            parts.RoundResult.Show(onComplete);
            Reach(TableMoment.RoundResultOpen);
        }
        else onComplete();
    }, response);

    /// <summary>Closes the results before the next round. The last game's result may still be waiting behind another popup.</summary>
    public void CloseResults()
    {
        CloseRoundResult();
        parts.GameResult.Close();
    }

    void CloseRoundResult() => parts.RoundResult.Close(alsoReset: false);

    public void OnGameResult(GameResultData data, bool showPopup, Action onComplete) => Step(() =>
    {
        EndRound();
        CloseRoundResult();
        header.ResetScores();
        seats.gameTableInfoController.Reset();
        if (game.IsTreasureHunt) HideInactivePopup(sendRequest: false);
        if (showPopup)
        {
            parts.GameResult.Show(data, () => AwaitNextGame(animate: true, onComplete));
            if (!game.IsTreasureHunt && data.OwnResult is { } own) Reach(own.IsWinner ? TableMoment.GameWon : TableMoment.GameLost);
        }
        else AwaitNextGame(animate: false, onComplete);
    });

    /// <summary>Never calls <c>onComplete</c>: the text stays until the task's time is over.</summary>
    public void OnFastGameEnd(FastGameEndResponse response, int bidWinner) => Step(() =>
    {
        ResetCards();
        seats.gameTableInfoController.Reset(); // the two lines replace it
        felt.ScaleTo(ZoomScale, response.inBatch ? 0 : ZoomSeconds);
        HandsShown?.Invoke(true);
        parts.FastGameEnd.Show(OwnSeat, response, bidWinner, game.IsUserSpectator(), deck, game);
    }, response);

    void EndRound()
    {
        StopWaiting();
        header.CardsPanel.ResetRemainingCards();
        parts.DealerToken.DeactivateToken();
        ResetFastGameEnd();
        ResetCards();
    }

    void ResetFastGameEnd()
    {
        parts.FastGameEnd.Reset();
        HandsShown?.Invoke(false);
        felt.KillMotions();
        felt.Scale = Vector3.One;
    }

    void ResetCards()
    {
        deal.Reset();
        pile.ResetCards();
        pile.Reset();
        hand.Reset();
        deck.ResetCards();
    }

    void ResetSeat(int seat)
    {
        seats.UpdateProfileLevel(seat);
        seats.ResetTrickCounter(seat);
        seats.DeactivateBidIndicator(seat);
    }

    // Shows the chips of the current players, who may not be those who played. The next game may have begun behind the result.
    void AwaitNextGame(bool animate, Action onComplete)
    {
        bool hasBegun = game.isGameInProgress || seats.IsTableInfoCountdownActive();
        if (!hasBegun) ShowWaiting();
        ForEachSeat(seat => seats.UpdateProfileChips(seat, animate));
        ForEachSeat(ResetSeat);
        onComplete();
    }

    // Messages that arrived while the game was paused are shown at once.
    void Step(Action action, Response response)
    {
        if (response.inBatch) action();
        else Step(action);
    }
}
