/*
 * Shows how a game ends: in the team game first the early end with the cards still held, then the
 * result 3 s later; in the solo game just the result. Both build the result with ResultOf, which
 * takes one tuple per seat.
 */
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The game ends early because the result is certain; then the result.</summary>
sealed class GameEndPage() : GamePage("Game end")
{
    public override float[] Moments => [2, 5];

    protected override IEnumerator<Wait> Play()
    {
        (Model.currentTrump, Model.currentRankRule) = (Suits.SPADE, RankRule.UPTOWN);
        Screen.OnFastGameEnd(new()
        {
            caseID = 1, // the longest text
            winnerTeam = 1,
            winnerBooksTotal = 4,
            hands =
            [
                new() { position = 0, cards = [39, 50, 52, 53, 54] }, new() { position = 1, cards = [6, 22, 27, 33, 29] },
                new() { position = 2, cards = [2, 8, 18, 36, 43] }, new() { position = 3, cards = [10, 17, 21, 31, 35] }
            ]
        }, bidWinner: 0);
        yield return Wait.For(3);
        // Seats 0 and 2 are partners and so have equal points, chips and rank, as do 1 and 3.
        Screen.OnGameResult(ResultOf(Model.players!, isSolo: false, [(7, 5000, 1), (-4, 0, 2), (7, 5000, 1), (-4, 0, 2)]), showPopup: true, Nothing);
    }

    /// <summary>
    /// The place in seats becomes the position, so the tuples must follow the order of players.
    /// </summary>
    public static Game.GameResultData ResultOf(User?[] players, bool isSolo, (int Points, long Chips, int Rank)[] seats) => new(new()
    {
        results = [.. seats.Select((seat, i) => new GameResult { position = i, totalPoints = seat.Points, winAmount = seat.Chips, rank = seat.Rank })]
    }, players, isSolo, playerPosition: 0, isPlayer: true);
}

sealed class SoloGameEndPage() : GamePage("Solo game end")
{
    public override float[] Moments => [3];

    protected override bool IsSolo => true;

    protected override IEnumerator<Wait> Play()
    {
        // Ranks follow the points: 13, 9, 2, -5.
        var result = GameEndPage.ResultOf(Model.players!, isSolo: true, [(13, 10_000, 1), (-5, 0, 4), (9, 0, 2), (2, 0, 3)]);
        Screen.OnGameResult(result, showPopup: true, Nothing);
        yield break;
    }
}
