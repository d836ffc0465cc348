/*
 * Plays the second trick, starting with the partner because he won the first, and then marks and
 * lights the player's winning card. OnNext undoes the marking, gives the trick to the player and
 * raises his count. It needs the table, card and mark that Play stored.
 */
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The second trick: the partner leads, and the player wins with a trump.</summary>
sealed class TutorialStage12 : TutorialStage
{
    TutorialTable table = null!;
    Card trump = null!;
    SuitMark mark = null!;

    public override string Text =>
        "If the player doesn't have the leading suit, any card can be played.\n"
        + "Don't forget, Trump (Clubs in this case) always beats any\nnon-trump card.";

    public override void Play(Timeline sequence)
    {
        table = Add(new TutorialTable(Sound, TutorialCards.AfterFirstTrick) { HasBid = true });
        table.ShowBooks(own: 1, partner: 1);
        for (int i = 0; i < SeatPlaces.Count; i++)
        {
            // Starts at TOP and goes round; the remainder wraps past the last seat to 0. Each seat
            // is visited once, so BOTTOM is met and trump gets set.
            int seat = ((int)ProfilePosition.TOP + i) % SeatPlaces.Count;
            sequence.Append(table.Throw(TutorialCards.SecondTrick[i], seat, order: i)).Wait(i switch { 0 => 0.5f, 3 => 0, _ => 0.25f });
            if (seat == (int)ProfilePosition.BOTTOM) trump = table.Find(TutorialCards.SecondTrick[i]);
        }
        mark = trump.Add(new SuitMark(Suit.Clubs), SuitMark.Corner);
        sequence.Append(mark.FadeTo(1, 0.5f)).Join(trump.GlowTo(1, 0.5f));
    }

    /// <summary>
    /// The count changes after the cards are collected. Stage 13 then builds its table with the
    /// same 2 and 1.
    /// </summary>
    public override Timeline OnNext() => new Timeline(this).Append(mark.FadeTo(0, 0.5f)).Join(trump.GlowTo(0, 0.5f))
        .Append(table.Collect(TutorialCards.SecondTrick, ProfilePosition.BOTTOM))
        .Call(() => table.ShowBooks(own: 2, partner: 1))
        .Wait(1);
}
