using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of gifts.</summary>
static class GiftBindings
{
    public static void Bind(BindingTable _) { }
}
