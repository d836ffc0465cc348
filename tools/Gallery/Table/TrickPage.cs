/*
 * Sets up a trick that lacks just the player's card, and does so again after each completed one.
 * Show plays that card in the first round; in later rounds the page itself taps nothing and waits
 * for the pile to fill.
 */
using Quellin.Engine;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The player's turn, repeated endlessly: there are three cards on the table, and he has to follow suit.</summary>
sealed class TrickPage() : CardPage("Trick")
{
    /// <summary>
    /// Spades has to be a part of Held. Thrown has one card for each of the seats 1 to 3, so seat 1
    /// throws 48.
    /// </summary>
    static readonly int[] Held = [9, 20, 24, 35, 39, 41, 45, 49, 51], Spades = [41, 45, 49, 51], Thrown = [48, 52, 42];

    public override float[] Moments => [0.5f, 1.2f, 1.45f, 2.2f];

    protected override IEnumerator<Wait> Play()
    {
        Model.currentTrump = Suits.SPADE;
        Begin();
        // Card 49 is both held and allowed. It takes the pile from three cards to four, which ends
        // the first wait below.
        yield return Run(Show(Cards.Deck.FindCardByIndex(49)!));
        while (true)
        {
            while (Pile.PileSize < 4) yield return Wait.Frame;
            bool over = false;
            Pile.MoveCardsToWinner(2, animate: true, () => over = true);
            while (!over) yield return Wait.Frame;
            yield return Wait.For(0.6);
            Begin();
        }
    }

    void Begin()
    {
        Hand.SetInitialCards(GameType.Quellin, Held, isKitty: false);
        for (int seat = 1; seat < 4; seat++) Pile.ThrowCardToPile(Cards.Deck.FindCardByIndex(Thrown[seat - 1])!, seat, animate: false, null);
        Model.GameState = FsmState.PLAY_TURN_ME;
        Hand.SetAllowedCards(Spades);
    }

    IEnumerator<Wait> Show(Card card)
    {
        yield return Wait.For(0.6);
        Tap(card);
        yield return Wait.For(0.6);
        Tap(card);
    }
}
