/*
 * Registers what the practice scene needs: its screen with the table add-ons that allow practice,
 * its mediator, its time keeper, and the request that ContinuePracticeSignal sends. It also
 * replaces two timers with versions for practice.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

static class PracticeBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.Scene(QuellinScenes.PracticeScene, AddOns.MakeTable<PracticeScreen>);
        bindings.Mediate<PracticeScreen, PracticeScreenMediator>();
        bindings.AddTransient<PracticeTimeKeeper>();
        bindings.On<ContinuePracticeSignal>().Run<SendEmptyRequestCommand<ContinuePracticeRequest>>();
        // The choice is made at each resolve from GameModel.IsPractice, so the model must be up to
        // date before the table's views ask for their timers.
        AddTimer<CountDownTimer, PracticeTimer>(bindings);
        AddTimer<SeatRing, PracticeRing>(bindings);
    }

    // All views of the table resolve their timers here, so these replace the usual ones.
    static void AddTimer<TTimer, TPractice>(BindingTable bindings) where TTimer : CountDownTimer where TPractice : TTimer =>
        bindings.AddTransient<TTimer>(services => services.GetRequiredService<GameModel>().IsPractice
            ? ActivatorUtilities.CreateInstance<TPractice>(services)
            : ActivatorUtilities.CreateInstance<TTimer>(services));
}
