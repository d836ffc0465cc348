/*
 * Registers the hand's model and the table's cards, and pairs two views with their mediators.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

static class CardBindings
{
    public static void Bind(BindingTable bindings)
    {
        // One instance serves successive hands, so Hand.OnDestroy must empty it.
        bindings.AddSingleton<HandModel>();
        bindings.AddTransient<TableCards>();
        bindings.Mediate<Hand, HandMediator>();
        bindings.Mediate<KittyPanel, KittyPanelMediator>();
    }
}
