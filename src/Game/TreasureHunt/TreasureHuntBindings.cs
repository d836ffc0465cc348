using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the treasure hunt.</summary>
static class TreasureHuntBindings
{
    public static void Bind(BindingTable bindings) => bindings.AddSingleton<TreasureHuntModel>();
}
