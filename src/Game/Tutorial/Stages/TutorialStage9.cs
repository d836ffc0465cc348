/*
 * Moves the kitty from its corner into an upper row above the hand, then lets the pointer discard
 * six of the 18 cards and fans out the 12 that are left. TakeKitty and Discard each return a
 * timeline that Play strings together. OnNext fades the panel and the discarded cards, found again
 * by their ids.
 */
using System.Numerics;
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The bidder takes the kitty and puts six cards away.</summary>
sealed class TutorialStage9 : TutorialStage
{
    static readonly Vector2 Corner = new(-35, 60); // from the card's middle to the part that its neighbours don't cover

    TutorialTable table = null!;
    TutorialKittyPanel panel = null!;

    public override string Text =>
        "The Bidder gets the 6 \"Kitty\" cards from the corner.\n6 of the 18 cards in hand must be selected to discard.";

    public override void Play(Timeline sequence)
    {
        table = Add(new TutorialTable(Sound, TutorialCards.Sorted) { HasBid = true });
        panel = table.Cards.Add(new TutorialKittyPanel { Alpha = 0 });
        var seat = table.Seat(ProfilePosition.BOTTOM); // it fades out, because the upper row of cards would cover it
        // TakeKitty() must be called before Discard(): it makes the kitty cards, and Discard looks
        // cards up while the timeline is still being built.
        sequence.Append(TakeKitty()).Join(seat.FadeTo(0, 0.3f)).Wait(0.5f);
        sequence.Append(panel.FadeTo(1, 0.5f)).Wait(0.5f).Append(table.Pointer.FadeIn());
        for (int i = 0; i < TutorialCards.Discarded.Length; i++) sequence.Append(Discard(i));
        sequence.Append(table.Pointer.FadeOut()).Append(table.Refan(TutorialCards.Kept, 0.5f)).Join(seat.FadeTo(1, 0.5f));
    }

    public override Timeline OnNext()
    {
        var end = new Timeline(this).Append(panel.FadeTo(0, 0.5f));
        foreach (int id in TutorialCards.Discarded) end.Join(table.Find(id).FadeTo(0, 0.5f));
        return end;
    }

    Timeline TakeKitty()
    {
        // An empty node at the kitty's place, so that the cards can be laid relative to it as the
        // dealer does.
        var corner = table.Cards.Add(new Node(), TutorialDealer.KittyPlace);
        var taking = new Timeline(this);
        int count = TutorialCards.Kitty.Length;
        for (int i = 0; i < count; i++)
        {
            // With 6 cards, i = 0 gives 5 and i = 5 gives 0.
            int last = count - 1 - i; // the uppermost card goes first, and farthest
            var card = table.MakeCard(TutorialCards.Kitty[i], corner);
            var lying = TutorialDealer.Kitty(last);
            // The half turn around Y shows the card's other side. Seen from there a turn around Z
            // runs the other way, hence the minus.
            card.Put(lying with { Angles = new(0, 180, -lying.Angles.Z) });
            // The card passes to table.Cards at the moment it leaves. The starts are 0.1 s apart
            // and each flight takes 0.8 s, so six cards need 0.5 + 0.8 = 1.3 s.
            taking.CallAt(0.1f * i, () => table.Cards.Take(card))
                .Insert(0.1f * i, card.MoveTo(HandPlan.Held(last, count, above: true, lift: 0), 0.8f, Ease.SineInOut, arc: new(0, 0, -90)));
        }
        return taking;
    }

    /// <summary>
    /// Points at the card, clicks, and moves it to its slot on the panel. The click starts at 0.125
    /// s, halfway through the pointer's move.
    /// </summary>
    Timeline Discard(int slot)
    {
        var card = table.Find(TutorialCards.Discarded[slot]);
        return new Timeline(this).Append(table.Pointer.PointAt(card, Corner, 0.25f))
            .Insert(0.125f, table.Pointer.Click(0.25f, sound: "Select kitty card"))
            .Append(card.MoveTo(panel.PlaceOnTable(slot), 0.25f, Ease.SineInOut));
    }
}
