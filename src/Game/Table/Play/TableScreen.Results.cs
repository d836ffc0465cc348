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
        if (showPopup) parts.RoundResult.Show(onComplete);
        else onComplete();
        header.UpdateScores(response);
    }, response);

    /// <summary>The next round begins.</summary>
    public void CloseRoundResult() => parts.RoundResult.Close(alsoReset: false);

    public void OnGameResult(GameResultData data, bool showPopup, Action onComplete) => Step(() =>
    {
        EndRound();
        parts.RoundResult.Close(alsoReset: false);
        if (showPopup) parts.GameResult.Show(data, () => ShowNewChips(data.players, onComplete));
        else ShowNewChips(null, onComplete);
        header.ResetScores();
        ShowWaiting();
    });

    /// <summary>Nobody calls <c>onComplete</c>: there is much to read until the next thing happens.</summary>
    public void OnFastGameEnd(FastGameEndResponse response, int bidWinner) => Step(() =>
    {
        ResetCards();
        seats.gameTableInfoController.Reset(); // two lines take its place
        felt.ScaleTo(Near, response.inBatch ? 0 : Zoom);
        parts.FastGameEnd.Show(OwnSeat, response, bidWinner, game.IsUserSpectator(), deck, game);
    }, response);

    void EndRound()
    {
        header.CardsPanel.ResetRemainingCards();
        parts.DealerToken.DeactivateToken();
        ResetFastGameEnd();
        ResetCards();
    }

    void ResetFastGameEnd()
    {
        parts.FastGameEnd.Reset();
        felt.KillMotions();
        felt.Scale = Vector3.One;
    }

    void ResetCards()
    {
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

    /// <param name="players">As they were at the end of the game; nothing if nobody saw it.</param>
    void ShowNewChips(User?[]? players, Action onComplete)
    {
        for (int seat = 0; seat < 4; seat++)
        {
            if (players?[seat] is { } player) seats.SetAndUpdateProfileChips(View(seat), player.chips);
            else seats.UpdateProfileChips(View(seat), animate: false);
            ResetSeat(View(seat));
        }
        onComplete();
    }

    // What came while the game was paused is shown at once.
    void Step(Action action, Response response)
    {
        if (response.inBatch) action();
        else Step(action);
    }
}
