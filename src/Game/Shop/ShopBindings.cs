using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the shop.</summary>
static class ShopBindings
{
    public static void Bind(BindingTable _) { }
}
