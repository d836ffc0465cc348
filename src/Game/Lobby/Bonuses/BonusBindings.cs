using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the daily wheel, the time bonus and the coins that fly.</summary>
static class BonusBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.AddSingleton<DailyBonusService>();
        bindings.AddSingleton<DailyBonusStep>();
        bindings.AddKeyedSingleton<IArrivalStep>(ArrivalOrder.DailyBonus, (services, _) => services.GetRequiredService<DailyBonusStep>());
        bindings.AddTransient<DailyBonusController>();
        bindings.AddToLobby<BonusAddOn>();
        bindings.Mediate<CoinAnimationController, CoinAnimationMediator>();
    }
}

public sealed class BonusAddOn(DailyBonusController wheel, DailyBonusStep step) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        step.Wheel = lobby.Panels.Add(wheel);
        lobby.Panels.Add(new CoinAnimationController(), Place.All());
    }
}
