/*
 * Plays one trick with a card from each seat, then marks the suit on all of them. OnNext removes
 * the marks, gives the trick to the partner at the top and highlights his book, so it relies on
 * the table and marks that Play stored.
 */
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The first trick: the bidder leads, his partner wins.</summary>
sealed class TutorialStage11 : TutorialStage
{
    TutorialTable table = null!;
    Node[] marks = [];

    public override string Text =>
        "The bidder leads the first card with any suit.\nOther players must follow the leading suit if possible.";

    public override void Play(Timeline sequence)
    {
        table = Add(new TutorialTable(Sound, TutorialCards.Kept) { HasBid = true });
        // The one book is the kitty's, as counted in the stage before.
        table.ShowBooks(own: 1, partner: 0);
        int[] trick = TutorialCards.FirstTrick;
        sequence.Append(table.Throw(trick[0], seat: 0, order: 0)).Wait(0.5f);
        // The index is both the seat and the order of play. The pauses are 0.5 s after the lead,
        // then 0.25 s, and none after the last card.
        for (int i = 1; i < trick.Length; i++) sequence.Append(table.Throw(trick[i], seat: i, order: i)).Wait(i < 3 ? 0.25f : 0);
        marks = [.. trick.Select(id => table.Find(id).Add(new SuitMark(Suit.Spades), SuitMark.Corner))];
        sequence.Append(SuitMark.Fade(this, marks, 1));
    }

    public override Timeline OnNext() => new Timeline(this).Append(SuitMark.Fade(this, marks, 0))
        .Append(table.Collect(TutorialCards.FirstTrick, ProfilePosition.TOP))
        .Append(table.Seat(ProfilePosition.TOP).Book.Highlight(1))
        .Wait(1);
}
