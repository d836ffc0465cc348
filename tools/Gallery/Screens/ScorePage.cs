/*
 * Puts three invented rounds into the model, shows the scoreboard and presses its way through it.
 * The rounds are stored before the controller is fetched and shown, and the presses go to the
 * stage at the middle of buttons found in the controller's tree. The solo page runs the same
 * sequence and differs only in the flag that the base class reads while seating the players.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The scoreboard after three rounds: the last round, its explanation, and the previous round.</summary>
class ScorePage(string title = "Scoreboard") : TablePage(title)
{
    /// <summary>
    /// Tricks by seat, 13 in all. The team rows in Round repeat these sums: seats 0 and 2 make 12,
    /// seats 1 and 3 make 1.
    /// </summary>
    static readonly int[] Tricks = [8, 1, 4, 0];

    public override float[] Moments => [1, 2.2f, 3, 4.6f];

    protected override IEnumerator<Wait> Play()
    {
        Model.roundResultHistory = [Round(3, bidder: 1), Round(-1, bidder: 3), Round(2, bidder: 0)];
        var scores = Scene.Add(Get<RoundResultController>());
        yield return Wait.Frame;
        scores.Show(null);
        yield return Wait.For(2);
        Press(scores.Paper.Find<Button>());
        yield return Wait.For(1.5);
        Press(scores.Children.OfType<Button>().FirstOrDefault(button => button.Icon == Look.Icon.Back));
    }

    void Press(Button? button)
    {
        // The pattern also fails for null, so a button that wasn't found or isn't awake is passed
        // over and the sequence goes on.
        if (button is not { Awake: true }) return;
        Stage!.Press(button.Middle);
        Stage.Release(button.Middle);
    }

    /// <summary>
    /// Bidders 0 and 1 give rank rule 1, bidder 3 gives 2. By seat, the round points are -3, -1, 1,
    /// 3 and the totals 9, 6, 3, 0.
    /// </summary>
    static RoundResult Round(int trump, int bidder) => new()
    {
        trump = trump,
        rankRule = 1 + bidder / 2,
        bidAmount = 4,
        bidOwnerPosition = bidder,
        roundScorePlayer = [.. Tricks.Select((tricks, seat) => new RoundResult.RoundScorePlayer
        {
            position = seat, trickNumber = tricks, roundPoints = seat * 2 - 3, totalPoints = 9 - seat * 3
        })],
        roundScoreTeam = [new() { team = 1, trickNumber = 1, totalPoints = -4 }, new() { team = 0, trickNumber = 12, roundPoints = 6, totalPoints = 3 }]
    };
}

/// <summary>The scoreboard of a game in which everybody plays alone.</summary>
sealed class SoloScorePage() : ScorePage("Scoreboard solo")
{
    /// <summary>
    /// Seat copies this into the model during OnCreate, before Play asks for the scoreboard.
    /// </summary>
    protected override bool IsSolo => true;
}
