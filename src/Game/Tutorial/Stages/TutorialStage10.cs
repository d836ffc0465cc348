/*
 * Enlarges the bidder's score book, and sets its count to 1 only when that motion has ended. The
 * book is kept in a field because OnNext has to shrink the same one again.
 */
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The kitty counts as the bidder's first book.</summary>
sealed class TutorialStage10 : TutorialStage
{
    TutorialScoreBook book = null!;

    public override string Text => "The Kitty worths 1 point, so the Bidder starts with 1 extra book.";

    public override void Play(Timeline sequence)
    {
        var table = Add(new TutorialTable(Sound, TutorialCards.Kept) { HasBid = true });
        book = table.Seat(ProfilePosition.BOTTOM).Book;
        sequence.Append(book.Enlarge(0.5f)).Call(() => book.Books = 1);
    }

    public override Timeline OnNext() => new Timeline(this).Append(book.Diminish(0.5f));
}
