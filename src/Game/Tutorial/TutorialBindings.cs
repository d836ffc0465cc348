/*
 * Registers the tutorial's scene, mediators, state and commands. TutorialModel is a singleton
 * because the mediators and the funnel share it: the UniqueId made for an offer is the one that
 * the funnel reports.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

static class TutorialBindings
{
    public static void Bind(BindingTable bindings)
    {
        // HasFacebook is read when the factory runs, not while binding.
        bindings.Scene(QuellinScenes.TutorialScene, services => new TutorialView(services.GetRequiredService<GameServer>().HasFacebook));
        bindings.Mediate<TutorialView, TutorialMediator>();
        bindings.Mediate<TutorialPanelView, TutorialPanelMediator>();
        bindings.Mediate<RulesView, RulesViewMediator>();
        bindings.AddSingleton<TutorialModel>();
        bindings.AddSingleton<TutorialFunnel>();
        bindings.On<OpenTutorialSignal>().Run<OpenTutorialCommand>();
        bindings.On<CloseTutorialSignal>().Run<CloseTutorialCommand>();
    }
}
