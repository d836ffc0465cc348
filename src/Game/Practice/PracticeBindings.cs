using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the practice table.</summary>
static class PracticeBindings
{
    public static void Bind(BindingTable table)
    {
        table.Scene(QuellinScenes.PracticeScene, game => ActivatorUtilities.CreateInstance<PracticeScreen>(game));
        table.Mediate<PracticeScreen, PracticeScreenMediator>();
        table.AddTransient<PracticeTimeKeeper>();
        table.On<ContinuePracticeSignal>().Run<AskCommand<ContinuePracticeRequest>>();
        AddTimer<CountDownTimer, PracticeTimer>(table);
        AddTimer<SeatRing, PracticeRing>(table);
    }

    // All that lies on a table takes its timers from here.
    static void AddTimer<TTimer, TPractice>(BindingTable table) where TTimer : CountDownTimer where TPractice : TTimer =>
        table.AddTransient<TTimer>(game => game.GetRequiredService<GameModel>().IsPractice
            ? ActivatorUtilities.CreateInstance<TPractice>(game)
            : ActivatorUtilities.CreateInstance<TTimer>(game));
}
