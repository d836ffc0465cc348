/*
 * Ends the tutorial with a Welcome that takes the place of the table and the hostess of the other
 * stages. Play fades it in, types a farewell that depends on how the player got here, and then
 * shows either the login or the lobby button. Presses go back to the TutorialView, which raises
 * its own events for them.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>The end of the tutorial: the login buttons for a new player, or a button back to the lobby.</summary>
sealed class TutorialFinalStage(TutorialView view, bool hasFacebook) : TutorialStage
{
    const float Fade = 0.5f;

    /// <summary>
    /// Empty, so TutorialView.Play adds no TutorialInfoGirl; the Welcome does the talking.
    /// </summary>
    public override string Text => "";

    public override void Play(Timeline sequence)
    {
        bool isFirst = view.From == TutorialView.OpenedFrom.Firstcomer;
        // After stage 13 of the list, 14 equals 13 + 1 and nothing was skipped. Closing at index 3
        // jumps here with 14 against 3 + 1, which counts as skipped.
        bool isSkipped = view.CurrentStage != view.PreviousStage + 1;
        var welcome = Add(new Welcome(hasFacebook) { AsOne = true, Alpha = 0 }, Place.All());
        var arrival = welcome.Reveal();
        sequence.Append(welcome.FadeTo(1, Fade)).Append(arrival);
        if (!isFirst) sequence.Append(welcome.Typewriter("Well done!", "See you at the table."));
        else if (isSkipped) sequence.Append(welcome.Typewriter("You know how to play?\nThen take a seat!", "You can find the rules in the settings."));
        else sequence.Append(welcome.Typewriter("Well done, that's all you need!", "Take a seat and play your first game."));
        if (isFirst) sequence.Append(ShowLogin(welcome));
        else sequence.Append(ShowWayBack(welcome));
    }

    Motion ShowWayBack(Welcome welcome)
    {
        var button = new Button("Back to the lobby", Kind.Go, view.LeaveTutorial) { Size = new(300, 72) };
        return Welcome.FadeIn(welcome.Bubble.Add(button, Place.Top(230)));
    }

    Motion ShowLogin(Welcome welcome)
    {
        welcome.Login.LoginClicked += view.LogIn;
        welcome.Login.LinkClicked += view.OpenLink;
        return Welcome.FadeIn(welcome.Login).OnStart(welcome.Login.Glow);
    }
}
