/*
 * Connects the rules view to the tutorial: registering tells the view whether there is a tutorial,
 * and a click opens it unless it is already active.
 */
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Opens the tutorial from the rules.</summary>
public sealed class RulesViewMediator(RulesView view, TutorialModel tutorial, OpenTutorialSignal openTutorial) : Mediator
{
    protected override void OnRegister()
    {
        view.HasTutorial = tutorial.TutorialEnabled;
        view.TutorialClicked += OpenTutorial;
    }

    void OpenTutorial()
    {
        if (tutorial.IsActive) return; // a double click
        // Comes before the dispatch, so that the signal's handlers find the new group id.
        tutorial.IncrementGroupId();
        openTutorial.Dispatch(TutorialView.OpenedFrom.HowToPlay);
    }
}
