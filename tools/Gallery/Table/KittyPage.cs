/*
 * Takes a hand of twelve cards and a kitty of six through one exchange. Play waits until the kitty
 * has joined the hand before it switches the table and the hand to choosing. Then it taps six
 * cards, one after the other, and passes the indices of the hand's cards to the dealer.
 */
using Quellin.Engine;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The winner of the bidding takes the kitty and discards six cards.</summary>
sealed class KittyPage() : CardPage("Kitty")
{
    static readonly int[] Held = [1, 6, 9, 19, 24, 30, 39, 41, 45, 50, 51, 53], Kitty = [5, 15, 16, 34, 47, 54];

    public override float[] Moments => [0.3f, 1.1f, 3.4f, 4.6f, 7.6f, 8.8f, 10];

    /// <summary>
    /// The query runs anew at each use, so First() in the loop sees the hand as the previous tap
    /// left it.
    /// </summary>
    IEnumerable<Card> Sorted => Hand.HandModel.cards.OfType<Card>();

    protected override IEnumerator<Wait> Play()
    {
        Model.currentTrump = Suits.SPADE;
        Hand.SetInitialCards(GameType.Quellin, Held, isKitty: false);
        Dealer.CreateDummyKittyCards(3, animate: false);
        bool taken = false;
        Dealer.AddKittyCardsToHand(Kitty, () => taken = true);
        while (!taken) yield return Wait.Frame;
        Model.GameState = FsmState.KITTY_CHOOSE_ME;
        Hand.SetState(HandState.KITTY);
        Cards.KittyPanel.Show(15, null);
        yield return Wait.For(1);
        for (int i = 0; i < 6; i++)
        {
            Tap(Sorted.First());
            yield return Wait.For(0.6);
        }
        yield return Wait.For(0.6);
        Cards.KittyPanel.Hide();
        Hand.SetState(HandState.GAME);
        Dealer.DiscardKittyCardsWithAnimation([.. Sorted.Select(card => card.model.Index)]);
    }
}
