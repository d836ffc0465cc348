using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the practice table.</summary>
static class PracticeBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.Scene(QuellinScenes.PracticeScene, AddOns.MakeTable<PracticeScreen>);
        bindings.Mediate<PracticeScreen, PracticeScreenMediator>();
        bindings.AddTransient<PracticeTimeKeeper>();
        bindings.On<ContinuePracticeSignal>().Run<SendEmptyRequestCommand<ContinuePracticeRequest>>();
        AddTimer<CountDownTimer, PracticeTimer>(bindings);
        AddTimer<SeatRing, PracticeRing>(bindings);
    }

    // All that lies on a table takes its timers from here.
    static void AddTimer<TTimer, TPractice>(BindingTable bindings) where TTimer : CountDownTimer where TPractice : TTimer =>
        bindings.AddTransient<TTimer>(services => services.GetRequiredService<GameModel>().IsPractice
            ? ActivatorUtilities.CreateInstance<TPractice>(services)
            : ActivatorUtilities.CreateInstance<TTimer>(services));
}
