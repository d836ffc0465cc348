using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the inbox.</summary>
static class InboxBindings
{
    public static void Bind(BindingTable _) { }
}
