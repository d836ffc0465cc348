/*
 * Plays rounds of a card game without any input. Play runs Deal, then Trick four times, then
 * empties the hand and shuffles for the next round. They share one array of cards, in which each
 * seat owns twelve consecutive places.
 */
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>Endless rounds: the cards are shuffled, dealt, sorted, and played trick by trick.</summary>
sealed class DealPage(bool plays = true) : CardPage("Deal")
{
    readonly Random luck = new(7);
    readonly int[] cards = [.. Enumerable.Range(1, 54)];

    public override float[] Moments => [0.6f, 4, 9, 9.7f, 11, 13.5f];

    protected override IEnumerator<Wait> Play()
    {
        luck.Shuffle(cards);
        // Without play the hand is just laid out, and the loop below ends before its first round.
        if (!plays) Hand.SetInitialCards(GameType.Quellin, cards[..12], isKitty: false);
        for (int dealer = 3; plays; dealer = (dealer + 1) % 4)
        {
            yield return Run(Deal(dealer));
            for (int trick = 0, leader = 1; trick < 4; trick++, leader = (leader + 1) % 4) yield return Run(Trick(trick, leader));
            Hand.Reset();
            luck.Shuffle(cards);
        }
    }

    IEnumerator<Wait> Deal(int dealer)
    {
        bool dealt = false;
        Model.currentTrump = Suits.NONE;
        Dealer.StartShuffle(dealer, cards[..12], GameType.Quellin, () => dealt = true);
        while (!dealt) yield return Wait.Frame;
        Model.currentTrump = Suits.SPADE;
        Hand.ReorderHand(animate: true);
        Hand.ShowTrumpAnimation(Suits.SPADE);
        yield return Wait.For(2);
    }

    IEnumerator<Wait> Trick(int trick, int leader)
    {
        for (int order = 0; order < 4; order++)
        {
            int seat = (leader + order) % 4;
            // Seat 3 in trick 2 throws the card at 3 * 12 + 2 = 38. Seat 0 owns places 0 to 11,
            // which Deal gave to the hand, so its card is thrown from there.
            if (seat == 0) Hand.HandleCardThrowAnimationByCardId(cards[trick], animate: true, null);
            else Pile.ThrowCardToPile(Cards.Deck.FindCardByIndex(cards[seat * 12 + trick])!, seat, animate: true, null);
            yield return Wait.For(0.6);
        }
        // The winner is the seat that Play lets lead the next trick, so both formulas must change
        // together.
        Pile.MoveCardsToWinner((leader + 1) % 4, animate: true, null);
        yield return Wait.For(1.2);
    }
}
