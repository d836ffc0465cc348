using System.Numerics;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The end of a round and of a game.</summary>
public abstract partial class TableScreen
{
    const float Near = 1.4f, Zoom = 0.5f;

    /// <param name="showPopup">Not for a player who is away.</param>
    public void OnRoundResult(RoundResultResponse response, bool showPopup, Action onComplete) => Step(() =>
    {
        EndRound();
        ForEachSeat(ResetSeat);
        header.UpdateScores(response);
        bool isLatest = game.roundResultHistory?.LastOrDefault() == response.result; // else the next round waits already
        if (showPopup && isLatest)
        {
            parts.RoundResult.Show(onComplete);
            Reach(TableMoment.RoundResultOpen);
        }
        else onComplete();
    }, response);

    /// <summary>The next round begins. The last game's result may still wait behind another popup.</summary>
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
        ShowWaiting();
        if (game.IsTreasureHunt) HideInactivePopup(sendRequest: true);
        if (showPopup)
        {
            parts.GameResult.Show(data, () => ShowNewChips(animate: true, onComplete));
            if (data.OwnResult is { } own) Reach(own.IsWinner ? TableMoment.GameWon : TableMoment.GameLost);
        }
        else ShowNewChips(animate: false, onComplete);
    });

    /// <summary>Nobody calls <c>onComplete</c>: there is much to read until the next thing happens.</summary>
    public void OnFastGameEnd(FastGameEndResponse response, int bidWinner) => Step(() =>
    {
        ResetCards();
        seats.gameTableInfoController.Reset(); // two lines take its place
        felt.ScaleTo(Near, response.inBatch ? 0 : Zoom);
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

    // Those of who sits there now: that needn't be who has played.
    void ShowNewChips(bool animate, Action onComplete)
    {
        ForEachSeat(seat => seats.UpdateProfileChips(seat, animate));
        ForEachSeat(ResetSeat);
        onComplete();
    }

    // What came while the game was paused is shown at once.
    void Step(Action action, Response response)
    {
        if (response.inBatch) action();
        else Step(action);
    }
}
