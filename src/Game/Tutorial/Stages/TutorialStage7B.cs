/*
 * Acts out a bid with the table's pointer: it clicks the 4 and then Uptown on the panel, and the
 * player's seat announces the result. OnNext replaces the panel with the bid shown at the seat.
 */
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Shows how a bid is made: 4 uptown.</summary>
sealed class TutorialStage7B : TutorialStage
{
    TutorialBidPanel panel = null!;
    TutorialSeat seat = null!;

    public override string Text => "Let's bid [4] and [Uptown] since your team might get 10 books\nwith the Uptown ranking rule.";

    public override void Play(Timeline sequence)
    {
        var table = Add(new TutorialTable(Sound, TutorialCards.Dealt));
        var pointer = table.Pointer;
        panel = table.Add(new TutorialBidPanel());
        seat = table.Seat(ProfilePosition.BOTTOM);
        // The keys are switched on by the clicks' callbacks, not while the timeline is built. The
        // offset of half the key's width moves the pointer's target on Uptown sideways.
        sequence.Append(pointer.FadeIn())
            .Append(pointer.PointAt(panel.Four))
            .Append(pointer.Click(0.5f, () => panel.Four.On = true))
            .Append(pointer.PointAt(panel.Uptown, new(panel.Uptown.Size.X / 2, 0)))
            .Append(pointer.Click(0.5f, () => panel.Uptown.On = true))
            .Append(pointer.FadeOut())
            .Call(() => seat.Bubble.Say("BID: 4", Icon.Uptown))
            .Wait(1);
    }

    /// <summary>
    /// The bubble's fade is only started by the call, so the panel and the seat's bid don't wait
    /// for it.
    /// </summary>
    public override Timeline OnNext() => new Timeline(this)
        .Call(seat.Bubble.FadeOut)
        .Append(panel.FadeTo(0, 0.5f)).Join(seat.Bid.FadeTo(1, 0.5f));
}
