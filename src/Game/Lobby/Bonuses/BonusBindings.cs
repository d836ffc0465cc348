/*
 * Registers the lobby's bonus classes and puts their nodes into the lobby view. Bind fills the
 * table, and AddTo later gives the shared daily bonus step its panels and adds the button and the
 * coin animation.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Game;

static class BonusBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.AddSingleton<DailyBonusService>();
        bindings.AddSingleton<DailyBonusStep>();
        // Resolves the singleton registered above, so that the arrival sequence shows the same
        // instance that gets its Panels from BonusAddOn. AddArrivalStep would create a second one.
        bindings.AddKeyedSingleton<IArrivalStep>(ArrivalOrder.DailyBonus, (services, _) => services.GetRequiredService<DailyBonusStep>());
        bindings.AddSingleton<TimeBonusController>();
        bindings.AddTransient<SpecialBonusController>();
        bindings.Mediate<SpecialBonusController, SpecialBonusMediator>();
        bindings.AddToLobby<BonusAddOn>();
        bindings.Mediate<CoinAnimationController, CoinAnimationMediator>();
    }
}

public sealed class BonusAddOn(DailyBonusStep step, SpecialBonusController button) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        step.Panels = lobby.Panels;
        lobby.HeaderRight.Resized += () => button.FitWindow(lobby.HeaderRight.Size.X);
        lobby.HeaderRight.Put(button, order: 1);
        var coins = lobby.Panels.Add(new CoinAnimationController(), Place.All());
        coins.Position = new(0, 0, -1); // in front of all panels
    }
}
