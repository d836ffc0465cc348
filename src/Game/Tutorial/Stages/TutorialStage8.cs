/*
 * Shows the trump panel with an example, and makes the choice only after "next": OnNext clicks
 * clubs, removes the panel, sorts the hand and presents the trump cards. The table and panel from
 * Play are therefore kept in fields.
 */
using Quellin.Engine;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The bidder names the trump suit: clubs.</summary>
sealed class TutorialStage8 : TutorialStage
{
    const float Rise = 60;

    TutorialTable table = null!;
    TutorialTrumpPanel panel = null!;

    public override string Text => "If the game is Uptown or Downtown, the Bidder selects the\nTrump Suit.";

    public override void Play(Timeline sequence)
    {
        table = Add(new TutorialTable(Sound, TutorialCards.Dealt) { HasBid = true });
        panel = table.Add(new TutorialTrumpPanel { Alpha = 0 });
        sequence.Append(panel.FadeTo(1, 0.5f)).Append(panel.RevealExample("You hold the ace and the king of [clubs]."));
    }

    public override Timeline OnNext()
    {
        var pointer = table.Pointer;
        // ShowTrump() reads table.Hand at once, while this chain is being built. It has to stay
        // behind the call of Refan, not just behind its animation.
        return new Timeline(this).Append(panel.HideExample())
            .Append(pointer.FadeIn())
            .Append(pointer.PointAt(panel.Clubs))
            .Append(pointer.Click(0.5f, () => panel.Clubs.On = true))
            .Append(pointer.FadeOut())
            .Wait(1)
            .Append(panel.FadeTo(0, 0.5f))
            .Append(table.Refan(TutorialCards.Sorted, 0.5f))
            .Append(ShowTrump());
    }

    // The sign rises from behind the trump cards and sinks back.
    Timeline ShowTrump()
    {
        // Jokers count as well. The hand must hold at least one such card, or the index below
        // fails.
        var trumps = table.Hand.Where(card => HandModel.IsCardTrumpOrJoker(card, Suits.CLUB)).ToList();
        // For 5 cards this takes index 2, for 4 also index 2.
        var middle = HandPlan.Held(table.Hand.IndexOf(trumps[trumps.Count / 2]), table.Hand.Count, above: false, lift: 0).Position;
        var sign = table.Cards.Add(new TrumpSign { Trump = Suits.CLUB, Alpha = 0, Position = middle with { Y = middle.Y + 90, Z = 1 } });
        var show = new Timeline(this)
            .Append(sign.FadeTo(1, 1)).Join(sign.MoveYTo(middle.Y + 90 + Rise, 1))
            .Wait(1.5f)
            .Append(sign.FadeTo(0, 1)).Join(sign.MoveYTo(middle.Y + 90, 1));
        // The glow is timed to the sign: it is up after 1 s, waits 1.5 s and begins to sink at 2.5
        // s, just when the glow starts to go out. A change to the durations above needs a change
        // here.
        foreach (var card in trumps) show.Insert(0, card.GlowTo(1, 0.5f)).Insert(2.5f, card.GlowTo(0, 0.5f));
        return show;
    }
}
