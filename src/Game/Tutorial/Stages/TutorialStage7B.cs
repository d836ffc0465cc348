using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Shows how a bid is made: 4 uptown.</summary>
sealed class TutorialStage7B : TutorialStage
{
    TutorialBidPanel panel = null!;
    SeatBubble bid = null!;

    public override string Text => "Let's bid [4] and [Uptown] since your team might get 10 books\nwith the Uptown ranking rule.";

    public override void Play(Timeline sequence)
    {
        var table = Add(new TutorialTable(Sound, TutorialCards.Dealt));
        var pointer = table.Pointer;
        panel = table.Add(new TutorialBidPanel());
        bid = table.Seat(ProfilePosition.BOTTOM).Bubble;
        sequence.Append(pointer.FadeIn())
            .Append(pointer.PointAt(panel.Four))
            .Append(pointer.Click(0.5f, () => panel.Four.On = true))
            .Append(pointer.PointAt(panel.Uptown, new(panel.Uptown.Size.X / 2, 0)))
            .Append(pointer.Click(0.5f, () => panel.Uptown.On = true))
            .Append(pointer.FadeOut())
            .Call(() => bid.Say("BID: 4", Icon.Uptown))
            .Wait(1);
    }

    public override Timeline OnNext() => new Timeline(this).Call(bid.FadeOut).Append(panel.FadeTo(0, 0.5f));
}
