/*
 * Fades in the bid panel, lights its number keys and shows an example. OnNext hides the example
 * and turns the lights off, but leaves the panel standing until TutorialView clears the scene for
 * the next stage.
 */
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Explains the number of a bid.</summary>
sealed class TutorialStage4 : TutorialStage
{
    TutorialBidPanel panel = null!;

    public override string Text => "The [Bid Number] indicates the number of books above 6 that\n the bidder's team will contract to win.";

    public override void Play(Timeline sequence)
    {
        Add(new TutorialTable(Sound, TutorialCards.Dealt));
        panel = Add(new TutorialBidPanel { Alpha = 0 });
        sequence.Append(panel.FadeTo(1, 0.5f)).Wait(1).Join(LightTo(1)).Wait(0.5f)
            .Append(panel.RevealExample("If you bid [4], your team has to win 6 + 4 = [10] books."));
    }

    public override Timeline OnNext() => new Timeline(this).Append(panel.HideExample()).Wait(0.5f).Join(LightTo(0));

    /// <summary>
    /// Every key is inserted at 0, so they change together within one second.
    /// </summary>
    Timeline LightTo(float to)
    {
        var lights = new Timeline(this);
        foreach (var key in panel.Amounts) lights.Insert(0, key.LightTo(to, 1));
        return lights;
    }
}
