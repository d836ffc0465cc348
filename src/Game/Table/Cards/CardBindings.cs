using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the cards at a table.</summary>
static class CardBindings
{
    public static void Bind(BindingTable table)
    {
        table.AddSingleton<HandModel>();
        table.AddTransient<TableCards>();
        table.Mediate<Hand, HandMediator>();
        table.Mediate<KittyPanel, KittyPanelMediator>();
    }
}
