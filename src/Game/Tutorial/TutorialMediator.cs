using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Stores and reports the player's progress, and handles the exits.</summary>
public sealed class TutorialMediator(TutorialView view, KeltraDirector director, TutorialModel tutorial, TutorialFunnel funnel,
    AppModel app, PopupManager popups, IAudioManager audio, IKeltraLogger logger, CloseTutorialSignal closeTutorial, JoinTableSignal joinTable,
    BackButtonSignal backButton) : Mediator
{
    protected override void OnRegister()
    {
        view.From = director.ConsumeParameter<TutorialView.OpenedFrom>(OpenTutorialCommand.From);
        view.MaxStage = tutorial.MaxStage;
        view.MaxStageGrew += stage => tutorial.MaxStage = stage;
        view.Stepped += Report;
        view.Sounded += sound => audio.PlaySfx(sound);
        view.LinkClicked += link => view.Stage!.Browser.Open(app.LegalPage(link));
        view.Closed += closeTutorial.Dispatch;
        Listen(backButton, OnBackButton);
        // An invitation can be accepted here. Before the login, CloseTutorialCommand leads to the table.
        if (view.From == TutorialView.OpenedFrom.HowToPlay) Listen(joinTable, director.GoToTable);
        Report("");
        logger.I($"Tutorial Started. MaxStage={view.MaxStage}");
        audio.PlayMusic();
    }

    protected override void OnRemove()
    {
        tutorial.IsActive = false; // also after a failed login, which leads back to the login screen
        audio.StopMusic();
    }

    void Report(string step) => funnel.Report("table", $"{view.CurrentStage + 1}", step);

    void OnBackButton()
    {
        bool isAtLogin = view.From == TutorialView.OpenedFrom.Firstcomer && view.CurrentStage == view.FinalStage;
        if (isAtLogin) PopupExit.FromApp(view.Stage!.End).Show(popups);
        else view.Close();
    }
}
