/*
 * Shows the sum 4 + 6 = 10 while the two books of the bidder's team are enlarged. The sum slides
 * into its place as it fades in, and OnNext runs the same way backwards.
 */
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Shows how many books the bidder's team needs.</summary>
sealed class TutorialStage13 : TutorialStage
{
    const float Above = 50; // the distance that the sum slides

    TutorialSum sum = null!;
    TutorialScoreBook[] books = [];

    public override string Text => "Bidder team must get the Bid Number plus 6 books to get\npoints. Otherwise they will lose points.";

    public override void Play(Timeline sequence)
    {
        var table = Add(new TutorialTable(Sound, TutorialCards.AfterSecondTrick) { HasBid = true });
        table.ShowBooks(own: 2, partner: 1);
        books = [table.Seat(ProfilePosition.BOTTOM).Book, table.Seat(ProfilePosition.TOP).Book];
        const string note = "You have [3] books: 2 are yours, 1 is your partner's.";
        sum = Add(new TutorialSum(new("4", "your bid"), new("6", "always"), new("10", "books to get"), note));
        // Remembers where the layout put the sum, before it is shifted by 50 and hidden. The slide
        // needs this value as its target.
        float rest = sum.Position.Y;
        sum.Alpha = 0;
        sum.Position = sum.Position with { Y = rest + Above };
        sequence.Wait(1).Append(books[0].Enlarge(0.5f)).Join(books[1].Enlarge(0.5f))
            .Append(sum.MoveYTo(rest, 0.5f, Ease.SineInOut)).Join(sum.FadeTo(1, 0.5f, Ease.SineInOut));
    }

    /// <summary>
    /// Reads the sum's position at the time of the call. TutorialView.Next completes the running
    /// sequence first, so that is the resting place, and the sum leaves to the point it came from.
    /// </summary>
    public override Timeline OnNext() => new Timeline(this)
        .Append(sum.MoveYTo(sum.Position.Y + Above, 0.5f, Ease.SineInOut)).Join(sum.FadeTo(0, 0.5f, Ease.SineInOut))
        .Join(books[0].Diminish(0.5f)).Join(books[1].Diminish(0.5f))
        .Wait(1);
}
